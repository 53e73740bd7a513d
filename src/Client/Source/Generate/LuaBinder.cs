/*
 * Fills a script state with the game classes that scripts may name, in groups that Bind runs one
 * after another. Each group hands Expose a string and a list of types; scripts look the types up
 * under that string, so moving a type to another one breaks the scripts that use it without a
 * compile error. BindSystem builds lists and callbacks over common types by reflection, while the
 * other groups are written out by hand. BindBattleLibrary also adds methods to the table manager.
 */
using System.Diagnostics;
using Orvane.Battle;
using Orvane.Level;
using Orvane.Player;
using Orvane.SLGPVP;
using Orvane.Unit;
using ProtoMsg;
using Qorlith;

/// <summary>
/// Says which classes the game's scripts may use, and where they find them. The engine's own are there already. A class that
/// is missing here can be passed around, no more.
/// </summary>
public static class LuaBinder
{
    /// <summary>
    /// The Expose calls go to the state passed in, so a new state needs its own call. AddMethods in
    /// BindBattleLibrary is static instead, and is made again with each Bind. An exception in one
    /// group ends the run: the groups after it stay unbound, and no time is logged.
    /// </summary>
    public static void Bind(ScriptState state)
    {
        // A Stopwatch timestamp isn't moved by changes of the system clock. The time logged at the
        // end covers the groups and the ProtoMsg list together.
        long start = Stopwatch.GetTimestamp();
        BindClient(state);
        BindScreenComponents(state);
        BindSystem(state);
        BindBattleLibrary(state);
        BindBattleView(state);
        BindWorldMap(state);
        state.Expose(
            "ProtoMsg",
            typeof(SEntryData), typeof(SEntryBaseData), typeof(SEntryHome), typeof(Position), typeof(SEntryMonster),
            typeof(SEntryResource), typeof(SEntryGuildBuild), typeof(SEntryEliteMonster), typeof(OwnerGuildInfo),
            typeof(ActGuildMonsterInfo), typeof(MapGuildBlock));
        Log.Info($"Register lua type cost time: {Stopwatch.GetElapsedTime(start).TotalSeconds}");
    }

    /// <summary>Each class with the enumerations and callbacks that belong to it.</summary>
    private static void BindClient(ScriptState state) => state.Expose(
        "",
        typeof(Main), typeof(DamageNotice), typeof(Mainland), typeof(ResourceUnload), typeof(SceneManager), typeof(GameVersion),
        typeof(GameEnviroment), typeof(GameEnviroment.EEnviroment),
        typeof(GameSetting), typeof(GameSetting.ESavingType), typeof(GameSetting.OptionData), typeof(GameSetting.NoticeSaveOptionsCallBake),
        typeof(GameState), typeof(State<GameState>), typeof(GameStateNull), typeof(GameStateMain), typeof(GameStateTutorial),
        typeof(GameStateLogin), typeof(GameStateLogin.EInitState), typeof(GameStateLogin.OnSDKBind),
        typeof(LuaNetwork), typeof(LuaNetwork.CallbackFunc), typeof(LuaMessages), typeof(QuillonLoginTool),
        typeof(GameStateBattle), typeof(GameStateSLGBattle), typeof(HeroBuffShowInfo),
        typeof(GameStateSLGBattle.OnGameOver_Debug), typeof(GameStateSLGBattle.OnGameOver), typeof(GameStateSLGBattle.OnShowBattleState),
        typeof(GameStateSLGBattle.OnShowBeatHurt), typeof(GameStateSLGBattle.OnAnimFinish), typeof(GameStateSLGBattle.OnSkipShowHeroFinish),
        typeof(GameStateSLGBattle.OnShowHeroFinish), typeof(GameStateSLGBattle.OnShowHero), typeof(GameStateSLGBattle.OnShowHeroSkillEffect),
        typeof(SceneManager.GameOverStateType), typeof(SceneManager.OnSceneLoadFinished), typeof(SceneManager.OnGameOver),
        typeof(SceneManager.CallbackFunc),
        typeof(GuideManager), typeof(GuideManager.FinishCallbackFunc), typeof(GuideManager.eIngameUiButtonType),
        typeof(GUIMgr), typeof(GUIMgr.OnMenuCreate), typeof(GUIMgr.OnMenuClose), typeof(GUIMgr.OnTutorialTriggered),
        typeof(GUIMgr.OnSocialCallback), typeof(GUIMgr.OnCheckChatMsgCallback),
        typeof(LuaBehaviour),
        typeof(CountDown), typeof(CountDown.CountDownCallBack),
        typeof(Controller), typeof(UIAnimManager),
        typeof(ResourceLibrary),
        typeof(TextManager), typeof(TextManager.LANGUAGE),
        typeof(AudioManager), typeof(UISound),
        typeof(AssetBundleManager), typeof(AssetBundleManager.BoolCallback), typeof(AssetBundleManager.FloatCallback),
        typeof(AssetBundleManager.StringCallback));

