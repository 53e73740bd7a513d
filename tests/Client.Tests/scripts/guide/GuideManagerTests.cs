/*
 * Runs guides of its own making through the guide manager in a started battle and checks what is
 * displayed, whether the battle is paused, what is recorded and which groups have ended. Wait and
 * Step build rows, Add hands them over in the given order, and Start begins a group with a
 * callback that notes its end in finished. Time then passes through frames, or through direct
 * calls of Guides.update where a test needs exact steps. The constructor must start the client
 * before it enters the battle.
 */
namespace Client.Tests;

/// <summary>Guides of the tests' own, in an ordinary battle.</summary>
public class GuideManagerTests : BattleTest
{
    private const int A = 50, B = 51, C = 52;

    private readonly List<int> finished = [];

    public GuideManagerTests()
    {
        StartClient();
        Enter();
        // The screen hears of the start a tick later.
        Frames();
    }

    private static GuideManager Guides => GuideManager.instance;

    private static SceneObject Eye => Camera.Main!.Owner;

    /// <summary>
    /// Joins the names of the active children, so a match with a single name also proves that no
    /// other display is active. Without the menu or an active child it is empty.
    /// </summary>
    private static string Shown =>
        string.Join(' ', Menus.FindMenu("Guide")?.Owner.Children.Where(static part => part.Active).Select(static part => part.Name) ?? []);

    private static string Record => GameSetting.instance.GetSavingData(GameSetting.ESavingType.eGuide);

    [Fact]
    public void InterleavedRowsRunInTheirGroupsOrderAndOnlyOnce()
    {
        Add(Wait(A, "look"), Wait(B, "point"), Wait(A, "drag"));
        Start(A);
        Assert.Equal(("look", true), (Shown, Root.GamePaused));
        FramesUntil(static () => Shown != "look");
        Assert.Equal(("drag", true), (Shown, Root.GamePaused));
        FramesUntil(static () => Shown == "");
        Assert.False(Root.GamePaused);

        // A second start of a group that ran through shows nothing and doesn't call back, so
        // finished keeps its single entry.
        Start(A);
        Assert.Equal("", Shown);
        Assert.Equal([A], finished);
    }

    [Theory]
    [InlineData(1, false, "1,50,50,")]
    [InlineData(0, false, "1,")]
    [InlineData(1, true, "1,")]
    public void OnlySavedGroupsThatRanThroughAreRecorded(int isSaved, bool isInterrupted, string expected)
    {
        GuideInfoData first = Wait(A, "look");
        first._guide_issave = isSaved;
        Add(first, Wait(B, "point", seconds: "60"));
        Start(A);
        if (isInterrupted)
            Start(B);
        Frames(30);
        Guides.SaveGuideProcess();
        Guides.SaveGuideProcess();

        Assert.Equal((isInterrupted ? "point" : "", expected), (Shown, Record));
        // Group A calls back even when B cuts it short, so only the record tells the two endings
        // apart.
        Assert.Equal([A], finished);
    }

    [Fact]
    public void TheRecordIsReadByWholeIds()
    {
        // "17,70," contains the digit 7 but not the id 7, while "x,,7" shows that a foreign entry,
        // an empty one and a missing last comma do no harm.
        foreach ((string record, bool expected) in new[] { ("", false), ("17,70,", false), ("3,7,", true), ("x,,7", true) })
        {
            GameSetting.instance.SetSavingData(GameSetting.ESavingType.eGuide, record, saveDisk: false);
            Assert.Equal(expected, Guides.GuideProcess(7));
        }
    }

    [Theory]
    [InlineData(A)]
    [InlineData(B)]
    [InlineData(99)]
    public void ARefusedStartLeavesTheRunningGroupToResumeTheBattle(int refused)
    {
        // Step uses the group as the chapter too, so this script makes B count as explored. The
        // three are refused for different reasons: A is already running, B is explored and 99 has
        // no rows.
        ScriptHost.Scripts.Run($"function ChapterListData.HasLevelExplored(chapter) return chapter == {B} end");
        Add(Wait(A, "look"), Wait(B, "point"));
        Start(A);
        Frames(10);
        Start(refused);
        Assert.Equal(("look", true), (Shown, Root.GamePaused));

        // 20 frames in all pass the 0.5 seconds of "look". A restarted group would have only 10
        // behind it and still be shown.
        Frames(10);
        Assert.Equal(("", false), (Shown, Root.GamePaused));
        Assert.Equal([A], finished);
    }

