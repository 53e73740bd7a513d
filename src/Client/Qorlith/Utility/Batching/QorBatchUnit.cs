namespace Qorlith;

/// <summary>The copies of one model that are drawn together, while each moves by its own bones.</summary>
public class QorBatchUnit
{
    /// <param name="renderer">Its material names the batch.</param>
    public QorBatchUnit(Renderer renderer, SceneObject parent)
    {
        Name = (renderer.SharedMaterial?.Name ?? renderer.Name).Replace("(Source)", "", StringComparison.Ordinal);
        var owner = new SceneObject(Name);
        owner.SetParent(parent, keepWorldTransform: false);
        SkinCombiner = owner.Add<SkinnedBatch>();
    }

    public string Name { get; }

    /// <summary>It ends with the manager above it, and gives its members their own materials back.</summary>
    public SkinnedBatch SkinCombiner { get; }
}
