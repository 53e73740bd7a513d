using Engine;

namespace ContentTool;

public static class ColorTools
{
    /// <summary>Darker below 1, lighter above; alpha is unchanged.</summary>
    public static Color Lit(this Color color, float by) => (color * by).WithAlpha(color.A);
}
