namespace Orvane.SLGPVP;

/// <summary>The eight ways out of a square of the grid; y counts upwards.</summary>
[Flags]
public enum OrientType
{
    OT_NIL = 0,
    OT_UP = 1,
    OT_UP_RIGHT = 2,
    OT_RIGHT = 4,
    OT_DOWN_RIGHT = 8,
    OT_DOWN = 16,
    OT_DOWN_LEFT = 32,
    OT_LEFT = 64,
    OT_UP_LEFT = 128,
    OT_ALL = 255,
}
