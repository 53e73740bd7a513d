namespace Orvane;

/// <summary>Opens the ground on which a building stands, and notifies the view of the region.</summary>
public class OrvEA_UpdateBattleSceneRegion : OrvEActionBase
{
    /// <summary>The building's.</summary>
    public string mTargetTag = "";

    /// <summary>The region's, in the scene.</summary>
    public string UpdateLayerTag = "";

    public long UpdateTage; // for level editors
    public bool UpdateFlag;
    public string StartHint = "";

    private readonly OrvRagionUpdateMsg RaUpdateMsg = new();
    private UnitWatch? mTarget;

    public override bool Execute(float _dt)
    {
        if (mTarget?.Unit?.mBuildAttribute is { } building)
            building.RemoveAndUpdateReginon(0);
        else
            mEvent.LogFault($"no building \"{mTargetTag}\" has come whose ground could be opened");
        (RaUpdateMsg.mCommand.RagionUpdateName, RaUpdateMsg.mCommand.RagionUpdateFlag) = (UpdateLayerTag, UpdateFlag);
        Root.Orv2Qor.Collect(RaUpdateMsg);
        mEvent.SendHint(StartHint);
        return false;
    }

    public override void OnDisable() => mTarget = null;

    protected override void Awake() => mTarget = Watch(mTargetTag);
}
