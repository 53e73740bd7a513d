namespace Orvane.Player;

/// <summary>
/// The player's side of a battle. Whether an action is allowed is for the caller to ask: bullets and energy may go below
/// nothing.
/// </summary>
public partial class OrvPlayer
{
    /// <summary>How many skills can be had at a time; others wait for one of these to be cast.</summary>
    public const int MaxHeroCount = 5;

    public OrvPlayerInfo playerInfo = new();

    /// <summary>Seconds that every other skill must wait after a cast.</summary>
    public float groupCooldown;

    private OrvBattle battle = null!;
    private OrvRoot root = null!;

    // Views read a tick's messages kind by kind, and the newest of a kind first. So that an older one doesn't bring back old
    // values, all of a kind are one message, or say the same.
    private readonly OrvPlayerInfoMsg infoMsg = new();
    private readonly OrvPlayerUpdateMsg updateMsg = new();
    private readonly OrvDropUpdateMsg giftMsg = new();
    private readonly List<OrvCastSkillMsg> castMsgs = [];

    public OrvPlayerMaxArmyID MaxArmyID { get; } = new();

    public OrvCollectorMgr? CollectorMgr => battle.CollectorMgr;

    public void Init(OrvBattle battle)
    {
        this.battle = battle;
        root = battle.GetRoot();
        groupCooldown = root.TableMgr.GetSetting(OrvGlobalDataId.GodSkillGroupCooldown);
        OrvBattleBonus? bonus = battle.startInfo!.battleBonus;
        playerInfo.currentBullet = bonus?.bulletAddition ?? 0;
        playerInfo.currentEnergy = bonus?.energyAddition ?? 0;
        playerInfo.maxPopulation = battle.battleInfo.battleData!.population;
        BringArmies();
        BringSkills();
    }

    public void OnSceneLoadFinished()
    {
        root.Orv2Qor.Collect(new OrvBattleInfoMsg
        {
            battleDataId = (int)battle.battleInfo.battleData!.id,
            leftSecond = battle.battleInfo.leftSecond,
            status = battle.Status,
        });
        SendPlayerInfo();
        root.Orv2Qor.Collect(new OrvBattleInitMsg());
    }

    public void OnBattleStatusChanged() => battle.SendStatus();

    public void OnSecondUpdate(int seconds)
    {
        playerInfo.currentBullet += seconds * (battle.startInfo!.battleBonus?.bulletRecover ?? 0);
        SendBullets();
    }

    public void DecreaseBullet(int cost)
    {
        playerInfo.currentBullet -= cost;
        SendBullets();
    }

    public void RLateUpdate(float _dt)
    {
        CompleteMsgs();
        for (int place = 0; place < OfferedCount; place++)
        {
            OrvSkillInfo skill = Offered(place);
            if (skill.totalCooldown > skill.cooldown)
                skill.cooldown += _dt;
        }
    }

    /// <summary>The tick's messages have been read.</summary>
    public void ClearMsg() => (giftMsg.currentEnergy, giftMsg.maxPopulation) = (0, 0);

    public void SetCurrentBullet(int value)
    {
        playerInfo.currentBullet = value;
        SendPlayerInfo();
    }

    public void SetCurrentEnergy(int value)
    {
        playerInfo.currentEnergy = value;
        SendPlayerInfo();
    }

    public void SetMaxPopulation(int value)
    {
        playerInfo.maxPopulation = value;
        SendPlayerInfo();
    }

    /// <param name="index">The first skill has no time of its own: scripts rely on 0 doing nothing.</param>
    public void SetSkillCooldown(int index, float value)
    {
        if (index < 1 || index >= playerInfo.skillInfoList.Count)
            return;
        playerInfo.skillInfoList[index].SetCooldown(value);
        SendPlayerInfo();
    }

    public void SetAllSkillCooldown(float value)
    {
        foreach (OrvSkillInfo skill in playerInfo.skillInfoList)
            skill.SetCooldown(value);
        SendPlayerInfo();
    }

    /// <inheritdoc cref="SetSkillCooldown"/>
    public void SetArmyCooldown(int index, float value)
    {
        if (index < 1 || index >= playerInfo.armyInfoList.Count)
            return;
        playerInfo.armyInfoList[index].SetCooldown(value);
        SendPlayerInfo();
    }

    public void SetAllArmyCooldown(float value)
    {
        foreach (OrvArmyInfo army in playerInfo.armyInfoList)
            army.SetCooldown(value);
        SendPlayerInfo();
    }

    public void SetAllCooldown(float value)
    {
        SetAllArmyCooldown(value);
        SetAllSkillCooldown(value);
    }

    private void BringArmies()
    {
        foreach (int id in battle.battleInfo.selectedArmyList)
        {
            if (root.TableMgr.GetUnitData(id) is { } unit &&
                root.TableMgr.GetGroupData(unit._unitArmyType) is { } group)
                playerInfo.armyInfoList.Add(new(group, unit));
            else
                DebugUtils.LogError($"The army {id} stays away: the tables lack its unit or its group");
        }
    }

    private void BringSkills()
    {
        List<OrvSkillInfo> skills = playerInfo.skillInfoList;
        foreach (ProtoMsg.HeroInfo hero in battle.battleInfo.heroInfoList)
        {
            ProtoMsg.SkillInfo? skill = hero.skill?.godSkill;
            if (skill is not null &&
                root.TableMgr.GetGodSkillDataByIdLevel((int)skill.id, (int)skill.level) is { } row)
                skills.Add(new(hero, row));
            else
                DebugUtils.LogError($"The hero {hero.baseid} stays away: the tables lack the skill {skill?.id}");
        }
        // Each battle offers others first.
        for (int i = skills.Count - 1; skills.Count > MaxHeroCount && i > 1; i--)
        {
#pragma warning disable RS0030 // Only the order of this player's own buttons.
            int other = RandomUtil.instance.Int(0, i);
#pragma warning restore RS0030
            (skills[other], skills[i]) = (skills[i], skills[other]);
        }
        skillCastList.AddRange(Enumerable.Range(0, skills.Count));
    }

    /// <summary>The tick is over. What scripts do while they read its messages goes into the next ones.</summary>
    private void CompleteMsgs()
    {
        updateMsg.currentBullet = giftMsg.currentBullet = playerInfo.CurrentBulletCount;
        foreach (OrvCastSkillMsg cast in castMsgs)
        {
            cast.currentEnergy = playerInfo.currentEnergy;
            for (int i = 0; i < OfferedCount; i++)
            {
                OrvSkillInfo skill = Offered(i);
                cast.updateInfoList.Add(new()
                {
                    skillIndex = skillCastList[i],
                    cooldown = skill.cooldown,
                    totalCooldown = skill.totalCooldown,
                });
            }
        }
        castMsgs.Clear();
    }

    private void SendBullets() => root.Orv2Qor.Collect(updateMsg);

    private void SendPlayerInfo()
    {
        infoMsg.currentBullet = playerInfo.CurrentBulletCount;
        infoMsg.currentEnergy = playerInfo.currentEnergy;
        infoMsg.currentPopulation = playerInfo.currentPopulation;
        infoMsg.maxPopulation = playerInfo.maxPopulation;
        infoMsg.armyInfoList = [.. playerInfo.armyInfoList.Select(army => army.ToMsg())];
        infoMsg.skillInfoList = [.. playerInfo.skillInfoList.Select(skill => skill.ToMsg())];
        root.Orv2Qor.Collect(infoMsg);
    }
}
