namespace Engine;

/// <summary>Activates objects by the state of the toggle on its object: the pages of a window behind its tabs.</summary>
public sealed class ToggledObjects : Component
{
    /// <summary>Active while the toggle is on.</summary>
    public List<SceneObject> On = [];

    /// <summary>Active while it is off.</summary>
    public List<SceneObject> Off = [];

    protected internal override void OnEnabled()
    {
        if (Get<Toggle>() is not { } toggle)
            return;
        UiEventHandler.Add(toggle.Changed, Follow);
        Follow();
    }

    protected internal override void OnDisabled()
    {
        if (Get<Toggle>() is { } toggle)
            UiEventHandler.Remove(toggle.Changed, Follow);
    }

    private void Follow()
    {
        bool isOn = Get<Toggle>()!.Value;
        SetActive(On, isOn);
        SetActive(Off, !isOn);
    }

    /// <summary>A reference that the template couldn't resolve is null, and was logged with its file.</summary>
    private static void SetActive(List<SceneObject>? objects, bool active)
    {
        foreach (SceneObject? target in objects ?? [])
            target?.Active = active;
    }
}