    /// <summary>
    /// A nested type is an entry of its own: UIHoldClick and UIHoldClick.HoldClickCallBack are
    /// listed separately. A callback type is needed only by scripts that make the delegate
    /// themselves, as a plain function is accepted too.
    /// </summary>
    private static void BindScreenComponents(ScriptState state) => state.Expose(
        "",
        typeof(CustomSortUIGrid), typeof(ParadeTableItemController), typeof(ParadeTableItemController.FinishCallback),
        typeof(SpringPanelController), typeof(SpringPanelController.UpdateContent), typeof(UISpringPanel), typeof(UISpringPanel.UpdateContent),
        typeof(UIHoldClick), typeof(UIHoldClick.HoldClickCallBack), typeof(UIPressSelected), typeof(UIPressSelected.OnPressSelectedEnd),
        typeof(UISliderOnChangeEvent), typeof(UISliderOnChangeEvent.FloatDelegate),
        typeof(UITexture2GrayController), typeof(UILabel2GrayController),
        typeof(UIAtlasAnim), typeof(AnimColltroller), typeof(AnimColltroller.FinishCallback), typeof(BeatTextController),
        typeof(PlaneShadow), typeof(WebView), typeof(CrashReports));

    /// <summary>Lists and callbacks of common shapes, for scripts that make some. Functions and tables do as well everywhere.</summary>
    private static void BindSystem(ScriptState state)
    {
        // Each type added here brings five bindings. Vector3, for example, gives Action, Func,
        // Predicate, Comparison and List of Vector3. This binds the shapes around a type, not the
        // type itself: DropItem, ArmyInfo, SkillInfo and SkillUpdateInfo get their own entries in
        // BindBattleLibrary.
        Type[] items =
        [
            typeof(int), typeof(bool), typeof(string), typeof(byte[]), typeof(Vector2), typeof(Vector3), typeof(SceneObject),
            typeof(UiEventHandler), typeof(Atlas), typeof(OrvBattleDropMsg.DropItem), typeof(OrvPlayerInfoMsg.ArmyInfo),
            typeof(OrvPlayerInfoMsg.SkillInfo), typeof(OrvCastSkillMsg.SkillUpdateInfo),
        ];
        // The Action without parameters isn't generic, so the loop below can't make it.
        state.Expose("System", typeof(Action));
        // Thirteen items with four delegates and one list each come to 65 types, each exposed by a
        // call of its own. Calls that repeat a string add to what is already there.
        foreach (Type item in items)
        {
            // The cast gives the collection expression a type, without which foreach can't run
            // over it. Each shape takes exactly one type argument, as MakeGenericType is given
            // one: Func of int therefore takes nothing and returns an int. Callbacks with more
            // parameters have to be listed by hand.
            foreach (Type shape in (ReadOnlySpan<Type>)[typeof(Action<>), typeof(Func<>), typeof(Predicate<>), typeof(Comparison<>)])
                state.Expose("System", shape.MakeGenericType(item));
            state.Expose("System.Collections.Generic", typeof(List<>).MakeGenericType(item));
        }
        // Two type arguments don't fit the loop, so these are closed by hand. Going through a
        // dictionary yields KeyValuePair values, and the entry for the string pair lets scripts
        // read their Key and Value.
        state.Expose(
            "System.Collections.Generic",
            typeof(Dictionary<string, string>), typeof(KeyValuePair<string, string>), typeof(Dictionary<int, Controller.MouseOrTouch>));
        state.Expose("System.Text", typeof(System.Text.Encoding));
    }

