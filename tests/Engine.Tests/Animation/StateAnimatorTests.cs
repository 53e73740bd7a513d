/*
 * Runs a two-state controller from JSON through its whole course: the first state hands over at
 * its end, the last one stays, and Stop and Play leave and restart it.
 */
namespace Engine.Tests;

public class StateAnimatorTests : ContentTest
{
    [Fact]
    public void OneStateLeadsToTheNextAndTheLastOneReportsItsEnd()
    {
        Content(
            ("rise.json", """{ "length": 0.5, "tracks": { "": { "position": [[0, [0, 0, 0]], [0.5, [0, 1, 0]]] } } }"""),
            ("fall.json", """{ "length": 1, "wrap": "once", "tracks": { "": { "position": [[0, [0, 1, 0]], [1, [0, 0, 0]]] } } }"""),
            ("jump.json", """
                { "type": "AnimatorController", "states": [
                  { "name": "up", "clip": "rise", "next": "down" }, { "name": "down", "clip": "fall", "speed": 2 }] }
                """),
            ("frog.json", """{ "components": [{ "type": "StateAnimator", "controller": "jump" }] }"""));
        SceneObject frog = Game.Content.Load<SceneObject>("frog")!.Instantiate();
        StateAnimator animator = frog.Get<StateAnimator>()!;
        // Drops what was logged so far, so that only later problems can fail the test.
        TakeProblems();

        Frames(10);
        // 0.6 of 0.5 s is 0.3 s, or nine frames: the first of the ten shows time 0.
        Assert.Equal(("up", 0.6f), (animator.State, MathF.Round(animator.NormalizedTime, 4)));
        Frames(10);
        Assert.Equal("down", animator.State);
        Frames(30);
        Assert.True(animator.NormalizedTime >= 1);
        Assert.Equal(default, frog.Position);

        animator.Stop();
        frog.Position = new(0, 7, 0);
        Frames(2);
        // Once stopped, the animator no longer overwrites the position; Play applies the first
        // state's first key without waiting for a frame.
        Assert.Equal((7, ""), (frog.Position.Y, animator.State));
        Assert.True(animator.Play() && animator.State == "up" && frog.Position.Y == 0);
    }
}
