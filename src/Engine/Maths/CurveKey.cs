namespace Engine;

/// <summary>A key of a <see cref="Curve"/>: time, value, and in and out tangents.</summary>
public readonly struct CurveKey(float time, float value, float slopeBefore = 0, float slopeAfter = 0)
{
    public readonly float Time = time;
    public readonly float Value = value;
    public readonly float InTangent = slopeBefore;
    public readonly float OutTangent = slopeAfter;
}
