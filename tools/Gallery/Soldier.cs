namespace Gallery;

/// <summary>A foot soldier with spear and shield, and how he moves.</summary>
internal static class Soldier
{
    /// <summary>His bones by path, and each one's joint.</summary>
    private static readonly (string Path, Vector3 Joint)[] bones =
    [
        ("body", new(0, 0.46f, 0)), ("body/head", new(0, 0.84f, 0)), ("body/arm", new(0.24f, 0.78f, 0)), ("body/arm/hand", new(0.26f, 0.52f, 0.04f)),
        ("body/shield", new(-0.24f, 0.78f, 0)), ("left", new(-0.09f, 0.46f, 0)), ("left/shin", new(-0.09f, 0.24f, 0)),
        ("right", new(0.09f, 0.46f, 0)), ("right/shin", new(0.09f, 0.24f, 0)),
    ];

    private static readonly Clip idle = new ClipBuilder("idle", 2.6f)
        .Rotate("body", (0, new(0, 0, 0)), (1.3f, new(2, 3, 0)), (2.6f, new(0, 0, 0)))
        .Rotate("body/head", (0, new(0, -14, 0)), (1.3f, new(0, 16, 0)), (2.6f, new(0, -14, 0)))
        .Rotate("body/arm", (0, new(-4, 0, 0)), (1.3f, new(-1, 0, 0)), (2.6f, new(-4, 0, 0)))
        .Rotate("body/arm/hand", (0, new(4, 0, 0)), (1.3f, new(1, 0, 0)), (2.6f, new(4, 0, 0)))
        .Rotate("body/shield", (0, new(-12, 14, 0))).Rotate("left", (0, new(-5, 0, -4))).Rotate("left/shin", (0, new(5, 0, 0)))
        .Rotate("right", (0, new(4, 0, 4))).Rotate("right/shin", (0, new(0, 0, 0)))
        .Build();

    private static readonly Clip march = Step("march", 0.9f, stride: 30, lift: 52, lean: 3, sway: 5);
    private static readonly Clip run = Step("run", 0.56f, stride: 48, lift: 92, lean: 15, sway: 9);

    /// <summary>Only for the arms: it overrides what another clip does with them.</summary>
    private static readonly Clip lowered = new ClipBuilder("lowered", 1)
        .Rotate("body/arm", (0, new(-46, 0, 0)), (0.5f, new(-50, 0, 0)), (1, new(-46, 0, 0)))
        .Rotate("body/arm/hand", (0, new(122, 0, 0)), (0.5f, new(125, 0, 0)), (1, new(122, 0, 0)))
        .Rotate("body/shield", (0, new(-34, 38, 0)), (0.5f, new(-38, 40, 0)), (1, new(-34, 38, 0)))
        .Build();

    public static Mesh Mesh(Color cloth)
    {
        Color skin = new(0.87f, 0.68f, 0.53f), steel = new(0.72f, 0.75f, 0.8f), leather = new(0.36f, 0.27f, 0.2f), wood = new(0.43f, 0.31f, 0.22f);
        var mesh = new Mesh { Name = "soldier" };
        Add("body", new(0, 0.42f, 0), 0.17f, 0.21f, 0.4f, 6, cloth);
        Add("body", new(0, 0.46f, 0), 0.185f, 0.18f, 0.06f, 6, leather);
        Add("body/head", new(0, 0.84f, 0), 0.11f, 0.12f, 0.15f, 7, skin);
        Add("body/head", new(0, 0.96f, 0), 0.15f, 0.03f, 0.16f, 7, steel);
        Add("body/arm", new(0.25f, 0.5f, 0.02f), 0.045f, 0.065f, 0.32f, 5, cloth * 0.85f);
        Add("body/arm/hand", new(0.27f, 0.46f, 0.06f), 0.045f, 0.045f, 0.09f, 5, skin);
        Add("body/arm/hand", new(0.27f, 0.04f, 0.08f), 0.018f, 0.018f, 1.4f, 4, wood);
        Add("body/arm/hand", new(0.27f, 1.44f, 0.08f), 0.045f, 0, 0.2f, 4, steel);
        Add("body/shield", new(-0.25f, 0.5f, 0.02f), 0.045f, 0.065f, 0.32f, 5, cloth * 0.85f);
        AddShield(mesh, cloth * 1.15f, steel);
        Finish("body/shield");
        foreach (string side in (ReadOnlySpan<string>)["left", "right"])
        {
            float x = side == "left" ? -0.09f : 0.09f;
            Add(side, new(x, 0.22f, 0), 0.07f, 0.085f, 0.25f, 5, leather * 1.2f);
            Add(side + "/shin", new(x, 0, 0), 0.06f, 0.07f, 0.24f, 5, leather);
            Add(side + "/shin", new(x, 0, 0.035f), 0.065f, 0.05f, 0.07f, 5, leather * 0.7f);
        }
        foreach ((_, Vector3 joint) in bones)
            mesh.BindPoses.Add(Matrix.FromTransform(-joint, Quaternion.Identity, Vector3.One));
        mesh.ComputeBounds();
        return mesh;

        void Add(string bone, Vector3 foot, float lower, float upper, float height, int sides, Color color)
        {
            Props.AddTaper(mesh, foot, lower, upper, height, sides, color);
            Finish(bone);
        }

        void Finish(string bone)
        {
            while (mesh.Weights.Count < mesh.Positions.Count)
                mesh.Weights.Add(new(Array.FindIndex(bones, each => each.Path == bone), 1));
        }
    }

