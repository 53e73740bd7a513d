namespace Qorlith;

/// <summary>Owns the sink through which a battle's messages reach the views. Its handlers end with it.</summary>
public class QorDisDaCenter : QorSingletonBehaviour<QorDisDaCenter>
{
    private OrvDisDaCenter? mCenter;

    /// <summary>Null once the hub has been destroyed.</summary>
    public OrvDisDaCenter DisCenter => mCenter!;

    public override bool IsAutoInit() => true;

    public override void Initialize(object? param)
    {
        if (Initialized)
            return;
        mCenter = new OrvDisDaCenter();
        base.Initialize(param);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        mCenter?.Clear();
        mCenter = null;
    }
}
