namespace Client.Tests;

/// <summary>What a player does at home: nothing of it may leave a line in the log that tells of something wrong.</summary>
public class PlayerTests : WholeClientTest
{
    public PlayerTests() => StartClient();

    private static string TextOf(string menu, string path) => Menus.FindMenu(menu)!.Owner.FindChild(path)!.Get<Label>()!.Text;

    [Fact]
    public void EveryScreenOpensAndCloses()
    {
        foreach (string name in Menus.menuList.Keys)
        {
            Assert.NotNull(Menus.CreateMenu(name, top: false));
            Frames(15);
            Menus.CloseMenu(name);
            Frames(15);
            Assert.Null(Menus.FindMenu(name));
        }
    }

    [Fact]
    public void EveryButtonOfTheCityAnswersAndTheBackKeyLeadsHome()
    {
        SceneObject[] buttons = [.. Menus.FindMenu("MainCityUI")!.Owner.GetAll<Button>().Select(static button => button.Owner)];
        Assert.True(buttons.Length >= 4);
        foreach (SceneObject button in buttons)
        {
            Menus.CloseMenu("Global");
            Click(button);
            bool isTold = Menus.FindMenu("Global")?.Owner.FindChild("notes")!.ChildCount > 0;
            bool isOpen = Menus.GetTopMenuOnRoot()!.Name != "MainCityUI";
            Assert.True(isTold || isOpen, button.Name);
            if (isOpen)
                Tap(Key.Escape);
            Assert.Equal("MainCityUI", Menus.GetTopMenuOnRoot()!.Name);
        }
    }

    [Fact]
    public void OptionsSurviveARestart()
    {
        Click("MainCityUI", "options");
        Click("Options", "window/page general/music/switch");
        Assert.Empty(Device.Sounds);
        Click("Options", "window/languages");
        Click("Options", "window/page language/GM");
        Assert.Equal("Optionen", TextOf("Options", "window/title/text"));

        RestartClient();
        Assert.Empty(Device.Sounds);
        Assert.Equal("Optionen", TextOf("MainCityUI", "options/text"));
        Click("MainCityUI", "options");
        Click("Options", "window/page general/music/switch");
        Assert.Single(Device.Sounds);
    }

    [Fact]
    public void AHandMovesTheCityAndATapNamesABuilding()
    {
        Camera eye = Camera.Main!;
        FramesUntil(() => IsStill(eye));
        Vector3 place = eye.Owner.Position;
        Device.Input.Pointer = new(640, 300);
        Device.Input.Press(Key.LeftButton);
        Frames();
        Device.Input.Pointer = new(840, 300);
        Frames(2);
        Device.Input.Release(Key.LeftButton);
        FramesUntil(() => IsStill(eye));
        Assert.True(eye.Owner.Position.X < place.X - 5);

        Device.Input.Wheel = 0.3f;
        FramesUntil(() => IsStill(eye));
        Assert.True(eye.Owner.Position.Y < place.Y - 5);

        SceneObject building = Game.Stage.FindComponents<BoxCollider>().First(static box => box.Owner.Name == "headquarters").Owner;
        Vector3 seen = eye.ToScreen(building.Position + Vector3.Up);
        Click(seen.X, seen.Y);
        Assert.Equal("Headquarters", TextOf("MainCityUI", "sign/title"));
    }

    [Fact]
    public void TheBackKeyAsksBeforeTheGameEnds()
    {
        Tap(Key.Escape);
        Click("MessageBox", "window/cancel");
        Assert.Null(Menus.FindMenu("MessageBox"));
        Assert.False(Game.IsOver);
        Tap(Key.Escape);
        Click("MessageBox", "window/ok");
        Assert.True(Game.IsOver);
    }

    [Fact]
    public void AnErrorThatNobodyCaughtLeadsBackToTheStart()
    {
        Main first = Main.Instance;
        Log.Exception(new InvalidOperationException("broken"));
        Frames(15);
        Click("MessageBox", "window/ok");
        FramesUntil(() => City is not null && Main.Instance != first);
        Assert.True(Main.Instance.IsInMainState());
        Assert.Single(TakeProblems());
    }

    private static bool IsStill(Camera eye)
    {
        Vector3 before = eye.Owner.Position;
        Frames();
        return (eye.Owner.Position - before).Length < 0.01f;
    }
}