    [Theory]
    [InlineData(B, "point", new[] { B })]
    [InlineData(C, "drag", new[] { B, C })]
    public void TheGroupAskedForRunsThroughWhateverTheEndOfAnotherStarts(int asked, string shown, int[] ended)
    {
        Add(Wait(A, "look"), Wait(B, "point"), Wait(C, "drag"));
        // The callback of A starts B instead of noting A. Asking for C ends A, which starts B,
        // which gives way to C: finished holds B, C. Asking for B leaves just one B.
        Guides.StartGuide(A, null, () => Start(B));
        Start(asked);
        Assert.Equal((shown, true), (Shown, Root.GamePaused));

        Frames(20);
        Assert.Equal(("", false), (Shown, Root.GamePaused));
        Assert.Equal(ended, finished);
    }

    [Fact]
    public void TheEndOfAllGuidesEndsThoseToo()
    {
        Add(Wait(A, "look"), Wait(B, "point"));
        Guides.StartGuide(A, null, () => Start(B));
        // Ending A starts B through the callback, so Finish has to end B as well before it
        // returns.
        Guides.Finish();
        Assert.Equal(("", false), (Shown, Root.GamePaused));
        Assert.Equal([B], finished);
    }

    [Fact]
    public void AMissingArmyEndsTheGroupWithNoTrace()
    {
        // The middle row wants army 777, which the battle lacks. The group ends there, so "drag"
        // isn't left on the screen and the "skills" card stays active.
        GuideInfoData row = Wait(A, "slot{0}");
        (row._guide_start, row._guide_startparam1, row._guide_update, row._guide_updateobj) = (2, "777", 4, "skills");
        Add(Wait(A, "look"), row, Wait(A, "drag"));
        Start(A);
        Frames(60);
        Guides.SaveGuideProcess();

        Assert.Equal(("", false, true, "1,"), (Shown, Root.GamePaused, Card("skills").Active, Record));
        Assert.Equal([A], finished);
    }

    [Fact]
    public void AnArmysSlotChoosesDisplayAndCard()
    {
        // Army 1301 sits in slot 3, so "slot{0}" becomes "slot3" and "army{0}" becomes "army3",
        // the card whose playing ends the step.
        GuideInfoData row = Step(A, "slot{0}", over: 5, "army{0}");
        (row._guide_start, row._guide_startparam1) = (2, "1301");
        Add(row);
        Start(A);
        Frames(2);
        Assert.Equal("slot3", Shown);

        Play("army3", new(11, 0, 20));
        Assert.Equal(("", 1), (Shown, Units.Count(static unit => (unit.Data as OrvUnitData)?.id == 1301)));
    }

    [Fact]
    public void ClicksAreIgnoredInTheFadeThenCompleteTheTextThenEndTheStep()
    {
        GuideInfoData row = Step(A, "talk", over: 1, "");
        row._guide_fadeinout = "1,0";
        Add(row);
        Start(A);
        Typewriter text = Menus.FindMenu("Guide")!.Owner.FindChild("talk/bg/text_guide")!.Get<Typewriter>()!;
        // At one character a second the text can't complete itself within these few frames, so it
        // is the second click that does it.
        text.CharactersPerSecond = 1;

        Click(200, 400);
        Assert.True(text.IsWriting);
        Frames(20);
        Click(200, 400);
        Assert.Equal(("talk", false), (Shown, text.IsWriting));
        Click(200, 400);
        Assert.Equal("", Shown);
    }

