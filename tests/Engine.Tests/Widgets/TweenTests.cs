/*
 * Plays a tween, a spring and a typewriter for a counted number of frames and checks where they
 * stand. A frame lasts a thirtieth of a second: 15 frames bring a linear tween of one second
 * halfway. Handlers added through UiEventHandler show when an animation has finished.
 */
namespace Engine.Tests;

public class TweenTests : UiTest
{
    [Fact]
    public void ATweenPlaysForwardAndBackAndRaisesFinishedEachTime()
    {
        int finished = 0;
        PositionTween tween = AddObject(Root.Owner, "a").Add<PositionTween>();
        (tween.Enabled, tween.From, tween.To, tween.Duration, tween.Easing) = (false, new(0, 0, 0), new(30, 0, 0), 1, Easing.Linear);
        UiEventHandler.Add(tween.Finished, () => finished++);
        UiEventHandler.Add(tween.Finished, () => finished += 100, once: true);
        // Scaled time stands still from here on, so the tween has to run on unscaled time.
        Clock.TimeScale = 0;

        tween.Toggle();
        Frames(15);
        Assert.Equal(15, tween.Owner.LocalPosition.X, 0.01f);
        tween.Toggle();
        Frames(5);
        Assert.Equal(10, tween.Owner.LocalPosition.X, 0.01f);
        tween.PlayForward();
        Frames(25);
        // From 10 to 30 takes 20 of the 25 frames. The lasting handler has added 1 and the
        // one-time handler 100.
        Assert.Equal((30, false, 101), (tween.Owner.LocalPosition.X, tween.Enabled, finished));
        tween.Toggle();
        Frames(40);
        // 102 and not 202, as the one-time handler is gone.
        Assert.Equal((0, 102), (tween.Owner.LocalPosition.X, finished));
    }

    [Fact]
    public void ASpringCanBeRetargetedAndArrives()
    {
        bool isThere = false;
        SceneObject sceneObject = AddObject(Root.Owner, "a");
        PositionSpring spring = PositionSpring.Begin(sceneObject, new(100, 0, 0), 10);
        Frames(5);
        Assert.InRange(sceneObject.LocalPosition.X, 50, 99);

        spring.Target += new Vector3(0, 50, 0);
        UiEventHandler.Add(spring.Finished, () => isThere = true);
        Frames(60);

        Assert.Equal((new Vector3(100, 50, 0), true, false), (sceneObject.LocalPosition, isThere, spring.IsRunning));
    }

    [Fact]
    public void ATypewriterRevealsCharactersOneByOne()
    {
        Label label = Add<Label>(Root.Owner, "label");
        label.Text = "[ff0000]abc[-]def";
        Typewriter typewriter = label.Owner.Add<Typewriter>();
        typewriter.CharactersPerSecond = 30;
        Frames(3);
        Assert.Equal((3, true), (label.VisibleCharacters, typewriter.IsWriting));

        typewriter.Finish();
        Assert.False(typewriter.IsWriting);
        typewriter.Restart();
        Frames(10);
        // Six letters fit into ten frames. With the markup counted it would be 17 characters, and
        // the typewriter would still be writing.
        Assert.False(typewriter.IsWriting);
    }
}
