/*
 * Interpolates floats without clamping, so easing can overshoot: 0 to 10 at 1.1 gives 11.
 */
namespace Engine;

public abstract class FloatTween : ValueTween<float>
{
    protected sealed override float Lerp(float from, float to, float t) => from + (to - from) * t;
}
