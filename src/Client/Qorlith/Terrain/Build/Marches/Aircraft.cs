using ProtoMsg;

namespace Qorlith;

/// <summary>A march that waits to be drawn.</summary>
public sealed class Aircraft
{
    public required SEntryPathInfo sEntryPathInfo;
    public int startPosX, startPosY;

    /// <summary>The tile that it is heading for: on the way back, its home.</summary>
    public int endPosX, endPosY;

    public Color color;
}
