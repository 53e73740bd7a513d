using System.Collections.Immutable;
using Engine;

namespace ContentTool.Models;

/// <summary>How the bones of a <see cref="Rig"/> differ from its bind pose. Immutable: each change returns a new pose.</summary>
public sealed class Pose
{
    public static readonly Pose Rest = new([]);

    private readonly ImmutableDictionary<(string Bone, ClipChannel Channel), Vector3> values;

    private Pose(ImmutableDictionary<(string, ClipChannel), Vector3> values) => this.values = values;

    public IEnumerable<(string Bone, ClipChannel Channel)> Channels => values.Keys;

    /// <summary>In degrees: x tips the bone forward, y turns it to its right, z leans it to its left.</summary>
    public Pose Rotate(string bone, float x, float y = 0, float z = 0) => new(values.SetItem((bone, ClipChannel.Rotation), new(x, y, z)));

    public Pose Move(string bone, float x, float y, float z) => new(values.SetItem((bone, ClipChannel.Position), new(x, y, z)));

    public Pose Scale(string bone, float x, float y, float z) => new(values.SetItem((bone, ClipChannel.Scale), new(x, y, z)));

    public Pose Show(string bone) => Scale(bone, 1, 1, 1);

    public Pose Hide(string bone) => Scale(bone, Rig.Vanished, Rig.Vanished, Rig.Vanished);

    public Vector3? Find(string bone, ClipChannel channel) => values.TryGetValue((bone, channel), out Vector3 value) ? value : null;
}
