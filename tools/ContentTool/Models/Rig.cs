using System.Text.Json.Nodes;
using Engine;

namespace ContentTool.Models;

/// <summary>
/// A model of rigid parts, each on a bone. All of it is sculpted in model space, in the bind pose; the first
/// bone is the root.
/// </summary>
/// <param name="darkensNearGround">Off for a model whose lighting is baked.</param>
/// <param name="size">A factor of all its lengths, those of its poses too.</param>
public sealed class Rig(bool darkensNearGround = true, float size = 1)
{
    /// <summary>The scale of a part that isn't shown. At 0 its matrix would have no inverse.</summary>
    public const float Vanished = 0.001f;

    private readonly List<Part> parts = [];

    public IEnumerable<string> Bones => parts.Select(static part => part.Name);

    /// <param name="pivot">The point about which it rotates.</param>
    /// <param name="hidden">Only seen in poses that show it, as a building's rubble is.</param>
    public Rig Bone(string name, string? parent, Vector3 pivot, Action<Sculptor>? build = null, bool hidden = false)
    {
        var s = new Sculptor();
        s.At(default, default, size, s => build?.Invoke(s));
        if (darkensNearGround)
            DarkenNearGround(s.Mesh);
        parts.Add(new(name, parent is null ? null : Find(parent), pivot * size, s.Mesh, hidden, size));
        return this;
    }

    /// <summary>The skinned mesh.</summary>
    public Mesh Skin()
    {
        var mesh = new Mesh();
        foreach ((int index, Part part) in parts.Index())
        {
            mesh.Append(part.Mesh, Matrix.Identity);
            mesh.Weights.AddRange(Enumerable.Repeat(new BoneWeights(index, 1), part.Mesh.Positions.Count));
            mesh.BindPoses.Add(Matrix.FromTransform(-part.Pivot, Quaternion.Identity, Vector3.One));
        }
        mesh.ComputeBounds();
        return mesh;
    }

    /// <summary>A static mesh, baked in a pose.</summary>
    public Mesh Freeze(Pose pose)
    {
        var mesh = new Mesh();
        foreach (Part part in parts.Where(part => part.Value(pose, ClipChannel.Scale).X > Vanished))
            mesh.Append(part.Mesh, part.InModel(pose) * Matrix.FromTransform(-part.Pivot, Quaternion.Identity, Vector3.One));
        mesh.ComputeBounds();
        return mesh;
    }

    /// <summary>The bones as objects of a template, each with its name as its id.</summary>
    public JsonObject Skeleton() => Skeleton(parts[0]);

    /// <summary>Each clip has tracks for all that any of them animates, so that none leaves its pose behind in the next.</summary>
    public IEnumerable<Clip> Animate(IReadOnlyList<Motion> motions)
    {
        (string Bone, ClipChannel Channel)[] moved =
            [.. motions.SelectMany(static motion => motion.Keys).SelectMany(static key => key.Pose.Channels).Distinct().Order()];
        foreach (Motion motion in motions)
        {
            var clip = new ClipBuilder(motion.Name, motion.Seconds, motion.Wrap);
            foreach ((string bone, ClipChannel channel) in moved)
                AddTrack(clip, motion, Find(bone), channel);
            yield return clip.Build();
        }
    }

    private static void AddTrack(ClipBuilder clip, Motion motion, Part part, ClipChannel channel)
    {
        (float, Vector3)[] keys = [.. motion.Keys.Select(key => (key.At * motion.Seconds, part.Value(key.Pose, channel)))];
        if (channel == ClipChannel.Position)
            clip.Move(part.Path, keys);
        else if (channel == ClipChannel.Rotation)
            clip.Rotate(part.Path, keys);
        else
            clip.Scale(part.Path, keys);
    }

    /// <summary>Fake ambient occlusion near the ground; without it a model seems to hover.</summary>
    private static void DarkenNearGround(Mesh mesh)
    {
        for (int i = 0; i < mesh.Colors.Count; i++)
            mesh.Colors[i] = LightBaker.Shade(mesh.Colors[i], Math.Clamp(0.65f + mesh.Positions[i].Y * 0.45f, 0, 1));
    }

    private JsonObject Skeleton(Part part) => new()
    {
        ["name"] = part.Name,
        ["id"] = part.Name,
        ["position"] = ModelWriter.Numbers(part.Value(Pose.Rest, ClipChannel.Position)),
        ["scale"] = ModelWriter.Numbers(part.Value(Pose.Rest, ClipChannel.Scale)),
        ["children"] = new JsonArray([.. parts.Where(child => child.Parent == part).Select(Skeleton)]),
    };

    private Part Find(string name) => parts.Find(part => part.Name == name) ?? throw new ArgumentException($"There is no bone \"{name}\".");

    private sealed record Part(string Name, Part? Parent, Vector3 Pivot, Mesh Mesh, bool IsHidden, float Size)
    {
        public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

        public Vector3 Value(Pose pose, ClipChannel channel) => channel switch
        {
            ClipChannel.Position => Pivot - (Parent?.Pivot ?? default) + (pose.Find(Name, channel) ?? default) * Size,
            ClipChannel.Scale => pose.Find(Name, channel) ?? Vector3.One * (IsHidden ? Vanished : 1),
            _ => pose.Find(Name, channel) ?? default,
        };

        public Matrix InModel(Pose pose) => (Parent?.InModel(pose) ?? Matrix.Identity) * Matrix.FromTransform(
            Value(pose, ClipChannel.Position), Quaternion.FromEuler(Value(pose, ClipChannel.Rotation)), Value(pose, ClipChannel.Scale));
    }
}
