using Orvane.Battle;
using Orvane.Player;
using Orvane.Unit;

namespace Client.Tests;

/// <summary>The whole client, and a player who finds the way into a battle and fights it with the mouse.</summary>
public abstract class BattleTest : WholeClientTest
{
    protected const string BattleMenu = GameStateBattle.Menu;

    private static readonly string[] cards = ["army1", "army2", "army3", "army4"];

    private int nextCard;
    private (Color, bool, float) airAtHome;
    private string[] objectsAtHome = [];

    /// <summary>Enemies then always drop the same, so a fight takes the same course each time.</summary>
    protected BattleTest(bool isTaught = true) : base(isTaught) => RandomUtil.instance.random = false;

    protected static SceneManager Host => SceneManager.instance;

    protected static OrvRoot Root => Host.gOrvRoots!;

    protected static OrvPlayerInfo Supplies => Root.Battle.GetOrvPlayer()!.playerInfo;

    protected static IEnumerable<OrvUnit> Units => Enumerable.Range(0, Root.UnitMgr.UnitCount).Select(i => Root.UnitMgr.GetUnit(i)!);

    private static (Color, bool, float) Air => (RenderSettings.AmbientLight, RenderSettings.Fog, RenderSettings.FogStart);

    /// <summary>The player's way along x: 1, or -1 as a duel's team 2.</summary>
    private static float Ahead => Root.UnitMgr.GetAttackDirection(0).X;

    public override void Dispose()
    {
        RandomUtil.instance.random = true;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static bool IsOpen(string menu) => Menus.FindMenu(menu) != null;

    protected static string TextOf(string menu, string path) => Menus.FindMenu(menu)!.Owner.FindChild(path)!.Get<Label>()!.Text;

    protected static SceneObject Card(string name) => Menus.FindMenu(BattleMenu)!.Owner.FindChild("controls/tray/" + name)!;

    protected static void FramesUntilFighting() => FramesUntil(static () => Host.gOrvRoots?.Battle.Status == OrvBattleStatus.InProgress);

    protected static void Kill(string tag) => Root.UnitMgr.DestroyEntity(Units.First(unit => unit.Tag == tag));

    /// <summary>Presses a button of the campaign list, and returns before the battle has loaded.</summary>
    /// <param name="entry">"valley/fight", "camp/fight", or a special kind: "random", "guild", "monster".</param>
    protected void Choose(string entry)
    {
        // Test frames run far faster than real ones, and threads would seem slow.
        Host.Astar.threadCount = ThreadCount.None;
        if (entry == "camp/fight")
            UnlockCampaign();
        Click("MainCityUI", "campaign");
        Press(CenterOf(Menus.FindMenu("Campaign")!.Owner.FindChild("window/" + entry)!));
        Release();
    }

    protected void Enter(string entry = "valley/fight")
    {
        Choose(entry);
        FramesUntilFighting();
    }

    /// <summary>Drags a card onto a point of the ground.</summary>
    protected void Play(string card, Vector3 point)
    {
        Press(CenterOf(Card(card)));
        Device.Input.Pointer = OnScreen(point);
        Step(2);
        Release();
    }

    /// <summary>Deploys the armies in turn and casts at the nearest enemy, until the time is up or the battle's end has begun.</summary>
    protected void Fight(float seconds)
    {
        // Not in frames: on a busy machine many pass in which the client only waits for the server.
        for (float end = Clock.RealSeconds + seconds; Clock.RealSeconds < end && Root.Battle.Status != OrvBattleStatus.None;)
        {
            if (IsPlayable(cards[nextCard % cards.Length]))
                Play(cards[nextCard++ % cards.Length], Root.UnitMgr.GetCurrentFirePoint(0) + new Vector3(-4 * Ahead, 0, nextCard % 3 * 2 - 2));
            if (IsPlayable("skills") && NearestEnemy() is { } enemy)
                Play("skills", enemy);
            Step(10);
        }
    }

    /// <summary>Runs after each frame that the player's hands take.</summary>
    protected virtual void AfterFrame()
    {
    }

    protected void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            Frames();
            AfterFrame();
        }
    }

    protected static Vector2 OnScreen(Vector3 point)
    {
        Vector3 seen = Camera.Main!.ToScreen(point);
        return new(seen.X, seen.Y);
    }

    protected void Press(Vector2 point)
    {
        Device.Input.Pointer = point;
        Step(1);
        Device.Input.Press(Key.LeftButton);
        Step(1);
    }

    protected void Release()
    {
        Device.Input.Release(Key.LeftButton);
        Step(1);
    }

    protected void StartAtHome()
    {
        StartClient();
        objectsAtHome = TopObjects();
        airAtHome = Air;
    }

    protected void Leave()
    {
        Main.Instance.ChangeGameState(GameStateMain.Instance, "", null);
        AssertAtHome();
    }

    /// <summary>No object, light, sound or time scale of the battle is left.</summary>
    protected void AssertAtHome()
    {
        FramesUntilAnswered();
        Frames(60);
        Assert.True(Main.Instance.IsInMainState());
        Assert.Equal(objectsAtHome, TopObjects());
        Assert.Equal(airAtHome, Air);
        Assert.Equal(["Global", "MainCityUI"], Menus.menuList.Keys.Where(IsOpen).Order());
        Assert.Equal(["city"], Device.Sounds.Values.Where(static sound => sound.Loops).Select(static sound => sound.Sound.Name));
        Assert.Equal(1, Clock.TimeScale);
        Assert.Null(Host.gOrvRoots);
        Assert.Null(Qorlith.QorSLGPVPMgr.instance.gOrvRoots);
    }

    private static string[] TopObjects() => [.. Game.SceneGraph.Roots.Select(static top => top.Name).Order(StringComparer.Ordinal)];

    protected static Vector2 CenterOf(SceneObject widget)
    {
        Vector3 point = CameraOf(widget)!.ToScreen(widget.Position);
        return new(point.X, point.Y);
    }

    /// <summary>As a player sees it: the card is bright.</summary>
    private static bool IsPlayable(string card) => Card(card).FindChild("face")!.Get<Sprite>()!.Color.R == 1;

    private static Vector3? NearestEnemy() => Units
        .Where(static unit => unit.uTeamId == OrvUnitMgr.EnemyTeam && Camera.Main!.ToViewport(unit.CurPosV3).X is > 0.1f and < 0.9f)
        .MinBy(static unit => unit.CurPosV3.X * Ahead)?.CurPosV3;
}
