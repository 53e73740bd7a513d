namespace Orvane;

/// <summary>The battle has gone on for so many seconds.</summary>
public class OrvEACond_Time : OrvEAConditionBase
{
    public double TargetTime;

    public override bool Execute(float _dt) => TargetTime <= Root.Battle.ElapsedTime;
}
