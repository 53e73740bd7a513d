using Orvane.Unit;

namespace Client.Tests;

public class LuaBinderTests : MenuTest
{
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
    public void ScriptsFindTheirClasses(string asked, object? answer)
    {
        Begin();
        new SceneObject("sound").Add<AudioManager>();
        Assert.Equal(answer, Scripts.Run($"return {asked}")[0]);
    }

    /// <summary>What isn't for scripts can go through their hands.</summary>
    [Fact]
    public void OtherObjectsHaveNoMembersForScripts()
    {
        GUIMgr menus = Begin();
        menus.PostEffect = new SceneObject("camera").Add<QorPostEffect>();
        Assert.Equal([null, true], Scripts.Run("local effect = GUIMgr.Instance.PostEffect return effect.Color_Brightness, effect == GUIMgr.Instance.PostEffect"));
    }

    [Fact]
    public void AGetterWithoutItsTableNamesIt()
    {
        Begin();
        Scripts.Run("function ask(tables) return tables:GetItemData(5) end");
        using ScriptFunction ask = Scripts.Get<ScriptFunction>("ask")!;
        Assert.Contains("OrvItemData", Assert.Throws<ScriptException>(() => ask.Call(new OrvTableMgr())).Message);
    }

    [Fact]
    public void ScriptsReachWhatRowsInheritFromTheirInterface()
    {
        Begin();
        Scripts.Run("function fill(row) row:FillAIForAIer(nil, nil) end");
        using ScriptFunction fill = Scripts.Get<ScriptFunction>("fill")!;
        fill.Call(new OrvGlobalData());
        fill.Call(new OrvUnitDefenseData());
    }
}
