namespace Engine;

/// <summary>
/// Gives particles and models a place among the widgets: whatever renderers its object and those below have, they cover
/// widgets of a lower depth and are covered by higher ones.
/// </summary>
public sealed class ParticleWidget : Widget
{
    private readonly List<Renderer> renderers = [];
    private int queue;

    internal override bool IsAlone => true;

    /// <summary>Looks for renderers anew: after some have been added.</summary>
    public void RefreshRenderers() => queue = 0;

    internal override void Draw(QuadList quads)
    {
    }

    internal override void TakeQueue(int queue)
    {
        if (this.queue == queue)
            return;
        this.queue = queue;
        renderers.Clear();
        Owner.GetAll(renderers, inactiveToo: true);
        foreach (Renderer renderer in renderers)
        {
            if (renderer.Material is { } material)
                material.RenderQueue = queue;
        }
    }
}
