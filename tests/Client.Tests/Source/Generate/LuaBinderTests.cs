/*
 * Runs short Lua snippets through `Scripts` to pin down what scripts can see and do with the
 * client's C# classes. Each test calls `Begin` first, then runs a snippet and compares the
 * returned values, which arrive as an array of objects. Two theories check names and paths; the
 * other tests create objects from Lua, fill them, pass messages through them or hand a C# object
 * to a Lua function. Where C# has to supply the argument, the snippet defines a global function
 * that the test fetches by name as a `ScriptFunction` and calls.
 */
using Orvane.Unit;

namespace Client.Tests;

public class LuaBinderTests : MenuTest
{
    /// <summary>
    /// An expected null means that the expression must be nil, so the row that joins three managers
    /// with `or` passes only if none of them is visible. Numbers and enum values are expected as
    /// doubles, hence 11.0 for a language. The army row sets one army's count to 7 and adds that of
    /// a new army: 7 + 0 = 7 shows that the write stays on its own instance.
    /// </summary>
    [Theory]
    [InlineData("GUIMgr.Instance:IsMenuOpen('Bank')", false)]
    [InlineData("TextManager.LANGUAGE.FA", 11.0)]
    [InlineData("GameStateLogin.EInitState.eCheckUpdate", 10.0)]
    [InlineData("GameEnviroment.EEnviroment.eDist", 2.0)]
    [InlineData("ResourceLibrary.PATH_UI_SFX", "sound/sfx2/")]
    [InlineData("type(Orvane.Unit.OrvUnitMgr)", "table")]
    [InlineData("Orvane.Constants.Frame_Limitation", 30.0)]
    [InlineData("type(Orvane.Battle.OrvBattleDropMsg.DropItem)", "table")]
    [InlineData("type(State_GameState)", "table")]
    [InlineData("type(Qorlith.QorSingletonBehaviour_AudioManager.Instance)", "userdata")]
    [InlineData("(function(army) army.Count = 7 return army.Count + Orvane.SLGPVP.OrvArmy().Count end)(Orvane.SLGPVP.OrvArmy())", 7.0)]
    [InlineData("(function() ResourceLibrary.PATH_BG = 'sky/' return ResourceLibrary.PATH_BG end)()", "sky/")]
    [InlineData("ProtoMsg.Position().x", 0.0)]
    [InlineData("#System.Collections.Generic.List_ByteArray()", 0.0)]
    [InlineData("type(GUIMgr.OnMenuCreate(function() end))", "function")]
    [InlineData("GUIMgr.OnMenuOpen", null)]
    [InlineData("NetworkManager or BrennkitManager or AssetsUtility", null)]
    public void ScriptsFindTheirClasses(string asked, object? answer)
    {
        Begin();
        // The row that asks for `QorSingletonBehaviour_AudioManager.Instance` expects an object,
        // so an `AudioManager` has to be in the scene before the script runs.
        new SceneObject("sound").Add<AudioManager>();
        // The row's text is pasted behind `return`, so it must be a single Lua expression. Rows
        // that need statements wrap them in a function that is called on the spot.
        Assert.Equal(answer, Scripts.Run($"return {asked}")[0]);
    }

