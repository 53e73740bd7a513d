/*
 * Keeps one explosion at a time: each update first waits for the present one to end, then for the
 * pause, and then makes the next.
 */
namespace Orvane;

/// <summary>Lets something explode, again and again.</summary>
public class ELA_CreateExplode(OrvAIer aier, OrvAIBase? data) : OrvEventBase<OrvCreatExplodeEvent>(aier, data)
{
    /// <summary>Seconds until the next one.</summary>
    private float reactive;

    private long curcount;
    private OrvSkillExplode? explode;

    protected override void OnStart() => SendHint(Data.CreateHint);

    protected override void OnUpdateEvent(float _dt)
    {
        if (explode?.SkillIns?.IsValid == true)
            return;
        explode = null;
        if (reactive > 0)
        {
            reactive -= _dt;
            return;
        }
        // With a Count of 2, curcount passes at 0 and 1 and stops at 2. Without a limit it isn't
        // advanced.
        if (Data.Count != OrvCreatExplodeEvent.NoLimit && curcount++ >= Data.Count)
            return;
        reactive = Data.RefreshTime;
        explode = Root.SkillMgr.CreateExplode(
            (int)Data.ExplodeId, Data.Place, default, Root.Battle.GetPVPTeam((int)Data.TeamId),
            weaponAntiDefense: -1, attackWeaponCoef: -1, damageType: -1, inheritDamage: 0, subjoinTime: -1);
    }
}
