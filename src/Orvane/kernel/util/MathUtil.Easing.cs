/*
 * Interpolates between two values along linear, quadratic and cubic curves, with value as the
 * progress. The float methods hold the formulas; the Vector3 overloads hand their float namesakes
 * to Ease, which runs them once per axis. Nothing clamps value, so a caller that must stop at end
 * limits it first.
 */
using Engine;

namespace Orvane;

/// <summary>The curves go from start at 0 to end at 1, and on beyond.</summary>
public static partial class MathUtil
{
    public static float easeInLiner(float start, float end, float value) => start + (end - start) * value;

    public static float easeOutLiner(float start, float end, float value) => easeInLiner(start, end, value);

    public static float easeInQuad(float start, float end, float value) => start + (end - start) * value * value;

    /// <summary>
    /// From 0 to 10, 0.5 gives 7.5. Past 1 the parabola turns back and is at start again at 2.
    /// </summary>
    public static float easeOutQuad(float start, float end, float value) => start - (end - start) * value * (value - 2);

    public static float easeInOutQuad(float start, float end, float value)
    {
        float half = (end - start) / 2, twice = value * 2;
        if (twice < 1)
            return start + half * twice * twice;
        // Both halves meet midway: at value 0.5, rest is 0 and the bracket -1, which leaves start
        // + half.
        float rest = twice - 1;
        return start - half * (rest * (rest - 2) - 1);
    }

    public static float easeInCubic(float start, float end, float value) => start + (end - start) * value * value * value;

    public static float easeOutCubic(float start, float end, float value)
    {
        // Runs from -1 to 0, so its cube plus 1 rises from 0 to 1; 0.5 gives 0.875.
        float rest = value - 1;
        return start + (end - start) * (rest * rest * rest + 1);
    }

    public static float easeInOutCubic(float start, float end, float value)
    {
        float half = (end - start) / 2, twice = value * 2;
        if (twice < 1)
            return start + half * twice * twice * twice;
        // Here rest starts at -1, so the bracket goes from 1 to 2 and joins the first half at the
        // midpoint.
        float rest = twice - 2;
        return start + half * (rest * rest * rest + 2);
    }

    public static Vector3 easeInLiner(Vector3 start, Vector3 end, float value) => Ease(easeInLiner, start, end, value);
    public static Vector3 easeOutLiner(Vector3 start, Vector3 end, float value) => Ease(easeOutLiner, start, end, value);
    public static Vector3 easeInQuad(Vector3 start, Vector3 end, float value) => Ease(easeInQuad, start, end, value);
    public static Vector3 easeOutQuad(Vector3 start, Vector3 end, float value) => Ease(easeOutQuad, start, end, value);
    public static Vector3 easeInOutQuad(Vector3 start, Vector3 end, float value) => Ease(easeInOutQuad, start, end, value);
    public static Vector3 easeInCubic(Vector3 start, Vector3 end, float value) => Ease(easeInCubic, start, end, value);
    public static Vector3 easeOutCubic(Vector3 start, Vector3 end, float value) => Ease(easeOutCubic, start, end, value);
    public static Vector3 easeInOutCubic(Vector3 start, Vector3 end, float value) => Ease(easeInOutCubic, start, end, value);

    /// <summary>
    /// The delegate's type picks the float overload. One value serves all axes, so the path is
    /// straight and only the pace varies.
    /// </summary>
    private static Vector3 Ease(Func<float, float, float, float> curve, Vector3 start, Vector3 end, float value) =>
        new(curve(start.X, end.X, value), curve(start.Y, end.Y, value), curve(start.Z, end.Z, value));
}
