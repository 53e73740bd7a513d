using Engine;

namespace Orvane;

/// <summary>Starts a part of the tutorial that points at a unit.</summary>
public class OrvEA_ActiveGuide : OrvEActionBase
{
    public long GuideId;

    /// <summary>Empty for a guide that points at none.</summary>
    public string unityTargetTag = "";

    public long activeDelay; // for level editors
    public string StartHint = "";

    private readonly OrvLevelGuideMsg GoeMsg = new();
    private UnitWatch? mTarget;

    public override bool Execute(float _dt)
    {
        OrvLevelGuideMsg.Command command = GoeMsg.mCommand;
        command.guideGroupId = (int)GuideId;
        if (mTarget?.Unit is { } unit)
        {
            Vector3 position = unit.CurPosV3;
            (command.tartPosX, command.tartPosY, command.tartPosZ) = (position.X, position.Y, position.Z);
        }
        Root.Orv2Qor.Collect(GoeMsg);
        mEvent.SendHint(StartHint);
        return false;
    }

    public override void OnDisable() => mTarget = null;

    protected override void Awake() => mTarget = unityTargetTag.Length > 0 ? Watch(unityTargetTag) : null;
}
