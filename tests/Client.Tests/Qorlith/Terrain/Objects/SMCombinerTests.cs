/*
 * Checks how SMCombiner packs several skinned models into one mesh. Create opens a map and builds
 * a combiner with four places over three small source models. Push gives a model a place and Pop
 * frees it; after Apply, UpdateMesh rebuilds the mesh and tells whether there was anything to do.
 * Meshes are compared through Corners, which follows each index to its vertex and bones, so the
 * order of the vertices in the buffers does not matter.
 */
namespace Client.Tests;

public class SMCombinerTests : MapObjectsTest
{
    /// <summary>
    /// The large model fills a place exactly, with 12 vertices, 12 indices and 5 bones; the other
    /// two leave part of it unused.
    /// </summary>
    private readonly SMSourceMgr sources = new() { Meshs = [Model("small", 3, 1), Model("middle", 6, 4), Model("large", 12, 5)] };
    private SkinnedRenderer combined = null!;

    /// <summary>
    /// Random changes, seeded so that a failure repeats, run against a simple reference: taken,
    /// sorted by place, says what the combined mesh must hold.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheMeshIsAlwaysItsTakenPlacesInOrder(bool cached)
    {
        SMCombiner combiner = Create(cached);
        var random = new Random(7);
        var taken = new SortedDictionary<int, (Mesh Mesh, SceneObject?[] Bones)>();
        for (int round = 0; round < 300; round++)
        {
            Change();
            combiner.Apply();
            // Also between the packing and the rebuild.
            if (random.Next(3) == 0)
                Change();
            // The first call rebuilds, including a change made after Apply; the second must find
            // nothing left to do.
            Assert.True(combiner.UpdateMesh(default, 10));
            Assert.False(combiner.UpdateMesh(default, 10));
            Assert.Equal(taken.Values.SelectMany(static model => Corners(model.Mesh, model.Bones)), Corners(combiner.Mesh, combined.Bones));
            combiner.ClearCache();
            sources.ClearSourceCache();
        }

        void Change()
        {
            // A full combiner has to pop and an empty one has to push; in between, chance decides.
            if (taken.Count == 4 || taken.Count > 0 && random.Next(2) == 0)
            {
                int place = taken.Keys.ElementAt(random.Next(taken.Count));
                combiner.Pop(place);
                taken.Remove(place);
                return;
            }
            int source = random.Next(3);
            SkinnedRenderer model = Skeleton(sources[source].BCount);
            // Add throws on a key it already holds, so a place handed out twice fails here.
            taken.Add(combiner.Push(source, model), (sources.Meshs[source]!, model.Bones));
        }
    }

    [Fact]
    public void PlacesAreHandedOutFromTheLastAndFreedOnce()
    {
        SMCombiner combiner = Create();
        Assert.Equal([3, 2, 1, 0, -1], Enumerable.Range(0, 5).Select(_ => combiner.Push(0, Skeleton(1))));
        combiner.Pop(2);
        // Neither the repeated Pop nor the Pop of -1 may free anything more: one Push succeeds and
        // the next finds no place.
        combiner.Pop(2);
        combiner.Pop(-1);
        Assert.Equal([2, -1], Enumerable.Range(0, 2).Select(_ => combiner.Push(0, Skeleton(1))));
    }

    [Fact]
    public void AnObjectWithTheWrongBonesCostsOnlyItself()
    {
        SMCombiner combiner = Create();
        SkinnedRenderer sound = Skeleton(5);
        combiner.Push(2, sound);
        Rebuild(combiner);
        // The middle model needs 4 bones and gets 2. It takes place 2, ahead of the sound model in
        // place 3, so its six indices come first, and as all are 0 they draw nothing.
        combiner.Push(1, Skeleton(2));
        Rebuild(combiner);

        Assert.Equal(["WWWWWWWWWWWWWWWWWWWWorld 緩存出錯 middle"], TakeProblems());
        Assert.Equal(new int[6], combiner.Mesh.Indices[..6]);
        Assert.Equal(Corners(sources.Meshs[2]!, sound.Bones), Corners(combiner.Mesh, combined.Bones, firstIndex: 6));
    }

    [Theory]
    [InlineData(0, "tarsk/Terrain/Diffuse Build no Shadow")]
    [InlineData(1, "tarsk/Terrain/Diffuse Build")]
    public void TheLowestQualityDrawsNoShadow(int quality, string shader)
    {
        // The shader is swapped on the combiner's own material; the source material, which others
        // may share, must keep its shader.
        Create(quality: quality);
        Assert.Equal(shader, combined.SharedMaterial!.Shader.Name);
        Assert.Equal("tarsk/Terrain/Diffuse Build", sources.Mat!.Shader.Name);
    }

    private static void Rebuild(SMCombiner combiner)
    {
        combiner.Apply();
        Assert.True(combiner.UpdateMesh(default, 10));
    }

    private static Mesh Model(string name, int vertices, int bones)
    {
        var mesh = new Mesh { Name = name };
        for (int i = 0; i < vertices; i++)
        {
            // The values carry the vertex number and the model's size, so a corner taken from the
            // wrong vertex or model shows up.
            mesh.Positions.Add(new(i, vertices, 0));
            mesh.Normals.Add(new(0, i, vertices));
            mesh.Uvs.Add(new(vertices, i));
            // Bone numbers wrap at the bone count: with one bone, all four weights point to bone
            // 0.
            mesh.Weights.Add(new(i % bones, 0.4f, (i + 1) % bones, 0.3f, (i + 2) % bones, 0.2f, (i + 3) % bones, 0.1f));
            // Indices run backwards, 2, 1, 0 for three vertices, so that an index mixed up with
            // its position is noticed.
            mesh.Indices.Add(vertices - 1 - i);
        }
        for (int i = 0; i < bones; i++)
            mesh.BindPoses.Add(Matrix.FromTransform(new(i, bones, 0), Quaternion.Identity, Vector3.One));
        return mesh;
    }

    private static SkinnedRenderer Skeleton(int bones)
    {
        SkinnedRenderer model = new SceneObject("model").Add<SkinnedRenderer>();
        model.Bones = [.. Enumerable.Range(0, bones).Select(static _ => new SceneObject("bone"))];
        return model;
    }

    /// <summary>All that the device would read for each index.</summary>
    private static IEnumerable<string> Corners(Mesh mesh, SceneObject?[] bones, int firstIndex = 0) => mesh.Indices.Skip(firstIndex).Select(vertex =>
    {
        BoneWeights weights = mesh.Weights[vertex];
        int[] followed = [weights.Bone0, weights.Bone1, weights.Bone2, weights.Bone3];
        // The instance id tells the bones of two copies of one model apart, which the mesh data
        // alone could not.
        return $"{mesh.Positions[vertex]} {mesh.Normals[vertex]} {mesh.Uvs[vertex]} " +
            string.Join(' ', followed.Select(bone => $"{bones[bone]!.InstanceId} {mesh.BindPoses[bone].Translation}"));
    });

    private SMCombiner Create(bool cached = true, int quality = 2)
    {
        Open(quality);
        sources.Mat = ResourceLibrary.instance.GetWorldTerrainAsset<Material>("paint");
        sources.Init();
        var root = new SceneObject("batch");
        var combiner = new SMCombiner(sources, root, new() { CacheSize = 4, VCount = 12, TCount = 12, BCount = 5 }, 0, Terrain, cached);
        // The combiner puts its renderer below root; the tests read the combined bones and the
        // material from it.
        combined = root.GetInChildren<SkinnedRenderer>()!;
        return combiner;
    }
}