    /// <summary>Scripts are written against these paths: a class that is renamed, moved or forgotten breaks them.</summary>
    [Theory]
    [InlineData("", """
        GuideManager GuideManager.FinishCallbackFunc
        GameVersion Main GameState State_GameState GameStateLogin GameStateBattle GameStateMain GameStateTutorial GameStateNull
        ResourceUnload GUIMgr SceneManager Controller ResourceLibrary TextManager GameSetting GameEnviroment LuaNetwork CountDown
        AudioManager UIAnimManager AssetBundleManager Mainland QuillonLoginTool LuaBehaviour WebView CrashReports
        WorldMapMgr PreViewAnimation TiledMap BorderData TerrainUnionBuildPreview WorldHUDMgr
        UISliderOnChangeEvent UIHoldClick UITexture2GrayController UILabel2GrayController CustomSortUIGrid UISound
        ParadeTableItemController AnimColltroller UIPressSelected SpringPanelController UISpringPanel BeatTextController
        PlaneShadow UIAtlasAnim
        GameStateLogin.EInitState GameStateLogin.OnSDKBind TextManager.LANGUAGE GameEnviroment.EEnviroment
        GameSetting.ESavingType GameSetting.OptionData GameSetting.NoticeSaveOptionsCallBake
        GUIMgr.OnMenuCreate GUIMgr.OnMenuClose GUIMgr.OnTutorialTriggered GUIMgr.OnSocialCallback GUIMgr.OnCheckChatMsgCallback
        SceneManager.OnSceneLoadFinished SceneManager.OnGameOver SceneManager.CallbackFunc
        WorldMapMgr.MoveEvent WorldMapMgr.CenterMoveEvent WorldMapMgr.OnUpdateMapDataCB WorldMapMgr.OnUpdatePathDataCB
        PreViewAnimation.MoveComplete LuaNetwork.CallbackFunc CountDown.CountDownCallBack
        AssetBundleManager.BoolCallback AssetBundleManager.FloatCallback AssetBundleManager.StringCallback
        UISliderOnChangeEvent.FloatDelegate UIHoldClick.HoldClickCallBack ParadeTableItemController.FinishCallback
        AnimColltroller.FinishCallback UIPressSelected.OnPressSelectedEnd SpringPanelController.UpdateContent UISpringPanel.UpdateContent
        """)]
    [InlineData("Orvane.", """
        Utils OrvData OrvTableMgr OrvGlobalDataId OrvGlobalData Constants GameTime OrvRoot OrvBuildingReviewData OrvEntity OrvRandom
        RawTable OrvMsgSteam OrvCollDatCenter OrvDisDaCenter
        Level.OrvLevelData
        """)]
    [InlineData("Orvane.Unit.", """
        OrvUnitMgr OrvUnit OrvUnitAttribute OrvSoldierAttribute OrvBulidAttribute OrvUnitBonus OrvUnitDefenseCoef OrvUnitDefenseData
        OrvUnitMgr.PlayerCreateUnitCallBack OrvUnitMgr.CreateUnitCallBack OrvUnitMgr.DeleteUnitCallBack
        OrvUnitMgr.PlayerCreateGroupCallback OrvUnitMgr.UnitHurtCallback OrvUnitMgr.UnitArrivedCallback OrvUnit.OnHitCallBack
        """)]
    [InlineData("Orvane.Player.", """
        OrvPlayer OrvPlayerInfoMsg OrvPlayerUpdateMsg OrvDropUpdateMsg OrvCastSkillMsg
        OrvPlayerInfoMsg.ArmyInfo OrvPlayerInfoMsg.SkillInfo OrvCastSkillMsg.SkillUpdateInfo
        """)]
    [InlineData("Orvane.Battle.", """
        OrvBattle OrvBattleStatus OrvBattleStatusMsg OrvBattleInfoMsg OrvBattleUpdateMsg OrvBattleDropMsg OrvBattleDropMsg.DropItem
        """)]
    [InlineData("Orvane.SLGPVP.", """
        OrvArmy OrvSLGPlayer OrvSLGPVPHero OrvSLGPvP OrvSLGCamp OrvSLGPVPResult
        OrvSLGPvP.OnRoundStartCallBack OrvSLGCamp.OnAttackCallBack OrvSLGCamp.PushAttackRoundCallBack
        """)]
    [InlineData("", "GameStateSLGBattle HeroBuffShowInfo")]
    [InlineData("GameStateSLGBattle.", """
        OnGameOver_Debug OnGameOver OnShowBattleState OnShowBeatHurt OnAnimFinish OnSkipShowHeroFinish OnShowHeroFinish OnShowHero
        OnShowHeroSkillEffect
        """)]
    [InlineData("Qorlith.", """
        QorBatchMgr QorUnitMgr QorUnitAttr QorUnit QorBattle
        QorSingletonBehaviour_AudioManager QorSingletonBehaviour_QorUnitMgr QorSingletonBehaviour_QorBattle
        QorLockStepSynchronizer.DisposeMsgCallback QorUnitMgr.OnUnitCreated QorUnitMgr.OnUnitRemoved
        QorBattle.OnBattleInfo QorBattle.OnBattleStatus QorBattle.OnBattleUpdate QorBattle.OnPlayerInfo QorBattle.OnBattleDrop
        QorBattle.OnPlayerUpdate QorBattle.OnDropUpdate QorBattle.OnCastSkill
        """)]
    [InlineData("ProtoMsg.", """
        SEntryData SEntryBaseData SEntryHome Position SEntryMonster SEntryResource SEntryGuildBuild SEntryEliteMonster
        OwnerGuildInfo ActGuildMonsterInfo MapGuildBlock
        """)]
    public void EachTypeIsAtItsModulePath(string module, string names)
    {
        Begin();
        // The lists span several lines, so line breaks separate names as spaces do. Both
        // characters of a Windows line end are listed, and empty pieces are dropped, or a bare
        // module name would be asked for.
        string[] paths = names.Split([' ', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
        // The module is put before each name as it stands and so must bring its own dot: "Orvane."
        // and "Level.OrvLevelData" ask for `Orvane.Level.OrvLevelData`. `Assert.All` goes on after
        // a failure, so one run lists all the paths that are missing.
        Assert.All(paths, path => Assert.Equal(true, Scripts.Run($"return {module}{path} ~= nil")[0]));
    }

    /// <summary>
    /// The three attribute classes must all accept nil for both constructor arguments and then work
    /// without whatever those would have supplied.
    /// </summary>
    [Theory]
    [InlineData("OrvUnitAttribute")]
    [InlineData("OrvSoldierAttribute")]
    [InlineData("OrvBulidAttribute")]
    public void AScriptKeepsValuesInABareAttribute(string type)
    {
        Begin();
        // C# fills in only the type name; the rest is Lua. The hint is set through
        // `OnEventAction`, then read, extended and written back by the script, so the property is
        // tried in both directions.
        object?[] values = Scripts.Run($"""
            local bare = Orvane.Unit.{type}(nil, nil)
            bare:InitBuffAffectAtt()
            bare:InitHp(50)
            bare:OnEventAction(2, 'done')
            bare.EActionEndHint = bare.EActionEndHint .. '!'
            return bare.HP, bare.TeamID, bare.isEAState, bare.EActionEndHint, bare.mBuffCaches.Count
            """);

        // In the order of the script's return: 50 from `InitHp`, a team of -1 that the script
        // never set, the state and the hint "done" from `OnEventAction` with the script's "!"
        // behind it, and an empty buff cache.
        Assert.Equal([50.0, -1.0, true, "done!", 0.0], values);
    }

    [Fact]
    public void AScriptFillsAnArmyResultAgainAndReplacesItsMembers()
    {
        Begin();
        // The result is filled twice with the same player to show that the second call starts
        // afresh: one player is left in `ACampPlayers`, not two. Then a Lua table replaces
        // `WinCamp`. Lua counts its items from 1, but the member is read from 0, so the first item
        // of {0, 1} must be found at index 0.
        object?[] values = Scripts.Run("""
            local SLGPVP = Orvane.SLGPVP
            local player, result = SLGPVP.OrvSLGPlayer(), SLGPVP.OrvSLGPVPResult()
            player.Accounts = SLGPVP.OrvSLGPlayer().Accounts
            result:FillResult4Wave({player}, {player}, 1)
            result:FillResult4Wave({player}, {player}, 1)
            local won = result.WinCamp[0]
            result.WinCamp = {0, 1}
            return won, result.WinCamp[0], result.ACampPlayers.Count
            """);

        // The first 1 is the winner from `FillResult4Wave`, read before the script overwrites it.
        // The 0 comes from the script's own table, and the last 1 is the count of players.
        Assert.Equal([1.0, 0.0, 1.0], values);
    }

    [Fact]
    public void BytesThatArentTextKeepTheirDigest()
    {
        Begin();
        // The verbatim string leaves the backslash for Lua, which makes a single byte of 255 from
        // the escape. That byte never occurs in valid UTF-8, so decoding the argument as text on
        // its way to the hash would change the digest. The two leading zeros must be kept too.
        Assert.Equal(["00594fd4f42ba43fc1ca0427a0576295"], Scripts.Run(@"return Orvane.Utils.GetMd5Hash('\255')"));
    }

    [Fact]
    public void AScriptTellsABattleWhatAnotherHears()
    {
        Begin();
        // `heard` is declared before the handler, which needs it as an outer variable to leave the
        // message in. The handler is registered before the message is collected, and the
        // comparison comes after `Update`. It asks for the same object, not for an equal copy.
        object?[] heard = Scripts.Run("""
            local root, heard = Orvane.OrvRoot(nil, nil, 0, 0, 10, 10), nil
            root.Qor2OrvDis:AddDisposeHandle(8, function(kind, message) heard = message end)
            local message = Orvane.Battle.OrvBattleStatusMsg()
            root.Qor2Orv:Collect(message)
            root:Update(0.1)
            return heard == message, root.Orv2Qor.Steam.MsgPack.Length, Orvane.RawTable.ParseIntListWithRange("1-3,7").Count
            """);

        // The 4 is the length of the parsed list: "1-3,7" gives 1, 2, 3 and 7, with both ends of
        // the range included.
        Assert.Equal([true, 19.0, 4.0], heard);
    }

    /// <summary>What isn't for scripts can go through their hands.</summary>
    [Fact]
    public void OtherObjectsHaveNoMembersForScripts()
    {
        GUIMgr menus = Begin();
        menus.PostEffect = new SceneObject("camera").Add<QorPostEffect>();
        // Reading a member of such an object gives nil and raises no error. Two reads of the
        // property still compare as equal, so a script can keep the object, recognise it and pass
        // it on.
        Assert.Equal([null, true], Scripts.Run("local effect = GUIMgr.Instance.PostEffect return effect.Color_Brightness, effect == GUIMgr.Instance.PostEffect"));
    }

    [Fact]
    public void AGetterWithoutItsTableNamesIt()
    {
        Begin();
        // The function stays behind as a global, which lets the test fetch it by name and call it
        // with an object made in C#.
        Scripts.Run("function ask(tables) return tables:GetItemData(5) end");
        using ScriptFunction ask = Scripts.Get<ScriptFunction>("ask")!;
        // The table manager is new and nothing has been loaded into it, so the getter must fail.
        // The error has to reach the caller as a `ScriptException` that names the row type, which
        // tells a script's author which table is absent.
        Assert.Contains("OrvItemData", Assert.Throws<ScriptException>(() => ask.Call(new OrvTableMgr())).Message);
    }

    [Fact]
    public void ScriptsReachWhatRowsInheritFromTheirInterface()
    {
        Begin();
        Scripts.Run("function fill(row) row:FillAIForAIer(nil, nil) end");
        using ScriptFunction fill = Scripts.Get<ScriptFunction>("fill")!;
        // Nothing is asserted after the calls: a method that the script can't find raises an error
        // in `Call`, and that fails the test. Two row classes are tried because the method must be
        // reachable on each.
        fill.Call(new OrvGlobalData());
        fill.Call(new OrvUnitDefenseData());
    }
}