    private static void BindBattleLibrary(ScriptState state)
    {
        // Gives scripts extra methods on the table manager, named by the keys of UnloadedGetters
        // and answered by GetUnloaded. The names come from that collection, so a getter added
        // there needs no change here. Unlike a typeof, reading the collection runs the class's
        // static initialisation, which must be able to succeed by now.
        ScriptState.AddMethods(typeof(OrvTableMgr), OrvTableMgr.UnloadedGetters.Keys, OrvTableMgr.GetUnloaded);
        state.Expose(
            "Orvane",
            typeof(Utils), typeof(OrvData), typeof(OrvTableMgr), typeof(OrvGlobalDataId), typeof(OrvGlobalData), typeof(Constants),
            typeof(GameTime), typeof(OrvRoot), typeof(OrvBuildingReviewData), typeof(OrvEntity), typeof(OrvRandom),
            typeof(RawTable), typeof(OrvMsgSteam), typeof(OrvCollDatCenter), typeof(OrvDisDaCenter));
        // The rows that the table manager's getters return.
        state.Expose(
            "Orvane",
            typeof(OrvBuildingCoreData), typeof(OrvResourceRuleData), typeof(OrvMonsterRuleData), typeof(OrvEliteMonsterRuleData),
            typeof(OrvActMonsterRule), typeof(OrvUnionMonster), typeof(OrvPveMonsterData), typeof(OrvBasicSurfaceData),
            typeof(OrvObjectShapeData), typeof(OrvMapBuildingData), typeof(OrvStrongholdRuleData), typeof(OrvFortressData),
            typeof(OrvWorldCityData), typeof(OrvUnionBadgeBorderData), typeof(OrvUnionBadgeColorData), typeof(OrvUnionBadgeTotemData),
            typeof(OrvUnionBuildingData), typeof(OrvUnionOfficialData), typeof(OrvOfficialData), typeof(OrvMilitaryRankData),
            typeof(OrvMobaBuildingRule), typeof(OrvGuildWarBuildingRule));
        // The battle screen reads what its cards cost.
        state.Expose("Orvane", typeof(OrvUnitData), typeof(OrvUnitGroupData), typeof(OrvGodSkillData));
        state.Expose("Orvane.Level", typeof(OrvLevelData));
        // The callback types sit under the same string as their owners: six belong to OrvUnitMgr,
        // and OnHitCallBack belongs to OrvUnit.
        state.Expose(
            "Orvane.Unit",
            typeof(OrvUnitMgr), typeof(OrvUnit), typeof(OrvUnitAttribute), typeof(OrvSoldierAttribute), typeof(OrvBulidAttribute),
            typeof(OrvUnitBonus), typeof(OrvUnitDefenseCoef), typeof(OrvUnitDefenseData),
            typeof(OrvUnitMgr.PlayerCreateUnitCallBack), typeof(OrvUnitMgr.CreateUnitCallBack), typeof(OrvUnitMgr.DeleteUnitCallBack),
            typeof(OrvUnitMgr.PlayerCreateGroupCallback), typeof(OrvUnitMgr.UnitHurtCallback), typeof(OrvUnitMgr.UnitArrivedCallback),
            typeof(OrvUnit.OnHitCallBack));
        // The last three are the element types of lists and callbacks made in BindSystem. Without
        // these entries scripts could hold such a list but do no more with an element than pass it
        // on.
        state.Expose(
            "Orvane.Player",
            typeof(OrvPlayer), typeof(OrvPlayerInfoMsg), typeof(OrvPlayerUpdateMsg), typeof(OrvDropUpdateMsg), typeof(OrvCastSkillMsg),
            typeof(OrvPlayerInfoMsg.ArmyInfo), typeof(OrvPlayerInfoMsg.SkillInfo), typeof(OrvCastSkillMsg.SkillUpdateInfo));
        // DropItem is here for the same reason: BindSystem binds only the list and the callbacks
        // around it.
        state.Expose(
            "Orvane.Battle",
            typeof(OrvBattle), typeof(OrvBattleStatus), typeof(OrvBattleStatusMsg), typeof(OrvBattleInfoMsg),
            typeof(OrvBattleUpdateMsg), typeof(OrvBattleDropMsg), typeof(OrvBattleDropMsg.DropItem));
        // Lua tells upper from lower case, and the spellings differ: OrvSLGPvP has a small v,
        // while OrvSLGPVPHero, OrvSLGPVPResult and the string itself do not.
        state.Expose(
            "Orvane.SLGPVP",
            typeof(OrvArmy), typeof(OrvSLGPlayer), typeof(OrvSLGPVPHero), typeof(OrvSLGPvP), typeof(OrvSLGCamp),
            typeof(OrvSLGPVPResult), typeof(OrvSLGPvP.OnRoundStartCallBack), typeof(OrvSLGCamp.OnAttackCallBack),
            typeof(OrvSLGCamp.PushAttackRoundCallBack),
            typeof(OrvSLGPlayerResult), typeof(OrvSLGArmyResult), typeof(OrvSLGATKResult), typeof(OrvSLGAccount));
    }

