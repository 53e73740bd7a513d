namespace Orvane;

/// <summary>Turns animation states into the numbers of messages and level data, and back.</summary>
public static class OrvUAnimStateValue
{
    public static int State2Value(OrvUnitAnimState state) => (int)Value2State((int)state);

    public static OrvUnitAnimState Value2State(int value) =>
        value is >= (int)OrvUnitAnimState.SUAS_IDLE and <= (int)OrvUnitAnimState.SUAS_SHOW
            ? (OrvUnitAnimState)value
            : OrvUnitAnimState.SUAS_None;
}
