namespace Qorlith;

/// <summary>One pooled instance.</summary>
public class QorInsUnit
{
    /// <summary>It is in use.</summary>
    public bool Activated;

    /// <summary>For its current user; cleared when it is released.</summary>
    public string TempTag = "";

    public SceneObject? Cache;
    public bool Manual_Destroy;

    /// <param name="bind_node">Where it waits unless it is handed out at once.</param>
    public void init(SceneObject cache, bool activated, SceneObject bind_node, bool manual)
    {
        Cache = cache;
        Activated = activated;
        Manual_Destroy = manual;
        if (activated)
            QorPoolUnit.ResetTransform(cache);
        else
            QorPoolUnit.Binding(cache, bind_node);
    }
}
