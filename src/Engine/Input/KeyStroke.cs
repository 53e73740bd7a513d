namespace Engine;

/// <summary>A key press.</summary>
/// <param name="Key">Which one.</param>
/// <param name="TypedBefore">How many characters of the frame had been typed before.</param>
/// <param name="WithShift">Whether Shift was held.</param>
/// <param name="WithControl">Whether Control or Command was held.</param>
public readonly record struct KeyStroke(Key Key, int TypedBefore, bool WithShift, bool WithControl);