    /// <summary>
    /// He marches on the spot until code plays another of his clips: "idle", "run", and "lowered" on a layer of its own.
    /// </summary>
    /// <param name="phase">How far he is in his step, so that a crowd doesn't move as one.</param>
    public static ClipPlayer Add(Mesh mesh, Material material, Vector3 position, float phase)
    {
        var soldier = new SceneObject("soldier") { Position = position };
        SkinnedRenderer renderer = soldier.Add<SkinnedRenderer>();
        (renderer.Mesh, renderer.SharedMaterial, renderer.Bones) = (mesh, material, new SceneObject[bones.Length]);
        renderer.LocalBounds = new(new(0, 0.8f, 0), new(0.9f, 0.9f, 1.1f));
        for (int i = 0; i < bones.Length; i++)
        {
            (string path, Vector3 joint) = bones[i];
            int slash = path.LastIndexOf('/');
            SceneObject above = slash < 0 ? soldier : soldier.FindChild(path[..slash])!;
            var bone = new SceneObject(path[(slash + 1)..]) { Rotation = soldier.Rotation, Position = position + joint };
            bone.SetParent(above, keepWorldTransform: true);
            renderer.Bones[i] = bone;
        }
        ClipPlayer player = soldier.Add<ClipPlayer>();
        foreach (Clip clip in (ReadOnlySpan<Clip>)[idle, march, run, lowered])
            player.Clips[clip.Name] = clip;
        player.State("lowered")!.Layer = 1;
        player.State("march")!.NormalizedTime = phase;
        player.Play("march");
        return player;
    }

    /// <summary>Both legs do the same, half a cycle apart.</summary>
    private static Clip Step(string name, float length, float stride, float lift, float lean, float sway)
    {
        var maker = new ClipBuilder(name, length);
        float[] thigh = [-stride, 0, stride * 0.9f, -stride * 0.4f], shin = [4, 6, lift * 0.4f, lift];
        maker.Rotate("left", Round(thigh)).Rotate("left/shin", Round(shin));
        maker.Rotate("right", Round([.. thigh[2..], .. thigh[..2]])).Rotate("right/shin", Round([.. shin[2..], .. shin[..2]]));
        maker.Rotate("body", (0, new(lean, -sway, 0)), (length / 2, new(lean, sway, 0)), (length, new(lean, -sway, 0)));
        maker.Move("body", [.. new[] { 0, 0.25f, 0.5f, 0.75f, 1 }.Select((fraction, i) => (fraction * length, bones[0].Joint + new Vector3(0, i % 2 * 0.035f - 0.01f, 0)))]);
        maker.Rotate("body/head", (0, new(-lean, sway, 0)), (length / 2, new(-lean, -sway, 0)), (length, new(-lean, sway, 0)));
        maker.Rotate("body/arm", (0, new(-6, 0, 0)), (length / 2, new(6, 0, 0)), (length, new(-6, 0, 0)));
        maker.Rotate("body/arm/hand", (0, new(10, 0, 0)), (length / 2, new(-2, 0, 0)), (length, new(10, 0, 0)));
        maker.Rotate("body/shield", (0, new(stride * 0.5f, 0, 0)), (length / 2, new(-stride * 0.5f, 0, 0)), (length, new(stride * 0.5f, 0, 0)));
        return maker.Build();

        (float, Vector3)[] Round(float[] degrees) => [.. degrees.Append(degrees[0]).Select((x, i) => (i * length / 4, new Vector3(x, 0, 0)))];
    }

    private static void AddShield(Mesh mesh, Color color, Color rim)
    {
        var disc = new Mesh();
        Props.AddTaper(disc, default, 0.24f, 0.21f, 0.04f, 10, color);
        Props.AddTaper(disc, new(0, 0.04f, 0), 0.07f, 0.03f, 0.05f, 6, rim);
        mesh.Append(disc, Matrix.FromTransform(new(-0.29f, 0.56f, 0.06f), Quaternion.FromEuler(new(0, 0, 90)), Vector3.One));
    }
}
