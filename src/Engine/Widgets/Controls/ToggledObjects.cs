namespace Engine;

/// <summary>Switches objects with the toggle beside it: the pages of a window behind its tabs.</summary>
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
        toggle.Changed.Add(Follow);
        Follow();
    }

    protected internal override void OnDisabled() => Get<Toggle>()?.Changed.Remove(Follow);

    private void Follow()
    {
        bool isOn = Get<Toggle>()!.Value;
        foreach (SceneObject thing in On)
            thing.Active = isOn;
        foreach (SceneObject thing in Off)
            thing.Active = !isOn;
    }
}
