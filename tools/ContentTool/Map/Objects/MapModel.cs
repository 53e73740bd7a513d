using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>
/// Something that stands on the map or flies over it: a body, parts that move, and the ground below. It is modelled around the
/// origin. The camera sees the sides towards -x and -z; creatures and aircraft look along +z.
/// </summary>
public sealed class MapModel(string name, float scale = 1)
{
    public const string Idle = "idle", Walk = "walk", Stand = "stand";

    private const string BodyBone = "body";
    private const float RoundSeconds = 6, StepsSeconds = 1.2f;
    private const int KeysPerSecond = 30;

    /// <summary>Between the ground and the plane of flat shadows, so that these fall on it.</summary>
    private const float YardHeight = -0.145f, PathHeight = -0.122f;

    private readonly List<Part> parts = [];
    private readonly Sculptor ground = new();

    public string Name => name;
    public float Scale => scale;
    public Sculptor Body { get; } = new();

    /// <summary>How the whole of it moves, at rest and when it walks.</summary>
    public Swing BodyIdle { get; init; } = Swing.None;

    /// <inheritdoc cref="BodyIdle"/>
    public Swing? BodyWalk { get; init; }

    /// <summary>Its yaw on the map, in degrees.</summary>
    public float Heading { get; init; }

    public bool IsCreature { get; init; }
    public bool Wanders => BodyWalk is not null;

    /// <summary>Adds a part that is modelled around its pivot.</summary>
    public MapModel Moving(Vector3 pivot, Swing idle, Action<Sculptor> build, Swing? walk = null)
    {
        parts.Add(new($"part{parts.Count}", pivot, idle, walk ?? idle, build));
        return this;
    }

    /// <summary>A pole whose flag streams to the right of the picture.</summary>
    public MapModel Flag(Vector3 foot, float height, Paint color, float size = 1)
    {
        Vector3 top = foot + Vector3.Up * height;
        Body.Beam(Paint.DarkSteel, foot, top, 0.16f * size).Dome(Paint.Gold, top, 0.2f * size, 4, 1, 0.35f * size);
        return Moving(top, Swing.Sway(new(0, 16, 0), 4, parts.Count * 0.37f), s => s
            .At(default, new Vector3(0, 30, 0), size, s => s.Box(color, new(0.5f, -1.2f, 0), new(1, 1.1f, 0.08f))
                .At(new(1, -1.25f, 0), 32, s => s.Box(color * 0.88f, new(0.45f, 0, 0), new(0.9f, 1.05f, 0.08f)))));
    }

    /// <summary>Takes over a building of the city, with what turns on it.</summary>
    public MapModel Add(City.Building building, Vector3 at, float size)
    {
        Body.At(at, Vector3.Zero, size, building.Build);
        foreach (City.MovingPart part in building.MovingParts)
        {
            int times = Math.Max(1, Maths.Round(RoundSeconds / part.Seconds / (part.ComesBack ? 2 : 1)));
            Swing swing = part.ComesBack ? Swing.Sway((part.To - part.From) / 2, times) : Swing.Spin((part.To - part.From) / 360, times);
            Moving(at + part.At * size, swing, s => s.At(default, Vector3.Zero, size, part.Build));
        }
        return this;
    }

    /// <summary>The ground that it stands on.</summary>
    /// <param name="squareness">2 is a disc; the higher, the sharper its corners.</param>
    public MapModel Yard(Paint color, float radius, float squareness = 6)
    {
        const int Corners = 24;
        var middle = new Vector3(0, YardHeight / scale, 0);
        for (int i = 0; i < Corners; i++)
        {
            (Vector3 from, Vector3 to) = (Rim(i + 1), Rim(i));
            ground.Face(color, middle, middle + from * 0.94f, middle + to * 0.94f);
            ground.Face(color * 0.86f, middle + from * 0.94f, middle + from, middle + to, middle + to * 0.94f);
        }
        return this;

        Vector3 Rim(int corner)
        {
            (float z, float x) = MathF.SinCos(corner * MathF.Tau / Corners);
            float length = MathF.Pow(MathF.Pow(MathF.Abs(x), squareness) + MathF.Pow(MathF.Abs(z), squareness), 1 / squareness);
            return new Vector3(x, 0, z) * (radius / length);
        }
    }

    /// <summary>A path or a lawn on the yard.</summary>
    public MapModel Patch(Paint color, float x, float z, float width, float depth)
    {
        Vector3 middle = new(x, PathHeight / scale, z), across = new(width / 2, 0, 0), along = new(0, 0, depth / 2);
        ground.Face(color, middle - across - along, middle - across + along, middle + across + along, middle + across - along);
        return this;
    }

    public Rig BuildRig()
    {
        Rig rig = new Rig(darkensNearGround: false).Bone(BodyBone, null, default, s => s.Add(Body.Mesh));
        foreach (Part part in parts)
            rig.Bone(part.Name, BodyBone, part.Pivot, s => s.At(part.Pivot, 0, part.Build));
        return rig;
    }

    /// <summary>The skinned mesh, with baked lighting and its colours taken from the map's palette.</summary>
    public Mesh BuildMesh(Rig rig)
    {
        Mesh mesh = rig.Skin();
        Color[] paints = [.. mesh.Colors];
        new LightBaker(-Vector3.Up, mesh.Bounds, [mesh], resolution: 128).Shade(mesh);
        // The palette varies only brightness across a face, and from the map's distance the full shade looks dirty.
        for (int i = 0; i < paints.Length; i++)
            mesh.Colors[i] = paints[i].Lit(Maths.Lerp(1.04f, mesh.Colors[i].G / paints[i].G, 0.62f));
        mesh.Append(ground.Mesh, Matrix.Identity);
        mesh.Weights.AddRange(Enumerable.Repeat(new BoneWeights(0, 1), ground.Mesh.Positions.Count));
        mesh.ComputeBounds();
        return MapPalette.Apply(mesh);
    }

    /// <summary>Its clips, "idle" first; none when nothing moves.</summary>
    public Motion[] BuildMotions()
    {
        if (!Wanders)
            return parts.Count > 0 || BodyIdle != Swing.None ? [Sample(Idle, RoundSeconds, isWalking: false)] : [];
        return [Sample(Idle, 2.5f, isWalking: false), Sample(Walk, StepsSeconds, isWalking: true), Sample(Stand, 2, isWalking: false)];
    }

    private Motion Sample(string clip, float seconds, bool isWalking)
    {
        int keys = Maths.Round(seconds * KeysPerSecond);
        return new(clip, seconds, ClipWrap.Loop, [.. Enumerable.Range(0, keys + 1).Select(key => (float)key / keys).Select(t => (t, PoseAt(t)))]);

        Pose PoseAt(float t) => parts.Aggregate(
            (isWalking ? BodyWalk! : BodyIdle).Apply(Pose.Rest, BodyBone, t),
            (pose, part) => (isWalking ? part.Walk : part.Idle).Apply(pose, part.Name, t));
    }

    private sealed record Part(string Name, Vector3 Pivot, Swing Idle, Swing Walk, Action<Sculptor> Build);
}
