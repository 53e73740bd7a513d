/*
 * Feeds the headless device's input and checks what the game sees of it frame by frame.
 */
using System.Text;

namespace Engine.Tests;

public class InputTests : GameTest
{
    [Fact]
    public void EventsLastOneFrameAndHeldKeysPersist()
    {
        Device.Input.Press(Key.Escape);
        Device.Input.Wheel = 0.1f;
        Device.Input.Typed.Add(new Rune('é'));
        Device.Input.Touches.Add(new(3, new(10, 20), TouchPhase.Began));
        Frames();
        Assert.Equal((true, true, 0.1f, 1, 1), State());

        Frames();
        // The wheel and typed text are used up by one frame, while a held key and a touch stay
        // until the device drops them.
        Assert.Equal((false, true, 0, 0, 1), State());

        Device.Input.Release(Key.Escape);
        Device.Input.Touches.Clear();
        Frames();
        Assert.Equal((false, false, 0, 0, 0), State());
        // The release shows in the frame that first finds the key up.
        Assert.Contains(Key.Escape, Game.Input.Released);

        static (bool, bool, float, int, int) State() => (Game.Input.Pressed.Contains(Key.Escape),
            Game.Input.Held.Contains(Key.Escape), Game.Input.Wheel, Game.Input.Typed.Count, Game.Input.Touches.Count);
    }
}