    /// <summary>
    /// Uses the same string as BindClient and BindScreenComponents, so scripts see no border
    /// between the three groups.
    /// </summary>
    private static void BindWorldMap(ScriptState state) => state.Expose(
        "",
        typeof(WorldMapMgr), typeof(WorldMapMgr.MoveEvent), typeof(WorldMapMgr.CenterMoveEvent), typeof(WorldMapMgr.OnUpdateMapDataCB),
        typeof(WorldMapMgr.OnUpdatePathDataCB), typeof(BorderData), typeof(TerrainUnionBuildPreview), typeof(TiledMap),
        typeof(PreViewAnimation), typeof(PreViewAnimation.MoveComplete), typeof(WorldHUDMgr), typeof(WorldHUDType));

    /// <summary>
    /// Static members such as Instance are declared on QorSingletonBehaviour, and each closed form
    /// of it is a separate class with its own instance. The forms are therefore bound one by one,
    /// and a further singleton whose Instance scripts should reach through its base needs its own
    /// entry. The AudioManager class itself is bound in BindClient; only its base is listed here.
    /// </summary>
    private static void BindBattleView(ScriptState state) =>
        state.Expose(
            "Qorlith",
            typeof(QorUnit), typeof(QorUnit.DeadState), typeof(QorUnit.AffectTargetAix), typeof(QorUnit.UnitDeadFlyInfo), typeof(QorUnitAttr),
            typeof(QorUnitMgr), typeof(QorUnitMgr.OnUnitCreated), typeof(QorUnitMgr.OnUnitRemoved), typeof(QorSingletonBehaviour<QorUnitMgr>),
            typeof(QorBattle), typeof(QorSingletonBehaviour<QorBattle>), typeof(QorBattle.OnBattleInfo), typeof(QorBattle.OnBattleStatus),
            typeof(QorBattle.OnBattleUpdate), typeof(QorBattle.OnPlayerInfo), typeof(QorBattle.OnBattleDrop),
            typeof(QorBattle.OnPlayerUpdate), typeof(QorBattle.OnDropUpdate), typeof(QorBattle.OnCastSkill),
            typeof(QorLockStepSynchronizer.DisposeMsgCallback),
            typeof(QorBatchMgr), typeof(QorSingletonBehaviour<AudioManager>));
}
