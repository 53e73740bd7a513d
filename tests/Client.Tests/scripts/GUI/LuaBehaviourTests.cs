/*
 * Checks how a scene object drives the Lua table of its name, from lookup and lifecycle calls to
 * reloading and a missing table. A test that needs the table defines Shop with Script before
 * Begin, and makes the object after it. The Lua functions report through tell, and Told hands the
 * reports over in order.
 */
namespace Client.Tests;

public class LuaBehaviourTests : MenuTest
{
    /// <summary>
    /// The tag is set before the component is added, so that Awake can already read it.
    /// </summary>
    private static LuaBehaviour Make(string name) => new SceneObject(name) { Tag = "shop" }.Add<LuaBehaviour>();

    [Fact]
    public void AnObjectFindsTheModuleOfItsName()
    {
        Script("""Shop = { Awake = function() tell(Shop.gameObject.Name, Shop.tag, Shop.transform == Shop.gameObject, Shop.this ~= nil) end }""");
        Begin();
        LuaBehaviour shop = Make("Shop(Clone)");
        Assert.Equal(["Shop shop true true"], Told());
        shop.Owner.DestroyNow();
        Assert.Equal([null, null, null, null], Scripts.Run("return Shop.this, Shop.gameObject, Shop.tag, Shop.transform"));
    }

    [Fact]
    public void TheModuleFollowsItsObject()
    {
        Script("""
            Shop = {}
            for _, name in ipairs { "Awake", "OnEnable", "Start", "Update", "LateUpdate", "OnDisable", "OnDestroy" } do
              Shop[name] = function() tell(name) end
            end
            """);
        Begin();
        LuaBehaviour shop = Make("Shop");
        Frames(2);
        shop.Owner.Active = false;
        Frames();
        shop.Owner.Active = true;
        shop.Owner.Destroy();
        Frames(2);
        // The frame spent inactive adds nothing, and enabling the object again brings OnEnable
        // without a second Awake or Start.
        Assert.Equal(
            ["Awake", "OnEnable", "Start", "Update", "LateUpdate", "Update", "LateUpdate", "OnDisable", "OnEnable", "OnDisable", "OnDestroy"],
            Told());
    }

    [Fact]
    public void ModulesAreCalledByName()
    {
        Script("""Shop = { Sell = function(what, count) return what, count and count * 2 end, Break = function() error("no money") end }""");
        Begin();
        LuaBehaviour shop = Make("Shop");
        Assert.Equal(["tank", 10.0], shop.CallFunc("Sell", "tank", 5));
        // Without a count the Lua expression yields nil, which keeps its place in the results as
        // null.
        Assert.Equal(["tank", null], shop.CallFunc("Sell", "tank"));
        Assert.Equal([], shop.CallFunc("Sell")!.OfType<string>());
        Assert.Null(shop.CallFunc("Buy"));
        Assert.Contains("no money", Assert.Throws<ScriptException>(() => shop.CallFunc("Break")).Message);
    }

    [Fact]
    public void AReloadedModuleStartsAgain()
    {
        Script("""Shop = { Update = function() tell("old") end }""");
        GUIMgr menus = Begin();
        int opened = 0;
        menus.onMenuOpen += _ => opened++;
        LuaBehaviour shop = Make("Shop");
        Frames();
        Scripts.Run("""Shop = { Start = function() tell("start") end, Update = function() tell("new") end }""");
        Frames();
        shop.Reload();
        Frames();
        // The second "old" comes after the global was replaced: the component keeps the functions
        // it found until Reload looks them up again.
        Assert.Equal(["old", "old", "start", "new"], Told());
        Assert.Equal(2, opened);
        Assert.Same(shop, shop.GetModuleTable()!["this"]);
    }

    [Fact]
    public void AnObjectWithoutAModuleDoesNothing()
    {
        Begin();
        LuaBehaviour shop = Make("Shop");
        Frames(2);
        Assert.Null(shop.CallFunc("Sell", 1, 2));
        shop.Owner.DestroyNow();
        // One report covers two frames, a call and the destruction.
        Assert.Equal(["The scripts have no Shop."], TakeProblems());
    }
}
