/*
 * Checks how a batch copies one template mesh into a fixed number of slots and hands those slots
 * out. Batch builds a small template and its batch; PushObjPoint takes a slot, Combine writes an
 * item into it, and the PopObjPoint methods give it back.
 */
namespace Client.Tests;

public class MeshCombineTests : GameTest
{
    /// <summary>
    /// The batch is limited to 2000 vertices: 83 * 24 = 1992 fits and 84 * 24 = 2016 does not. A
    /// template of 3000 still gets its one slot.
    /// </summary>
    [Theory]
    [InlineData(24, 100, 83)]
    [InlineData(24, 50, 50)]
    [InlineData(3000, 10, 1)]
    public void TheVertexLimitCutsTheSlotsButLeavesOne(int vertices, int wanted, int slots) =>
        Assert.Equal(slots * vertices, Batch(vertices, wanted).ResultMesh.Positions.Count);

    [Fact]
    public void SlotsAreHandedOutFromTheTopAndAFullStackReplacesIt()
    {
        var slots = StackCombineInt.Filled(3);
        // The stack holds 0, 1, 2 and is full, so 7 takes the place of 2. An empty stack gives -1.
        slots.Push(7);
        Assert.Equal([7, 1, 0, -1], [slots.Pop(), slots.Pop(), slots.Pop(), slots.Pop()]);
    }

    [Fact]
    public void AnItemStandsOnTheGroundScaledShiftedAndShaded()
    {
        MeshCombine batch = Batch(3, 2);
        var item = new TerrainSpriteData { wPos = new(10, 99, 20), scale = 3, Color = new(0, 0.75f, 0, 0) };
        int slot = batch.PushObjPoint(item);
        batch.Combine(item, slot, 512, -512);
        Assert.Equal([0, 1, 2, 3, 4, 5], batch.ResultMesh.Indices);
        // The vertex at 1 is scaled by 3 and by the batch's 2, hence x = 10 + 512 + 6 and z = 20 -
        // 512 + 6. The item's height of 99 is ignored.
        Assert.Equal(new Vector3(528, 6, -486), batch.ResultMesh.Positions[3]);
        Assert.Equal([Color.Clear, new Color(1, 1.75f, 1)], batch.ResultMesh.Colors[2..4]);

        batch.Combine();
        Assert.Equal(new Vector3(16, 6, 26), batch.ResultMesh.Positions[3]);
    }

    [Fact]
    public void AnItemFreesItsSlotOnceAndAFullBatchRefuses()
    {
        MeshCombine batch = Batch(3, 2);
        int slot = batch.PushObjPoint(new TerrainSpriteData());
        batch.PushObjPoint();
        batch.PopObjPoint(slot);
        // Were the second release counted, the same slot would be handed to two items.
        batch.PopObjPoint(slot);
        Assert.Equal([slot, -1], [batch.PushObjPoint(), batch.PushObjPoint()]);
    }

    [Fact]
    public void AnEmptiedBatchStillUploadsWhatItHid()
    {
        MeshCombine batch = Batch(3, 2);
        int slot = batch.PushObjPoint();
        batch.Combine(slot, 1, 2, 3);
        batch.ResultMesh.DirtyBuffers = MeshBuffers.None;
        batch.PopObjPointNoData(slot);
        // No item is left, yet the cleared colours must still be uploaded or the old picture would
        // stay. The bounds reach 4 around the centre in x and z, with height 0.
        batch.UpdateMesh(new(10, 5, 20), 4);
        Assert.Equal(MeshBuffers.Positions | MeshBuffers.Colors, batch.ResultMesh.DirtyBuffers);
        Assert.All(batch.ResultMesh.Colors, static color => Assert.Equal(0, color.A));
        Assert.Equal((new Vector3(6, 0, 16), new Vector3(14, 0, 24)), (batch.ResultMesh.Bounds.Min, batch.ResultMesh.Bounds.Max));
    }

    private static MeshCombine Batch(int vertices, int count)
    {
        var mesh = new Mesh();
        mesh.Positions.AddRange(Enumerable.Repeat(Vector3.One, vertices));
        mesh.Colors.AddRange(Enumerable.Repeat(Color.White, vertices));
        mesh.Indices.AddRange([0, 1, 2]);
        return new(mesh, new(Shader.Find("tarsk/Terrain/Diffuse")!), 2, 0, count, 2000);
    }
}
