namespace Orvane.SLGPVP;

/// <summary>A square object on the grid, for whoever moves it.</summary>
public class OrvGridObj(uint guid, int size)
{
    private const int Nowhere = -1;

    /// <summary>The lower left cell; -1 while the object isn't on the grid.</summary>
    public int lb_x = Nowhere;

    public int lb_y = Nowhere;
    public int size = size;
    public uint guid = guid;

    /// <summary>The owner.</summary>
    public object? customObj;

    /// <summary>Asks the owner to move the object to a lower left cell.</summary>
    public Action<int, int>? ForceeOccupiedAreaCB;

    /// <summary>Whether the object may be pushed aside now.</summary>
    public Func<bool>? EnableForceOccupiedAreaCB;

    /// <summary>How much the object repels others that come near.</summary>
    public int influence;

    public bool IsPlaced => lb_x >= 0;

    public bool Covers(int x, int y) => x >= lb_x && x < lb_x + size && y >= lb_y && y < lb_y + size;

    internal void TakeOff() => lb_x = lb_y = Nowhere;
}
