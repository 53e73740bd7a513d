namespace Engine;

/// <summary>
/// Gives particles and models a place among the widgets: whatever renderers its object and those below have, they cover
/// widgets of a lower depth and are covered by higher ones. One further down has those below it for itself.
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
