namespace Engine.Tests;

/// <summary>A structure without a form of its own in scripts.</summary>
public struct Corner(int x, int y)
{
    public int X = x;
    public int Y = y;

    public readonly int Area => X * Y;

    public void Grow(int by) => (X, Y) = (X + by, Y + by);
}
