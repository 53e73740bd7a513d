namespace Orvane.Unit;

/// <summary>What views learn of a unit.</summary>
public partial class OrvUnitAttribute
{
    /// <summary>The next message places the unit at once instead of moving it.</summary>
    public void ImmediatelySync() => mImmediatelySync = true;

    public virtual void CollectMsg()
    {
        mSer2CliMsg.isImmediately = mImmediatelySync;
        mImmediatelySync = false;
        mSer2CliMsg.mUID = mUnit.UID;
        mSer2CliMsg.Pos = mUnit.CurPos;
        mSer2CliMsg.Dir = mUnit.mCurDir;
        mSer2CliMsg.TargetDir = mUnit.mTargetDir;
        mSer2CliMsg.AnimState = AnimState;
        mSer2CliMsg.TeamId = TeamID;
        mSer2CliMsg.HP = HP;
        mSer2CliMsg.StateTime = (float)StateTime;
        mSer2CliMsg.StateDuration = (float)StateDuration;
        mRoot.Orv2Qor.Collect(mSer2CliMsg);
    }

    public virtual void UpdateUID(int id) => mSer2CliMsg.SetEntityUID(id);

    public virtual void UpdateHitinfoMsg(OrvUnit? originator, OrvHitInfo hitinfo) => mSer2CliMsg.HitInfos.Add(hitinfo);

    public void SetHitMode(int mode) => mSer2CliMsg.HitMode = mode;

    /// <param name="skill_id">The weapon's slot.</param>
    public void UpdateSkillLuanch(int skill_id) => mSer2CliMsg.SkillLuanchInfos.Add(skill_id);

    /// <summary>The message has been read: the records of its hits go back to their pool.</summary>
    public virtual void ResetMsg()
    {
        foreach (OrvHitInfo hit in mSer2CliMsg.HitInfos)
        {
            if (hit != mBuffHurtInfo)
                ObjectPool<OrvHitInfo>.Release(hit);
        }
        mSer2CliMsg.HitInfos.Clear();
        mSer2CliMsg.SkillLuanchInfos.Clear();
    }
}
