namespace Qorlith;

/// <summary>Draws equal models of one screen together. Models are equal when their names are, up to the first parenthesis.</summary>
public class QorBatchMgr : Component
{
    private readonly Dictionary<string, QorBatchUnit> mMBUnits = [];

    /// <summary>It is ending: models needn't take themselves out.</summary>
    public bool IsDestroy => IsDestroyed;

    /// <summary>Makes a batch for this kind of model, unless there is one.</summary>
    /// <returns>False when the object is missing or draws nothing.</returns>
    public bool Register(SceneObject? obj)
    {
        if (obj == null || RendererOf(obj) is not { } renderer)
            return false;
        string key = KeyOf(obj);
        if (!mMBUnits.ContainsKey(key))
            mMBUnits.Add(key, new QorBatchUnit(renderer, Owner));
        return true;
    }

    /// <summary>A model of a kind that isn't registered keeps being drawn on its own.</summary>
    public void Add(SceneObject obj)
    {
        if (RendererOf(obj) is SkinnedRenderer renderer)
            mMBUnits.GetValueOrDefault(KeyOf(obj))?.SkinCombiner.Add(renderer);
    }

    public void Delete(SceneObject obj)
    {
        if (RendererOf(obj) is SkinnedRenderer renderer)
            mMBUnits.GetValueOrDefault(KeyOf(obj))?.SkinCombiner.Remove(renderer);
    }

    protected override void OnDestroyed()
    {
        foreach (QorBatchUnit batch in mMBUnits.Values)
        {
            if (batch.SkinCombiner != null)
                batch.SkinCombiner.Owner.Destroy();
        }
        mMBUnits.Clear();
    }

    private static Renderer? RendererOf(SceneObject obj) => obj.GetInChildren<Renderer>(includeInactive: true);

    private static string KeyOf(SceneObject obj)
    {
        string name = obj.Name.Replace(" ", "", StringComparison.Ordinal);
        int cut = name.IndexOf('(', StringComparison.Ordinal);
        return cut > 0 ? name[..cut] : name;
    }
}
