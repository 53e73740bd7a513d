namespace Engine;

/// <summary>
/// Builds a clip from keyframes, interpolated smoothly:
/// <code>
/// new ClipBuilder("wave", 1).Rotate("body/arm", (0, new(0, 0, 20)), (0.5f, new(0, 0, 70)), (1, new(0, 0, 20))).Build()
/// </code>
/// </summary>
/// <param name="length">In seconds.</param>
public sealed class ClipBuilder(string name, float length, ClipWrap wrap = ClipWrap.Loop)
{
    private const int SamplesASecond = 30;

    private readonly List<(ClipTrack Track, Curve[] Parts)> tracks = [];

    /// <summary>Animates an object's local position.</summary>
    public ClipBuilder Move(string path, params ReadOnlySpan<(float Time, Vector3 Position)> keys) => Add(new(path, ClipChannel.Position), keys);

    /// <summary>Animates an object's rotation in Euler degrees. They may exceed 360, for several revolutions.</summary>
    public ClipBuilder Rotate(string path, params ReadOnlySpan<(float Time, Vector3 Degrees)> keys) => Add(new(path, ClipChannel.Rotation), keys);

    public ClipBuilder Scale(string path, params ReadOnlySpan<(float Time, Vector3 Scale)> keys) => Add(new(path, ClipChannel.Scale), keys);

    /// <summary>Animates a float member of a component, such as "Widget.alpha".</summary>
    public ClipBuilder Animate(string path, string member, params ReadOnlySpan<(float Time, float Value)> keys) =>
        Add(new(path, ClipChannel.Member, member), keys, [static value => value]);

    /// <summary>Animates a colour member of a component.</summary>
    public ClipBuilder Animate(string path, string member, params ReadOnlySpan<(float Time, Color Value)> keys) =>
        Add(new(path, ClipChannel.Member, member), keys, [static c => c.R, static c => c.G, static c => c.B, static c => c.A]);

    public Clip Build()
    {
        int rows = Math.Max(1, Maths.Round(length * SamplesASecond)) + 1;
        var samples = new Vector4[rows * tracks.Count];
        for (int i = 0; i < samples.Length; i++)
        {
            (ClipTrack track, Curve[] curves) = tracks[i % tracks.Count];
            Vector4 value = At(curves, length * (i / tracks.Count) / (rows - 1));
            samples[i] = track.Channel == ClipChannel.Rotation ? Rotate(value, i < tracks.Count ? default : samples[i - tracks.Count]) : value;
        }
        return new Clip(length, wrap, [.. tracks.Select(static track => track.Track)], samples) { Name = name };
    }

    private ClipBuilder Add(ClipTrack track, ReadOnlySpan<(float, Vector3)> keys) =>
        Add(track, keys, [static v => v.X, static v => v.Y, static v => v.Z]);

    private ClipBuilder Add<T>(ClipTrack track, ReadOnlySpan<(float Time, T Value)> keys, Func<T, float>[] axes)
    {
        var curves = new Curve[axes.Length];
        var points = new Vector2[keys.Length];
        for (int axis = 0; axis < curves.Length; axis++)
        {
            for (int i = 0; i < keys.Length; i++)
                points[i] = new(keys[i].Time, axes[axis](keys[i].Value));
            curves[axis] = Curve.Smooth(repeats: wrap == ClipWrap.Loop, points);
        }
        tracks.Add((track, curves));
        return this;
    }

    private static Vector4 At(Curve[] curves, float time)
    {
        return new(Evaluate(0), Evaluate(1), Evaluate(2), Evaluate(3));

        float Evaluate(int i) => i < curves.Length ? curves[i].Evaluate(time) : 0;
    }

    /// <summary>The rotation as a quaternion, in the hemisphere of the previous one.</summary>
    private static Vector4 Rotate(Vector4 degrees, Vector4 before)
    {
        Quaternion rotation = Quaternion.FromEuler(degrees.Xyz);
        float side = rotation.X * before.X + rotation.Y * before.Y + rotation.Z * before.Z + rotation.W * before.W;
        return new Vector4(rotation.X, rotation.Y, rotation.Z, rotation.W) * (side < 0 ? -1 : 1);
    }
}
