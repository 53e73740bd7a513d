namespace Qorlith;

/// <summary>Names the bones of a model that its view works with.</summary>
public class QorBakeTagBones : Component
{
    // Notes of the model's author.
    public string Anim_Tag = "";
    public float Anim_Frame;

    /// <summary>The muzzles, by weapon; they fire along their forward axis.</summary>
    public SceneObject?[] TagBones = [];

    /// <summary>They turn towards the target: a turret, a chest.</summary>
    public SceneObject?[] MixingTagBones = [];

    /// <summary>Those of the death pose.</summary>
    public SceneObject?[] DeadMixingTagBones = [];

    private Quaternion[]? mMixingTagBoneQuas;

    public SceneObject _SelfTrf => Owner;

    public int TagBoneLength => TagBones.Length;

    /// <summary>The rest rotations of <see cref="MixingTagBones"/>; null when there are none.</summary>
    public Quaternion[]? MixingTagBoneQua => initMix();

    /// <returns>Zero when there is no such bone.</returns>
    public Vector3 GetBonesPos(int index) => Bone(index)?.Position ?? Vector3.Zero;

    /// <returns>The identity when there is no such bone.</returns>
    public Quaternion GetBonesRotate(int index) => Bone(index)?.Rotation ?? Quaternion.Identity;

    protected override void OnCreate() => initMix();

    private SceneObject? Bone(int index) => (uint)index < TagBones.Length && TagBones[index] != null ? TagBones[index] : null;

    private Quaternion[]? initMix() => MixingTagBones.Length == 0
        ? null
        : mMixingTagBoneQuas ??= Array.ConvertAll(MixingTagBones, static bone => bone?.LocalRotation ?? Quaternion.Identity);
}
