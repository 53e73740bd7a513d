namespace Engine;

/// <summary>A key of a <see cref="Curve"/>: time, value, and in and out tangents.</summary>
public readonly struct CurveKey(float time, float value, float inTangent = 0, float outTangent = 0)
{
    public readonly float Time = time;
    public readonly float Value = value;
    public readonly float InTangent = inTangent;
    public readonly float OutTangent = outTangent;
}
