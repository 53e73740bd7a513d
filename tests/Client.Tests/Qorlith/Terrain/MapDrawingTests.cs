/*
 * Checks which parts of the map are drawn, when the view is complete, and that a closed map is
 * released. The constructor opens the map and hooks the device, so that after each frame "drawn"
 * holds the index ranges of that frame's meshes and "triangles" their total. The tests move or
 * reopen the map and then compare this record with the meshes.
 */
using System.Runtime.CompilerServices;

namespace Client.Tests;

/// <summary>What of the map reaches the device, and when.</summary>
public class MapDrawingTests : MapTest
{
    private readonly Dictionary<Mesh, IndexRange[]> drawn = [];
    private int triangles;

    public MapDrawingTests()
    {
        OpenMap();
        Device.OnDraw = frame =>
        {
            // Only the latest frame counts; without this a mesh drawn earlier would hide a gap.
            drawn.Clear();
            triangles = frame.TriangleCount;
            foreach (DrawCommand command in frame.Commands)
            {
                // The ranges are copied out of the frame, to be read after it has ended.
                if (command.Mesh is { Parts: not null } mesh)
                    drawn[mesh] = frame.IndexRanges[command.IndexRanges].ToArray();
            }
        };
    }

    private static MeshCombine[] LandBatches => [.. World.WorldInfo.Batches.Sprites, .. World.WorldInfo.Batches.Fixed];

    private static float Curtain => Menus.FindMenu("WorldMap")!.Owner.FindChild("curtain")!.Get<Sprite>()!.Alpha;

    [Fact]
    public void FewTrianglesAreDrawnButAllThatAreSeenOrWhoseShadowsAre()
    {
        foreach ((int x, int y) in (ReadOnlySpan<(int, int)>)[(106, 202), (103, 206), (116, 212), (1, 200), (180, 170)])
        {
            Jump(x, y);
            Assert.InRange(triangles, 1, 100_000);
            Mesh[] still = [World.WorldInfo.WorldMesh!, World.WorldInfo.LineMgr.Mesh, World.WorldInfo.BoxDrawer!.Mesh];
            // Land vertices with zero alpha are hidden and may be left out.
            foreach (Mesh mesh in still.Concat(LandBatches.Select(static batch => batch.ResultMesh)))
                AssertNoneIsMissing(mesh, vertex => mesh.Colors[vertex].A > 0 ? mesh.Positions[vertex] : null);
            foreach (SkinnedRenderer batch in World.Owner.GetAll<SkinnedRenderer>().Where(static each => each.Enabled))
                AssertNoneIsMissing(batch.Mesh!, vertex => Posed(batch, vertex));
        }
    }

    [Fact]
    public void TheCurtainLiftsFromACompleteView()
    {
        Press("WorldMap", "city");
        Click("MainCityUI", "world");
        // Stops in the first frame in which the curtain is no longer opaque, when the land must
        // already be complete. The instance is tested first because Curtain needs the map's menu
        // to exist.
        FramesUntil(static () => WorldMapMgr.instance != null && Curtain < 1);

        AssertLandIsComplete();
        Assert.NotNull(ShownAt(106, 202));
        Assert.Contains(drawn.Keys, static mesh => mesh.Name.EndsWith("_SM_Mesh", StringComparison.Ordinal));
        Settle();
        Assert.Equal(0, Curtain);
    }

    [Fact]
    public void AFarJumpShowsItsWoodsInTheFirstFrame()
    {
        Jump(200, 60);
        // Calls the script directly, so that the land is judged after a single frame.
        ScriptHost.Scripts.Run("require('map/view').jump(106, 202)");
        Frames();
        AssertLandIsComplete();
    }

    [Fact]
    public void AClosedMapIsNotKeptInMemory()
    {
        WeakReference map = WatchWorld();
        Press("WorldMap", "city");
        // Scripts can hold objects of the map, so their garbage goes first.
        ScriptHost.Scripts.Run("collectgarbage() collectgarbage()");
        Frames(2);
        GC.Collect();
        Assert.False(map.IsAlive);
    }

    /// <summary>
    /// Kept out of line so that no temporary reference to the world stays in the test's own frame
    /// and keeps it alive.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference WatchWorld() => new(World);

    private static Vector3 Posed(SkinnedRenderer batch, int vertex)
    {
        // Follows the first bone only: the bind pose takes the vertex into the bone's space, the
        // bone takes it into the world.
        int bone = batch.Mesh!.Weights[vertex].Bone0;
        return batch.Bones[bone]!.LocalToWorld.TransformPoint(batch.Mesh.BindPoses[bone].TransformPoint(batch.Mesh.Positions[vertex]));
    }

    private void AssertLandIsComplete()
    {
        Assert.All(World.WorldInfo.Chunks, static chunk => Assert.Equal(ChunkUpdateState.CUS_NIL, chunk.State));
        Assert.DoesNotContain(LandBatches, static batch => batch.NeedUpdateMesh);
        Assert.Contains(World.WorldInfo.Batches.Fixed, batch => drawn.ContainsKey(batch.ResultMesh));
    }

    /// <param name="positionOf">Null for a vertex that is hidden.</param>
    private void AssertNoneIsMissing(Mesh mesh, Func<int, Vector3?> positionOf)
    {
        IndexRange[] runs = drawn.GetValueOrDefault(mesh, []);
        Matrix worldToClip = World.WCamera!.Projection * World.WCamera.WorldToCamera;
        // Judges each triangle by its first vertex. One outside the drawn ranges is an error if
        // that vertex, or its shadow, is in view.
        for (int i = 0; i < mesh.Indices.Count; i += 3)
        {
            // Free slots of the line mesh hold zeros, which make no triangle.
            bool isEmpty = mesh.Indices[i] == mesh.Indices[i + 1];
            if (isEmpty || runs.Any(run => i >= run.First && i < run.End) || positionOf(mesh.Indices[i]) is not { } point)
                continue;
            float above = MathF.Max(point.Y - World.Shadow_Hight, 0);
            // Follows the light down to the shadow's height: 10 above it, with a light direction
            // of y -0.5, the point moves 20 times the direction.
            if (IsInView(point) || IsInView(point + World.Shadow_Light_Dir * (above / -World.Shadow_Light_Dir.Y)))
                Assert.Fail($"{mesh.Name} is not drawn at {point}.");
        }

        bool IsInView(Vector3 point) =>
            worldToClip.Project(World.CW!.Displace(point)) is var clip && MathF.Abs(clip.X) < clip.W && MathF.Abs(clip.Y) < clip.W
            && MathF.Abs(clip.Z) < clip.W;
    }
}
