using Qorlith;
using static Orvane.OrvDefineDisMsgEnum;

/// <summary>The managers that show a simulation's units and skills. Each battle has its own.</summary>
internal static class BattleViews
{
    /// <summary>A manager's instance. Left to make itself, it would warn that the scene lacks it.</summary>
    public static T Make<T>() where T : QorSingletonBehaviour<T>, new()
    {
        if (QorSingletonBehaviour<T>.Existing == null)
            new SceneObject(typeof(T).Name).Add<T>();
        return QorSingletonBehaviour<T>.Instance;
    }

    public static void Bind(OrvDisDaCenter messages, OrvTableMgr tables, BattleEffects? effects)
    {
        Make<QorObjPoolMgr>();
        Make<QorBakeBatchesMgr>();
        Make<QorUnitMBMgr>();
        QorUnitMgr units = Make<QorUnitMgr>();
        units.Initialize(tables);
        messages.AddDisposeHandle(SDDM_UNIT_MSG, units.DisposeUnitMsg);
        messages.AddDisposeHandle(SDDM_CREATE_UNIT_MSG, units.DisposeCreateUnitMsg);

        QorSkillMgr skills = Make<QorSkillMgr>();
        skills.Initialize(null);
        effects?.HandTo(skills);
        messages.AddDisposeHandle(SDDM_SKILL_MSG, skills.DisposeSkillMsg);
        messages.AddDisposeHandle(SDDM_CREATE_SKILL_MSG, skills.DisposeCreateSkillMsg);
    }

    /// <summary>The views stay as they are, whatever the simulation still tells.</summary>
    public static void Freeze() => SetFrozen(true);

    public static void Destroy()
    {
        SetFrozen(false);
        QorObjPoolMgr.Existing?.DestroyAllObjCache();
        Component?[] managers =
        [
            QorObjPoolMgr.Existing, QorUnitMgr.Existing, QorDisDaCenter.Existing, QorSkillMgr.Existing,
            QorBakeBatchesMgr.Existing, QorUnitMBMgr.Existing, QorDeadMgr.Existing, QorBattle.Existing,
        ];
        foreach (Component manager in managers.OfType<Component>())
        {
            // It would still be updated in this frame, ask for another manager, and so make a new one.
            manager.Owner.Active = false;
            manager.Owner.Destroy();
        }
    }

    private static void SetFrozen(bool isFrozen)
    {
        QorBakeBatchesMgr.Existing?.NeedUPdateBakeObj = !isFrozen;
        QorUnitMgr.Existing?.IgnoreDisposeMsg = isFrozen;
        QorSkillMgr.Existing?.IgnoreDisposeMsg = isFrozen;
    }
}
