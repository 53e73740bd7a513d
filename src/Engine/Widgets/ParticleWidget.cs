namespace Engine;

/// <summary>
/// Sorts particles and models among the widgets: the renderers on its object and descendants cover widgets of a lower depth and
/// are covered by higher ones. A nested one takes over its own subtree.
/// </summary>
public sealed class ParticleWidget : Widget
{
    private readonly List<Renderer> renderers = [];

    internal override bool NeedsOwnBatch => true;

    internal override void Draw(QuadList quads)
    {
    }

    internal override void TakeQueue(int queue)
    {
        // Also when the queue hasn't changed, since there may be new renderers.
        renderers.Clear();
        Owner.GetAll(renderers, includeInactive: true);
        foreach (Renderer renderer in renderers)
        {
            if (renderer.Owner.GetInParents<ParticleWidget>() != this)
                continue;
            if (renderer is ParticleEmitter source)
                source.ScalesWithParents = true;
            if (renderer.Material is { } material)
                material.RenderQueue = queue;
        }
    }
}
