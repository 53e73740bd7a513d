/*
 * Checks animation clips built in code, read back from their binary form and loaded from JSON. The
 * playback tests add a ClipPlayer to a root object, whose tracks name their targets by child path,
 * with "" for the root itself, then run frames of 1/30 s and compare the objects with the keys.
 */
namespace Engine.Tests;

public class ClipTests : ContentTest
{
    [Fact]
    public void AClipFileRoundTripsAndADamagedOneFails()
    {
        Clip clip = new ClipBuilder("bow", 1.5f, ClipWrap.PingPong)
            .Rotate("body/arm", (0, default), (1.5f, new(0, 90, 0)))
            .Animate("", "Tint.color", (0, Color.White), (1.5f, new(1, 0.5f, 0, 0.25f)))
            .Build();
        var stream = new MemoryStream();
        ClipFile.Write(stream, clip);

        Clip read = ClipFile.Read(stream.ToArray());

        Assert.Equal((1.5f, ClipWrap.PingPong), (read.Length, read.Wrap));
        Assert.Equal(clip.Tracks, read.Tracks);
        Assert.Equal(clip.Samples, read.Samples);
        // Nine bytes missing at the end count as a stream that stops too early, while bytes that
        // are no clip at all count as a wrong format.
        Assert.Throws<EndOfStreamException>(() => ClipFile.Read(stream.ToArray()[..^9]));
        Assert.Throws<FormatException>(() => ClipFile.Read([1, 2, 3, 4, 5, 6, 7, 8]));
        byte[] unknownKind = stream.ToArray();
        // The byte right behind the path's text tells the kind of the track, and 9 is none.
        unknownKind[unknownKind.AsSpan().IndexOf("body/arm"u8) + "body/arm".Length] = 9;
        Assert.Throws<FormatException>(() => ClipFile.Read(unknownKind));
    }

    [Fact]
    public void ABuiltClipIsSmoothRestsAtItsKeysAndRotatesAsFarAsAsked()
    {
        var root = new SceneObject("root");
        var wheel = new SceneObject("wheel") { Parent = root };
        ClipPlayer player = Play(root, new ClipBuilder("drive", 1, ClipWrap.Once)
            .Rotate("wheel", (0, default), (1, new(0, 0, 720)))
            .Move("", (0, default), (0.5f, new(0, 2, 0)), (0.7f, new(0, 2, 0)), (1, new(0, 0, 0))));

        float angle = 0, before = 0;
        for (int i = 0; i <= 31; i++)
        {
            // The signed step since the last reading, brought into -180 to 180 so that whole turns
            // add up: from 350 to 14 gives 204 - 180 = 24, the average step when 720 degrees take
            // 30 frames.
            float moved = (wheel.LocalEuler.Z - before + 540) % 360 - 180;
            (angle, before) = (angle + moved, wheel.LocalEuler.Z);
            Assert.InRange(root.Position.Y, -1e-5f, 2.00001f);
            // The keys at 0.5 and 0.7 both hold 2, so the position has to rest there without
            // swinging past.
            if (i is > 16 and <= 22)
                Assert.Equal(2, root.Position.Y, 4);
            Frames();
        }

        Assert.Equal(720, angle, 2);
        Assert.False(player.IsPlaying);
    }

    [Fact]
    public void AHandWrittenClipLoadsAndLogsInvalidKeys()
    {
        Content(("ui/pop.json", """
            { "length": 0.5, "wrap": "once", "tracks": {
              "": { "Widget.color": [[0, "#000000"], [0.5, "#ff8000"]], "Camera.depth": [[0, 1], [0.5, 3]] },
              "title": { "position": [[0, [0, 40, 0]], [0.5, [0, 0, 0]]], "rotation": [[0, [0, 0, 90]], ["late", 4]], "scale": [[0, 2]] } } }
            """));
        SceneObject window = new("window"), title = new("title") { Parent = window };
        Camera camera = window.Add<Camera>();
        Label text = window.Add<Label>();
        ClipPlayer player = window.Add<ClipPlayer>();
        player.Clips["pop"] = Game.Content.Load<Clip>("ui/pop")!;

        player.Play("pop");
        Assert.Equal((new Vector3(0, 40, 0), 90, 2), (title.LocalPosition, MathF.Round(title.LocalEuler.Z, 3), title.LocalScale.X));
        // Twenty frames are 0.67 s, beyond the length of 0.5, so the last keys hold.
        Frames(20);

        Assert.Equal((new Color(1, 128 / 255f, 0), 3, default), (text.Color, camera.Depth, title.LocalPosition));
        Assert.False(player.IsPlaying);
        // Only the key with the invalid time is dropped: the rotation above still came from the
        // key before it.
        Assert.Equal(["ui/pop.json, tracks.title.rotation: \"late\" is not a valid Single."], TakeProblems().Where(static line => line.StartsWith("ui/")));
    }

    private static ClipPlayer Play(SceneObject root, ClipBuilder maker)
    {
        ClipPlayer player = root.Add<ClipPlayer>();
        player.Clips["it"] = maker.Build();
        player.Play("it");
        return player;
    }
}
