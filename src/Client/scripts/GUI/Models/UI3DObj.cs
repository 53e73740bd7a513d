using Qorlith;

/// <summary>
/// A model on a screen: it is drawn above the widgets of its panel and below those of the next. Don't put it below a
/// <see cref="ParticleWidget"/>, which sets the same render queues.
/// </summary>
public class UI3DObj : Component
{
    /// <summary>Its order among the panel's models.</summary>
    public int localRenderQueue;

    /// <summary>Publishes a projection with <see cref="FOV"/> to shaders, as "_PerspCamProj".</summary>
    public bool EnablePerspective;

    public float FOV;

    /// <summary>The screen's size when the component was created.</summary>
    public Vector2 DefaultWH = new(16, 9);

    /// <summary>Hands the model to the panel's batch manager.</summary>
    public bool SupportBatch;

    private readonly List<Renderer> renderers = [];
    private UI3DPanel? panel;

    /// <summary>Joins the panel above it, unless it has one or is inactive.</summary>
    public UI3DPanel? CreatePanel()
    {
        if (panel != null || !IsActive || Panel.Of(Owner) is not { } above)
            return panel;
        panel = above.Get<UI3DPanel>() ?? above.Add<UI3DPanel>();
        panel.onRenderQueueChange += RefrushRQ;
        CheckLayer();
        CollectMaterials();
        if (SupportBatch)
        {
            if (panel.BatchMgr == null)
                panel.BatchMgr = panel.Add<QorBatchMgr>();
            if (panel.BatchMgr.Register(Owner))
                panel.BatchMgr.Add(Owner);
        }
        return panel;
    }

    public void RefrushRQ()
    {
        if (panel == null || panel.PRenderQueue < 0)
            return;
        // Not the materials that were collected: models of one batch share the first one's.
        foreach (Renderer renderer in renderers)
            renderer.SharedMaterial?.RenderQueue = Math.Min(panel.MaxRenderQueue, panel.PRenderQueue + localRenderQueue + 1);
    }

    public void SetPerspective()
    {
        if (!EnablePerspective)
            return;
        float fov = FOV;
        if (Screen.Width % 4 == 0 && Screen.Height % 3 == 0)
            fov += FOV - FOV * Screen.Width / Screen.Height / (DefaultWH.X / DefaultWH.Y);
        Uniforms.Global.Set("_PerspCamProj", Matrix.Perspective(fov, aspect: 1, near: 0.1f, far: 500));
    }

    public void CheckLayer()
    {
        if (panel == null || panel.Owner.Layer == Owner.Layer)
            return;
        Log.Warning($"{Owner.Path} can't be on another layer than its panel, and is moved there. Give it a panel of its own instead.");
        Owner.Layer = panel.Owner.Layer;
    }

    protected override void OnCreate() => DefaultWH = new(Screen.Width, Screen.Height);

    protected override void OnEnabled()
    {
        CreatePanel();
        RefrushRQ();
    }

    protected override void OnStart()
    {
        OnEnabled();
        SetPerspective();
    }

    protected override void OnDisabled()
    {
        if (panel != null)
        {
            panel.onRenderQueueChange -= RefrushRQ;
            if (SupportBatch && panel.BatchMgr != null)
                panel.BatchMgr.Delete(Owner);
        }
        panel = null;
        renderers.Clear();
    }

    private void CollectMaterials()
    {
        renderers.Clear();
        Owner.GetAll(renderers, includeInactive: true);
        foreach (Renderer renderer in renderers)
        {
            if (renderer is ParticleEmitter)
                renderer.SortingOrder = 0;
            // Makes a copy of its own, so that the queue affects no other panel.
            _ = renderer.Material;
        }
    }
}
