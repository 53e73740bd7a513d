using Engine;

namespace Orvane.Player;

/// <summary>
/// Casts. The explosions of a cast are scattered by random numbers that peers don't share; so what others play alike, or a record
/// keeps, are the explosions themselves.
/// </summary>
public partial class OrvPlayer
{
    /// <summary>How far the explosions' directions stray to either side, in degrees.</summary>
    private const float Stray = 60;

    /// <summary>Skills of higher types go where the enemy attacks.</summary>
    private const int LastStrayingType = 9999;

    /// <summary>The skills by number, slot by slot: first those that can be cast, then those that wait.</summary>
    private readonly List<int> skillCastList = [];

    private int OfferedCount => Math.Min(MaxHeroCount, skillCastList.Count);

    public void RequestCast(int castIndex, Vector3 targetPos)
    {
        if (SkillAt(castIndex) is not { } skill)
            return;
        OrvGodSkillData row = skill.skillData;
        Spend(castIndex, skill, fromCommands: false);
        foreach (Blast blast in Blasts(row, targetPos, strays: row.type <= LastStrayingType))
        {
            root.SkillMgr.CreateExplode(
                blast.Row, blast.Position, blast.Direction, OrvUnitMgr.PlayerTeam, row.antiDef, row.weapon1Coef, -1,
                skill.damage, blast.ExtraTime, (int)skill.heroInfo.level);
            CollectorMgr?.AddGodSkillExplode((int)row.id, blast.Row);
        }
        CollectorMgr?.AddGodSkillCount((int)row.id);
        SendCast(castIndex);
    }

    /// <summary>The commands for a cast, which isn't done yet; null when there is no such skill.</summary>
    public OrvRecordMgr.RedCommand[]? RequestCast2RedCmd(int castIndex, Vector3 targetPos)
    {
        if (SkillAt(castIndex) is not { } skill)
            return null;
        OrvGodSkillData row = skill.skillData;
        return
        [
            .. Blasts(row, targetPos, strays: true).Select(blast => root.SkillMgr.CreateExplode2RedCmd(
                castIndex, blast.Row, blast.Position, blast.Direction, OrvUnitMgr.PlayerTeam, row.antiDef,
                row.weapon1Coef, -1, skill.damage, blast.ExtraTime)),
        ];
    }

    /// <summary>Does a cast from its commands. Those of the opponent cost this player nothing.</summary>
    public void RequestCast4RedCmd(OrvRecordMgr.RedCommand[]? cmds)
    {
        if (cmds is null || !root.RecordMgr.CanPlay(cmds))
            return;
        if (cmds is not [OrvRecordMgr.RedCreateSkill first, ..])
        {
            DebugUtils.LogError("These commands are no cast");
            return;
        }
        bool isOwn = first.teamid == OrvUnitMgr.PlayerTeam;
        OrvSkillInfo? skill = SkillAt(first.castSkill);
        if (isOwn && skill is null)
            return;
        if (isOwn)
            Spend(first.castSkill, skill!, fromCommands: true);
        foreach (OrvRecordMgr.RedCommand command in cmds)
            command.Play(root);
        if (isOwn)
            SendCast(first.castSkill);
    }

    private OrvSkillInfo? SkillAt(int place) =>
        place >= 0 && place < skillCastList.Count ? Offered(place) : null;

    private OrvSkillInfo Offered(int place) => playerInfo.skillInfoList[skillCastList[place]];

    /// <summary>Takes the energy, lets a waiting skill have the slot, and sets all cooldowns.</summary>
    /// <param name="fromCommands">Skills of the cast one's type then wait for as long as their total is.</param>
    private void Spend(int place, OrvSkillInfo skill, bool fromCommands)
    {
        playerInfo.currentEnergy -= skill.skillData.cost;
        if (skillCastList.Count > MaxHeroCount)
        {
            skillCastList.Add(skillCastList[place]);
            skillCastList[place] = skillCastList[MaxHeroCount];
            skillCastList.RemoveAt(MaxHeroCount);
        }
        for (int i = 0; i < OfferedCount; i++)
        {
            OrvSkillInfo offered = Offered(i);
            if (i == place)
            {
                offered.Wait(offered.maxCooldown);
                continue;
            }
            float wait = fromCommands && offered.skillData.type == skill.skillData.type
                ? Math.Max(groupCooldown, offered.totalCooldown)
                : groupCooldown;
            if (offered.totalCooldown - offered.cooldown - root.deltaTime < wait)
                offered.Wait(wait);
        }
    }

    private IEnumerable<Blast> Blasts(OrvGodSkillData row, Vector3 target, bool strays)
    {
        Vector3 home = (root.UnitMgr.GetBasePoint(0).To3D(0) - target).Normalized;
        List<int> explosions = OrvRowText.Integers(row.explodeId);
        for (int i = 0; i < explosions.Count; i++)
        {
            Vector3 position = target;
            if (i > 0)
#pragma warning disable RS0030 // The scatter shapes a command before it is recorded; peers get the result.
                position += new Vector3(GameRandom.Range(-1f, 1f) * i, 0, GameRandom.Range(-1f, 1f) * i);
#pragma warning restore RS0030
            float extraTime = row.delay * i < 0 ? -1 : row.delay * i;
            yield return new(explosions[i], position, strays ? Strayed(home) : AttackDirection(), extraTime);
        }
    }

#pragma warning disable RS0030 // The scatter shapes a command before it is recorded; peers get the result.
    private static Vector3 Strayed(Vector3 direction) =>
        Quaternion.FromAxisAngle(Vector3.Up, GameRandom.Range(-Stray, Stray)) * direction;
#pragma warning restore RS0030

    /// <summary>Its second component stands for the height here: the views were made for it.</summary>
    private Vector3 AttackDirection()
    {
        Vector2 direction = root.UnitMgr.GetAttackDirection(1);
        return new(direction.X, direction.Y, 0);
    }

    private void SendCast(int place)
    {
        var message = new OrvCastSkillMsg { castIndex = place };
        for (int i = 0; i < OfferedCount; i++)
            CollectorMgr?.AddGodSkillCd((int)Offered(i).skillData.id, Offered(i).totalCooldown);
        castMsgs.Add(message);
        root.Orv2Qor.Collect(message);
    }

    /// <summary>One explosion of a cast.</summary>
    private readonly record struct Blast(int Row, Vector3 Position, Vector3 Direction, float ExtraTime);
}
