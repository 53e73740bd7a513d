/*
 * Copies the arrays of a TerrainBorderMarkerBox into one mesh and queues it for drawing. Apply
 * only records how much has changed; the next DrawMesh that gets past its checks copies the data,
 * then refreshes the mesh's parts and bounds.
 */
using System.Runtime.InteropServices;

namespace Qorlith;

/// <summary>Draws the territory borders. It shows the old ones until the new ones are complete and applied.</summary>
public class TerrainMarkerBoxDrawer
{
    private readonly WorldData mWorld;
    private readonly TerrainBorderMarkerBox mMarkerBox;
    private MarkerState mState = MarkerState.Unchanged;

    public TerrainMarkerBoxDrawer(WorldData world, TerrainBorderMarkerBox box)
    {
        (mWorld, mMarkerBox) = (world, box);
        // The lists get their full length here, because UpdateMesh copies over their spans, and
        // CopyTo throws when the span is shorter than its source.
        Mesh.Positions.AddRange(box.Vs);
        Mesh.Uvs.AddRange(box.Us);
        Mesh.Colors.AddRange(box.Cs);
        Mesh.Indices.AddRange(box.Ts);
    }

    public Mesh Mesh { get; } = new() { Name = "[3DT]TerrainMarkerBoxDrawer_Mesh", Parts = [] };

    /// <summary>Takes over the box's change, on top of one that is still waiting.</summary>
    public void Apply()
    {
        // The lower value wins: a ColorsChanged that follows a waiting AllChanged must not replace
        // it, or the new positions would miss the mesh.
        if (mMarkerBox.State < mState)
            mState = mMarkerBox.State;
        mMarkerBox.ResetState();
    }

    public void DrawMesh(Vector3 bcenter, float bsize)
    {
        // Leaving before UpdateMesh keeps mState, so a change waits until the borders are shown.
        if (!mWorld.NeedShowMarkerBox || mWorld.MarkerBoxMat is null)
            return;
        if (UpdateMesh())
            MeshCombine.UpdateMeshBounds(Mesh, bcenter, bsize);
        RenderPipeline.QueueMesh(Mesh, Matrix.Identity, mWorld.MarkerBoxMat, 0);
    }

    private bool UpdateMesh()
    {
        if (mState == MarkerState.Unchanged)
            return false;
        if (mState == MarkerState.AllChanged)
        {
            mMarkerBox.Vs.CopyTo(CollectionsMarshal.AsSpan(Mesh.Positions));
            mMarkerBox.Us.CopyTo(CollectionsMarshal.AsSpan(Mesh.Uvs));
            Mesh.MarkDirty(MeshBuffers.All);
        }
        mMarkerBox.Cs.CopyTo(CollectionsMarshal.AsSpan(Mesh.Colors));
        Mesh.MarkDirty(MeshBuffers.Colors);
        MeshCombine.UpdateParts(Mesh, mMarkerBox.BoxCount);
        mState = MarkerState.Unchanged;
        return true;
    }
}
