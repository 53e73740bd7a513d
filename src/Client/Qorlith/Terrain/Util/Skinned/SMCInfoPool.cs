namespace Qorlith;

/// <summary>The map objects of one template. Each is instantiated when it is first claimed.</summary>
public sealed class SMCInfoPool
{
    private readonly int poolId;
    private readonly SMCInfo template;
    private readonly SceneObject root;
    private readonly StackCombineInt freeIndices;
    private SMCInfo?[] objects;

    public SMCInfoPool(int index, SMCInfo template, int size, SceneObject root)
    {
        poolId = index;
        this.template = template;
        this.root = root;
        objects = new SMCInfo[size];
        freeIndices = StackCombineInt.Filled(size);
    }

    /// <summary>How many objects can still be claimed.</summary>
    public int CountInPool => freeIndices.Count;

    /// <summary>A hidden object whose label shows the given entry or march; null when all are in use.</summary>
    public SMCInfo? Claim(int hudType, int dataIndex)
    {
        int index = freeIndices.Pop();
        if (index < 0)
            return null;
        if (objects[index] is not { } info)
            return objects[index] = Create(index, hudType, dataIndex);
        info.HUD.Show();
        info.RefreshLabel(hudType, dataIndex);
        info.HUD.Hide();
        return info;
    }

    public void Release(SMCInfo info)
    {
        if (info.indexPool < 0)
            return;
        SMCInfo pooled = objects[info.indexPool]!;
        freeIndices.Push(info.indexPool);
        pooled.Reset();
    }

    /// <summary>Takes their combiner places from all objects that aren't in use.</summary>
    public void ClearMeshCombineInPool(SMCombiner?[] combiners)
    {
        foreach (SMCInfo? info in objects)
        {
            if (info == null || info.isValid || info.indexCombiner < 0)
                continue;
            combiners[info.indexCombiner]!.Pop(info.index);
            info.ClearRenderInfo();
        }
    }

    /// <summary>Forgets all objects. Nothing can be claimed afterwards.</summary>
    public void Clear()
    {
        objects = [];
        freeIndices.Clear();
    }

    private SMCInfo Create(int index, int hudType, int dataIndex)
    {
        SMCInfo info = template.Owner.Instantiate(root).Get<SMCInfo>()!;
        info.Clear();
        info.indexPool = index;
        info.poolID = poolId;
        if (info.LowShadow != null)
            info.LowShadow.Active = GameSetting.instance.option.mQualityLevel <= 0;
        info.CreateLabel(hudType, dataIndex);
        info.Reset();
        return info;
    }
}
