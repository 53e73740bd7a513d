namespace Orvane.Unit;

/// <summary>What a level event makes a unit do for a while.</summary>
public partial class OrvUnitAttribute
{
    public void OnEventAction(float duration, string? end_hint) => throw new NotImplementedException();

    public void EventActionOver() => throw new NotImplementedException();

    public void UpdateEventAction(float _dt) => throw new NotImplementedException();
}
