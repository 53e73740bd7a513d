/*
 * Computes with inclusive cell bounds and returns new rectangles; nothing checks that a minimum
 * lies below its maximum.
 */
namespace Orvane;

/// <summary>A rectangle of cells, its last row and column included.</summary>
public readonly record struct IntRect(int xmin, int ymin, int xmax, int ymax)
{
    public bool Contains(int x, int y) => x >= xmin && y >= ymin && x <= xmax && y <= ymax;

    public IntRect Expand(int range) => new(xmin - range, ymin - range, xmax + range, ymax + range);

    /// <summary>
    /// Rectangles that lie apart give an inverted one, which contains nothing: columns 0 to 2 and 5
    /// to 7 give xmin 5, xmax 2.
    /// </summary>
    public static IntRect Intersection(IntRect a, IntRect b) => new(
        Math.Max(a.xmin, b.xmin), Math.Max(a.ymin, b.ymin), Math.Min(a.xmax, b.xmax), Math.Min(a.ymax, b.ymax));

    public static IntRect Union(IntRect a, IntRect b) => new(
        Math.Min(a.xmin, b.xmin), Math.Min(a.ymin, b.ymin), Math.Max(a.xmax, b.xmax), Math.Max(a.ymax, b.ymax));
}
