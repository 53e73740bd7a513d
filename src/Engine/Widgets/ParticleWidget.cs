namespace Engine;

/// <summary>
/// Sorts particles and models among the widgets: the renderers on its object and descendants cover widgets of a lower depth and
/// are covered by higher ones. A nested one takes over its own subtree.
/// </summary>
public sealed class ParticleWidget : Widget
{
    private readonly List<Renderer> renderers = [];
    private int queue;

    internal override bool NeedsOwnBatch => true;

    internal override void Draw(QuadList quads)
    {
    }

    internal override void TakeQueue(int queue)
    {
        if (this.queue == queue)
            return;
        this.queue = queue;
        renderers.Clear();
        Owner.GetAll(renderers, includeInactive: true);
        renderers.RemoveAll(renderer => renderer.Owner.GetInParents<ParticleWidget>() != this);
        foreach (Renderer renderer in renderers)
        {
            if (renderer is ParticleEmitter source)
                source.ScalesWithParents = true;
            if (renderer.Material is { } material)
                material.RenderQueue = queue;
        }
    }
}
