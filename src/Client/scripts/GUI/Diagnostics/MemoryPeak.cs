/// <summary>Tracks the turning points of a series of samples. All values are -1 before the first.</summary>
public class MemoryPeak
{
    private float previous = -1;
    private bool isFalling = true;

    /// <summary>The last sample.</summary>
    public float Cur { get; private set; } = -1;

    /// <summary>The value at the last turning point.</summary>
    public float Peak { get; private set; } = -1;

    /// <summary>The turning point before the last, minus the last.</summary>
    public float Rang { get; private set; } = -1;

    public void Record(float size)
    {
        if (previous < 0)
        {
            (Cur, previous, Peak, Rang) = (size, size, size, 0);
            return;
        }
        (previous, Cur) = (Cur, size);
        if (previous == size || isFalling == previous > size)
            return;
        isFalling = !isFalling;
        (Rang, Peak) = (Peak - previous, previous);
    }
}
