namespace Orvane;

/// <summary>Looks at its conditions once a second. When they are met, it acts and switches itself off.</summary>
public class ELA_ConditionAction(OrvAIer aier, OrvAIBase? data) : OrvEventBase<OrvEConAcData>(aier, data)
{
    private static readonly fInt Second = 1;

    private bool? mFlag;
    private fInt time;

    /// <summary>Conditions, then actions.</summary>
    private IEnumerable<OrvEActionBase> Entries => [.. Of(Data.Conditions), .. Of(Data.Succeed)];

    public override void OnDisable()
    {
        base.OnDisable();
        foreach (OrvEActionBase entry in Entries)
            entry.OnDisable();
    }

    /// <summary>Acts, whatever the conditions say.</summary>
    public void ExeResult()
    {
        foreach (OrvEActionBase action in Of(Data.Succeed))
            action.Execute(0);
        InactiveEvent();
    }

    protected override void OnAwake()
    {
        foreach (OrvEActionBase entry in Entries)
            entry.BindEvent(this);
    }

    protected override void OnStart()
    {
        foreach (OrvEActionBase entry in Entries)
            entry.Start();
    }

    protected override void OnUpdateEvent(float _dt)
    {
        time += (fInt)_dt;
        if (time < Second)
            return;
        time = default;
        if (IsMet(_dt))
            ExeResult();
    }

    /// <summary>Every condition is asked. When all of them are damaged, they are never met.</summary>
    private bool IsMet(float _dt)
    {
        if (Data.Conditions is not { Count: > 0 } conditions)
            return true;
        bool? result = null;
        foreach (OrvEAConditionBase? condition in conditions)
            result = condition?.Join(result, ref mFlag, _dt) ?? result;
        return result == Data.TargetResult;
    }

    private static IEnumerable<OrvEActionBase> Of(IEnumerable<OrvEActionBase?>? entries) =>
        entries?.OfType<OrvEActionBase>() ?? [];
}
