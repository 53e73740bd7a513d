namespace Engine;

/// <summary>
/// Makes a clip from poses at a few moments, between which everything moves smoothly:
/// <code>
/// new ClipBuilder("wave", 1).Turn("body/arm", (0, new(0, 0, 20)), (0.5f, new(0, 0, 70)), (1, new(0, 0, 20))).Make()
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
            (ClipTrack track, Curve[] parts) = tracks[i % tracks.Count];
            Vector4 value = At(parts, length * (i / tracks.Count) / (rows - 1));
            samples[i] = track.Channel == ClipChannel.Rotation ? Rotate(value, i < tracks.Count ? default : samples[i - tracks.Count]) : value;
        }
        return new Clip(length, wrap, [.. tracks.Select(static track => track.Track)], samples) { Name = name };
    }

    private ClipBuilder Add(ClipTrack track, ReadOnlySpan<(float, Vector3)> keys) =>
        Add(track, keys, [static v => v.X, static v => v.Y, static v => v.Z]);

    private ClipBuilder Add<T>(ClipTrack track, ReadOnlySpan<(float Time, T Value)> keys, Func<T, float>[] parts)
    {
        var curves = new Curve[parts.Length];
        var points = new Vector2[keys.Length];
        for (int part = 0; part < parts.Length; part++)
        {
            for (int i = 0; i < keys.Length; i++)
                points[i] = new(keys[i].Time, parts[part](keys[i].Value));
            curves[part] = Curve.Smooth(repeats: wrap == ClipWrap.Loop, points);
        }
        tracks.Add((track, curves));
        return this;
    }

    private static Vector4 At(Curve[] parts, float time)
    {
        return new(Part(0), Part(1), Part(2), Part(3));

        float Part(int i) => i < parts.Length ? parts[i].Evaluate(time) : 0;
    }

    /// <summary>The rotation as a quaternion, in the hemisphere of the previous one.</summary>
    private static Vector4 Rotate(Vector4 degrees, Vector4 before)
    {
        Quaternion rotation = Quaternion.FromEuler(degrees.Xyz);
        float side = rotation.X * before.X + rotation.Y * before.Y + rotation.Z * before.Z + rotation.W * before.W;
        return new Vector4(rotation.X, rotation.Y, rotation.Z, rotation.W) * (side < 0 ? -1 : 1);
    }
}
