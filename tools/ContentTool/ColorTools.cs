using Engine;

namespace ContentTool;

public static class ColorTools
{
    /// <summary>Darker below 1, lighter above; as clear as it was.</summary>
    public static Color Lit(this Color color, float by) => (color * by).WithAlpha(color.A);
}
