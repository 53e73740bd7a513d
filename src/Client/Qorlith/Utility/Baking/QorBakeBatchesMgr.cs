namespace Qorlith;

/// <summary>Merges the still meshes of models, one mesh for each material, and can step drivers that don't step themselves.</summary>
public class QorBakeBatchesMgr : QorSingletonBehaviour<QorBakeBatchesMgr>
{
    public bool NeedUPdateBakeObj = true;

    private readonly Dictionary<string, MergedMesh> mBatches = [];
    private readonly List<QorBakeObject> mBakes = [], mNeedUpdateObjs = [];

    public override bool IsAutoInit() => true;

    /// <summary>Queues a driver for the next <see cref="Batching"/>.</summary>
    public void AddBakeObj(QorBakeObject obj) => mBakes.Add(obj);

    /// <summary>Each merged mesh becomes what was queued since the last call, and nothing else.</summary>
    public void Batching()
    {
        mBakes.ForEach(BatchingBake);
        mBakes.Clear();
        foreach (MergedMesh batch in mBatches.Values)
        {
            batch.Rebuild();
            batch.Parts.Clear();
        }
    }

    /// <summary>Adds a driver's mesh, where it stands now, to the batch of its material.</summary>
    public void BatchingBake(QorBakeObject? bo)
    {
        if (bo == null || bo is not { BakeMesh: { } mesh, BakeMaterial: { } material })
            return;
        if (!mBatches.TryGetValue(material.Name, out MergedMesh? batch))
            mBatches.Add(material.Name, batch = new(material.Name, material.Copy(), bo.Owner.Layer, Owner));
        batch.Parts.Add((mesh, bo.Owner.LocalToWorld));
    }

    /// <summary>An enabled driver steps itself, and would be stepped twice.</summary>
    public void AddUpdateBakeObj(QorBakeObject obj) => mNeedUpdateObjs.Add(obj);

    public void RemoveUpdateBakeObj(QorBakeObject obj) => mNeedUpdateObjs.Remove(obj);

    public void UpdateBakeObjs()
    {
        for (int i = 0, count = mNeedUpdateObjs.Count; i < count && i < mNeedUpdateObjs.Count; i++)
            mNeedUpdateObjs[i].UpdateBakeObj(true);
    }

    protected override void OnUpdate()
    {
        if (NeedUPdateBakeObj)
            UpdateBakeObjs();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        mNeedUpdateObjs.Clear();
        foreach (MergedMesh batch in mBatches.Values)
            batch.Destroy();
    }
}
