/*
 * Holds the moves of a new player in the first battle, for tests to use whole or in pieces.
 * PlayAsANewPlayer runs the full way: BeginBattle, the first guide, the second guide, the fight
 * and the road home. Each piece waits for a named guide display, acts with the mouse and leaves
 * the game where the next piece expects it. Look is called at the moments worth seeing and does
 * nothing unless overridden.
 */
using Orvane.Battle;
using Orvane.Unit;

namespace Client.Tests;

/// <summary>The whole client, and a new player who does with the mouse what the guides ask.</summary>
public abstract class TeachingTest() : BattleTest(isTaught: false)
{
    protected static GuideManager Guides => GuideManager.instance;

    /// <summary>The step that the player sees; never two.</summary>
    protected static SceneObject? Display => Menus.FindMenu("Guide")?.Owner.Children.SingleOrDefault(static child => child.ActiveInScene);

    private static float CameraX => Camera.Main!.Owner.Position.X;

    /// <summary>
    /// Counts the player's units by the id of their data row; units with another kind of data are
    /// left out.
    /// </summary>
    protected static int CountOwn(int row) =>
        Units.Count(unit => unit.uTeamId == OrvUnitMgr.PlayerTeam && (unit.Data as OrvUnitData)?.id == row);

    protected static void AwaitDisplay(string name) => FramesUntil(() => Display?.Name == name);

    /// <summary>The player has something new before the eyes.</summary>
    protected virtual void Look(string what)
    {
    }

    protected void PlayAsANewPlayer()
    {
        BeginBattle();
        FinishFirstGuide();
        Step(15);
        Look("title");
        FramesUntilFighting();
        // The card played at the end of the first guide has become five soldiers, and the fire
        // line shows once the fighting starts.
        Assert.Equal((5, true), (CountOwn(1001), Host.GetFireline()!.Active));
        FinishSecondGuide();
        FightWith("army1", "army2");
        FramesUntil(static () => IsOpen("BattleResult"));
        FramesUntilAnswered();
        Step(45);
        Look("result");
        Click("BattleResult", "window/home");
        FramesUntil(static () => Main.Instance.IsInMainState());
        FramesUntilAnswered();
    }

    /// <summary>From the client's start to the first step.</summary>
    protected void BeginBattle()
    {
        BeginClient();
        AwaitStartButton();
        Step(15);
        Look("login");
        Click("login", "choice/start");
        FramesUntil(static () => IsOpen("Velmarch"));
        // A new player meets this menu before any city exists.
        Assert.Null(City);
        Step(90);
        Look("story");
        // Keeps path finding off worker threads, whose timing could make battles differ. It is set
        // before the click that starts the battle.
        Host.Astar.threadCount = ThreadCount.None;
        Click("Velmarch", "start");
        AwaitDisplay("talk");
    }

    protected void FinishTalk()
    {
        Step(90);
        Look("talk");
        Click(200, 400);
        AwaitDisplay("drag");
    }

    protected void DragAhead()
    {
        Step(25);
        Look("drag");
        Press(new(900, 300));
        // At most 16 moves of 40 pixels take the pointer from 900 to 260, still on the screen. The
        // loop ends early once the guide has seen enough; if it never does, the check after the
        // release fails.
        for (int i = 0; i < 16 && Display?.Name == "drag"; i++)
        {
            Device.Input.Pointer -= new Vector2(40, 7);
            Step(1);
        }
        Release();
        Assert.Equal("look", Display?.Name);
    }

    protected void FinishFirstGuide()
    {
        FinishTalk();
        DragAhead();
        Step(42);
        Look("outpost");
        AwaitDisplay("point");
        Step(20);
        Look("point");
        // The arrow belongs to the interface's camera and its target to the battle's, so the two
        // are compared in screen pixels, with two to spare.
        Vector3 arrow = UiCamera.Main!.ToScreen(Display!.Position);
        Assert.InRange(Vector2.Distance(new(arrow.X, arrow.Y), OnScreen(new(44, 4, 30))), 0, 2);

        // The second display of this name: the first came right after the drag.
        AwaitDisplay("look");
        Assert.False(Card("skills").Active);
        Step(45);
        Look("home");
        AwaitDisplay("deploy");
        Step(30);
        Look("deploy");
        // The camera is back at the own side, and the skill card, hidden until now, has appeared.
        // The game waits for the card to be played.
        Assert.Equal((10, true, true), (MathF.Round(CameraX), Card("skills").Active, Root.GamePaused));
        Play("army1", new(11, 0, 30));
        Assert.Null(Display);
    }

    /// <summary>Plays these cards whenever they are ready, until the battle is over.</summary>
    protected void FightWith(params string[] cards)
    {
        // Takes the cards in turn, one try every 60 frames: with two cards, turn 3 plays the
        // second. At least one card is needed, as the remainder by zero throws. A battle that is
        // already over plays none.
        for (int turn = 0; Root.Battle.Status != OrvBattleStatus.None; turn++)
        {
            Play(cards[turn % cards.Length], BehindTheLine());
            Step(60);
        }
    }

    /// <summary>
    /// Four units behind the fire line or the camera's middle, whichever is further back, so the
    /// spot is on the own side: a line at 20 and a camera at 10 give 6.
    /// </summary>
    private static Vector3 BehindTheLine() => new(Math.Min(Root.UnitMgr.GetCurrentFirePoint(0).X, CameraX) - 4, 0, 30);

    private void FinishSecondGuide()
    {
        Step(60);
        Look("hint");
        FramesUntil(static () => Root.Battle.ElapsedTime > 9);
        Look("skill");
        Play("skills", new(CameraX + 5, 0, 30));
        // Appears only after the skill has been used, and pauses the game until the second army is
        // played.
        AwaitDisplay("slot2");
        Step(30);
        Look("slot");
        Assert.True(Root.GamePaused);
        Play("army2", BehindTheLine());
        Step(30);
        Look("unlock");
        Assert.Equal((3, false), (CountOwn(1201), Root.GamePaused));
        Assert.Equal(TextManager.Instance.GetText("Unlock_Army1201"), TextOf("Unlock", "bg_soldier/bg/name"));
        // The window closes without a click.
        FramesUntil(static () => !IsOpen("Unlock"));
    }
}
