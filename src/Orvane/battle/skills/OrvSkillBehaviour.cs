namespace Orvane;

/// <summary>What a skill does, as its data row says. A skill has one behaviour and ends with it.</summary>
/// <typeparam name="TSelf">The class itself, which comes from a pool and goes back there.</typeparam>
public abstract class OrvSkillBehaviour<TSelf, TData> : OrvAI
    where TSelf : OrvSkillBehaviour<TSelf, TData>, new()
    where TData : OrvData
{
    /// <summary>Null once the skill is gone.</summary>
    public OrvSkill? SkillIns => mSkill;

    public TData Data { get; private set; } = null!;

    protected OrvSkill mSkill = null!;
    protected OrvRoot mRoot = null!;

    /// <summary>Makes a behaviour that is enabled at once: the skill has all its values by now.</summary>
    public static TSelf Make(OrvAIer aier, OrvAIBase? data = null)
    {
        TSelf made = ObjectPool<TSelf>.Claim();
        made.InitAI(aier, data);
        return made;
    }

    public override void OnEnable()
    {
        mSkill = (OrvSkill)mAIer!.Entity!;
        mRoot = mSkill.Mgr!.GetRoot();
        Data = (TData)mSkill.Data!;
    }

    public override void OnEnterPool()
    {
        base.OnEnterPool();
        (mSkill, mRoot, Data) = (null!, null!, null!);
    }

    public override void OnRelease() => ObjectPool<TSelf>.Release((TSelf)this);

    /// <summary>The skill has done what it was for; its manager removes it.</summary>
    protected void End()
    {
        mSkill.IsValid = false;
        Disable();
    }
}
