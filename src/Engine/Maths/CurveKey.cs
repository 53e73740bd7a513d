namespace Engine;

/// <summary>A value that a <see cref="Curve"/> passes at a time, and how steeply it comes and goes.</summary>
public readonly struct CurveKey(float time, float value, float slopeBefore = 0, float slopeAfter = 0)
{
    public readonly float Time = time;
    public readonly float Value = value;
    public readonly float InTangent = slopeBefore;
    public readonly float OutTangent = slopeAfter;
}