    /// <summary>Each of these reaches its goal at once: the camera stands at the point.</summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, 1)]
    [InlineData(4, 1)]
    [InlineData(4, 2)]
    public void StepsThatEndThemselvesDoSoAfterTheirFade(int over, int pause)
    {
        // The round-trip format keeps the point equal to the camera's position, and the invariant
        // culture keeps a decimal comma from being taken for the separator.
        GuideInfoData row = Step(A, "talk", over, over == 4 ? "0" : FormattableString.Invariant($"{Eye.Position.X:R},{Eye.Position.Z:R}"));
        (row._guide_fadeinout, row._guide_ispause) = ("0,1", pause);
        Add(row);
        Start(A);
        // The closing fade of one second still runs after 28 frames and is over after 34.
        Frames(28);
        Assert.Equal(("talk", pause == 1), (Shown, Root.GamePaused));
        Frames(6);
        Assert.Equal(("", false), (Shown, Root.GamePaused));
    }

    [Fact]
    public void ADragEndsBeyondItsPointAndNotOnIt()
    {
        Add(Step(A, "drag", over: 2, FormattableString.Invariant($"30,{Eye.Position.Z:R}")));
        // With these script functions out of the way, the camera stays where the loop below puts
        // it.
        ScriptHost.Scripts.Run("function InGameUI.MoveCamera() end InGameUI.Update = nil");
        Start(A);
        foreach ((float x, string expected) in new[] { (29f, "drag"), (30, "drag"), (30.5f, "") })
        {
            Eye.Position = Eye.Position with { X = x };
            Guides.update(0.03f);
            Assert.Equal(expected, Shown);
        }
        Assert.Equal(30, Eye.Position.X);
    }

    [Fact]
    public void ACameraThatDoesNotComeIsPutOverAScriptsTargetAfterThreeSeconds()
    {
        Add(Step(A, "look", over: 3, "0"));
        ScriptHost.Scripts.Run($"GuideManager.instance:StartGuide({A}, {{ x = 40, y = 0, z = 20 }}, nil)");
        // 2.9 seconds stay below the limit of three, and 0.2 more make 3.1. The camera then lands
        // on the script's x = 40, not on the row's "0".
        Guides.update(2.9f);
        Assert.Equal("look", Shown);
        Guides.update(0.2f);
        Assert.Equal(("", 40), (Shown, Eye.Position.X));
    }

    [Theory]
    [InlineData(9, "")]
    [InlineData(4, "soon")]
    [InlineData(2, "25")]
    [InlineData(3, "0")]
    public void AWrongRowIsNamedBeforeAnythingIsPaused(int over, string parameter)
    {
        // The first row is good, so the whole group must be checked before "look" is shown. 9 is
        // no known end, "soon" no number, "25" half a point, and "0" is no point when no script
        // gives a target.
        Add(Wait(A, "look"), Step(A, "drag", over, parameter));
        Assert.Contains($"guide {A}", Assert.Throws<InvalidDataException>(() => Start(A)).Message, StringComparison.Ordinal);
        Frames(2);
        Assert.Equal(("", false), (Shown, Root.GamePaused));
    }

    [Fact]
    public void GameOverEndsTheRunningGroupAndClosesItsMenu()
    {
        // The row doesn't pause, so the battle can run on to its end, and its 60 seconds keep it
        // from ending by itself first.
        GuideInfoData row = Wait(A, "look", seconds: "60");
        (row._guide_ispause, row._guide_update, row._guide_updateobj) = (0, 8, "Unlock,1201");
        Add(row);
        Start(A);
        Assert.True(IsOpen("Unlock"));

        Kill("BaseEnemy");
        FramesUntil(static () => IsOpen("BattleResult"));
        Assert.Equal(("", false, "1,"), (Shown, IsOpen("Unlock"), Record));
    }

    internal static GuideInfoData Wait(int group, string display, string seconds = "0.5") => Step(group, display, over: 4, seconds);

    private static GuideInfoData Step(int group, string display, int over, string parameter) => new()
    {
        _guide_type = group,
        _guide_chapter = group,
        _guide_prefab = "Guide",
        _guide_display = display,
        _guide_text = "Guide_Drag",
        _guide_start = 1,
        _guide_restype = over,
        _guide_resparam = parameter,
        _guide_ispause = 1,
        _guide_issave = 1,
        _guide_fadeinout = "0,0",
    };

    private static void Add(params GuideInfoData[] rows) => Array.ForEach(rows, Guides.AddGuide);

    private void Start(int group) => Guides.StartGuide(group, null, () => finished.Add(group));
}
