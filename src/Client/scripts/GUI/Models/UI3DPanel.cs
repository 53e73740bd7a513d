using Qorlith;

/// <summary>Tells the models on the panel beside it which render queue lies just above its widgets.</summary>
public class UI3DPanel : Component
{
    private const string SharedSuffix = "_ui3d";

    /// <summary>How many render queues the models may use above the panel.</summary>
    public int AddRQueueRange;

    /// <summary>Added by the first model that wants to be batched.</summary>
    public QorBatchMgr? BatchMgr;

    public Action? onRenderQueueChange;

    private readonly Dictionary<string, Material> sharedMaterials = [];
    private Panel? panel;

    /// <summary>The first queue above the panel's widgets; -1 until it is known.</summary>
    public int PRenderQueue { get; private set; } = -1;

    public int MaxRenderQueue => PRenderQueue + (panel?.ReservedQueues ?? 0);

    public void Init()
    {
        panel ??= Get<Panel>();
        panel?.ReservedQueues = AddRQueueRange;
        PRenderQueue = -1;
    }

    /// <summary>One copy of a material for all models of this panel, so that their queue affects no other renderer.</summary>
    public Material? CreateOrGetShareMat(Material? source)
    {
        if (IsDestroyed || source == null)
            return source;
        string key = source.Name.Replace(" ", "");
        if (key.IndexOf('(') is > 0 and int bracket)
            key = key[..bracket];
        key = key.Replace(SharedSuffix, "") + SharedSuffix;
        if (!sharedMaterials.TryGetValue(key, out Material? copy))
        {
            sharedMaterials[key] = copy = source.Copy();
            copy.Name = key;
        }
        return copy;
    }

    public void ClearShareMat()
    {
        foreach (Material material in sharedMaterials.Values)
            material.Destroy();
        sharedMaterials.Clear();
    }

    protected override void OnCreate() => Init();

    protected override void OnLateUpdate()
    {
        // A panel has no queue before it is first drawn.
        if (panel == null || panel.StartingQueue == 0 || PRenderQueue == panel.StartingQueue + panel.DrawCount)
            return;
        PRenderQueue = panel.StartingQueue + panel.DrawCount;
        onRenderQueueChange?.Invoke();
    }

    protected override void OnDestroyed()
    {
        ClearShareMat();
        onRenderQueueChange = null;
    }
}
