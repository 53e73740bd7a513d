namespace Client.Tests;

/// <summary>A player who knows the way to every place, and from anywhere back to the city, by clicks and Escape alone.</summary>
public abstract class WayfindingTest() : RepeatableTest
{
    private const int TeachingBattle = 1000;

    /// <summary>Two minutes of the game's time, in looks at the screen.</summary>
    private const int MostLooks = 360, FramesALook = 10;

    /// <summary>Null between two places.</summary>
    protected static Place? Here => Main.Instance?.CurrentGameState switch
    {
        GameStateLogin => Place.Login,
        GameStateTutorial => Place.Teaching,
        GameStateBattle when IsOpen(GameStateBattle.Menu) => GameStateBattle.Instance switch
        {
            { IsPvpBattle: true } => Place.Duel,
            { BattleId: TeachingBattle } => Place.Teaching,
            _ => Place.Campaign,
        },
        GameStateSLGBattle when IsOpen(GameStateSLGBattle.Menu) => Place.ArmyBattle,
        GameStateMain when !IsOpen("WorldMap") => Place.City,
        GameStateMain => Run("return Global.GetMobaMode()") switch
        {
            1.0 => Place.Arena,
            2.0 => Place.GuildArena,
            _ => Place.WorldMap,
        },
        _ => null,
    };

    protected static string OpenMenus => GUIMgr.Instance == null ? "" : string.Join(", ", Menus.menuList.Keys.Where(IsOpen));

    private static bool IsAtHome =>
        Here == Place.City && Network.state == NetworkManager.EState.eState_Normal && !Network.HasOpenRequests &&
        City is { ActiveInScene: true } && Menus.menuList.Keys.Where(IsOpen).All(static menu => menu is "MainCityUI" or "Global");

    /// <summary>Tells what the player does next.</summary>
    protected abstract void Note(string action);

    /// <summary>From the city. Returns after the last click, while the place may still be loading.</summary>
    /// <param name="variant">Any number; it chooses among the campaign's battles.</param>
    protected void SetOutFor(Place place, int variant)
    {
        bool isCampOpen = place == Place.Campaign && Run("return ChapterListData.CountStars(1001) > 0") is true;
        string[] battles = ["valley/fight", isCampOpen ? "camp/fight" : "valley/fight", "random", "guild", "monster"];
        string[] clicks = place switch
        {
            Place.Login => ["MainCityUI/options", "Options/window/page general/account/signout"],
            Place.Teaching => ["login/choice/start", "Velmarch/start"],
            Place.Campaign => ["MainCityUI/campaign", "Campaign/window/" + battles[variant % battles.Length]],
            Place.WorldMap => ["MainCityUI/world"],
            Place.Arena => ["MainCityUI/world", "WorldMap/arena"],
            Place.GuildArena => ["MainCityUI/world", "WorldMap/guildarena"],
            Place.ArmyBattle => ["MainCityUI/army"],
            Place.Duel => ["MainCityUI/duel"],
            _ => [],
        };
        if (place == Place.Teaching)
            Relaunch(asNewPlayer: true);
        foreach (string path in clicks)
            LookUntil(() => TryClick(path), $"{path} can't be clicked");
    }

    protected void AwaitArrival(Place place) => LookUntil(() => Here == place, $"The way doesn't lead to {place}");

    /// <summary>Fails unless the city is reached with nothing over it and a working connection.</summary>
    protected void GoHome() => LookUntil(
        () =>
        {
            if (IsAtHome)
                return true;
            StepBack();
            return false;
        },
        "The player is stuck");

    /// <summary>Closes the window and starts the program again.</summary>
    protected void Relaunch(bool asNewPlayer = false)
    {
        ScriptState? scripts = Main.Instance == null ? null : ScriptHost.Scripts;
        Game.Stop();
        // The client leaves this to the end of its process. Open scripts would keep all of the run alive.
        scripts?.Dispose();
        if (asNewPlayer)
            DeleteSavesAndKeys();
        Device.Input.Clear();
        Game.Start(Device, Game.Folders);
        Launch();
        Step();
    }

    /// <summary>Moves the pointer onto an object; false when that is covered or outside the window.</summary>
    protected bool PointAt(SceneObject target)
    {
        if (CameraOf(target) is not { } camera)
            return false;
        Vector3 point = camera.ToScreen(target.ToWorldPoint(target.Get<BoxCollider>()!.Center));
        if (!(point.X >= 0 && point.X < Device.Width && point.Y >= 0 && point.Y < Device.Height))
            return false;
        Device.Input.Pointer = new(point.X, point.Y);
        Step();
        return target != null && UiEvents.UnderPointer == target;
    }

    protected void Stroke(Key key)
    {
        Device.Input.Press(key);
        Step();
        Device.Input.Release(key);
        Step();
    }

    private static bool IsOpen(string menu) => GUIMgr.Instance?.FindMenu(menu) is { Owner.ActiveInScene: true };

    private static void DeleteSavesAndKeys()
    {
        foreach (string folder in new[] { Game.Folders.Data, Game.Folders.Keys }.Where(Directory.Exists))
            Directory.Delete(folder, recursive: true);
    }

    private void LookUntil(Func<bool> isSo, string failure)
    {
        for (int looks = 0; !isSo(); looks++)
        {
            Assert.True(looks < MostLooks && !Game.HasQuit, $"{failure}.");
            Step(FramesALook);
        }
    }

    /// <summary>A button where Escape would only lead to and fro.</summary>
    private void StepBack()
    {
        bool isInBattle = Main.Instance?.CurrentGameState is GameStateBattle or GameStateSLGBattle;
        bool hasClicked = IsOpen("MessageBox")
            ? isInBattle && BoxText != TextOf("Exit_Question") && TryClick("MessageBox/window/ok")
            : TryClick("login/choice/start") || TryClick("Velmarch/start") || TryClick("BattlePause/window/giveup");
        if (hasClicked)
            return;
        Note("Escape");
        Stroke(Key.Escape);
    }

    /// <param name="path">A menu's name, then the way to one of its widgets.</param>
    private bool TryClick(string path)
    {
        string[] parts = path.Split('/', 2);
        if (GUIMgr.Instance?.FindMenu(parts[0])?.Owner.FindChild(parts[1]) is not { ActiveInScene: true } target || !PointAt(target))
            return false;
        Note($"click {path}");
        Stroke(Key.LeftButton);
        return true;
    }
}
