/// <summary>Insets the widget beside it on one kind of device, such as one with a notch.</summary>
public class UIFitConfig : Component
{
    /// <summary>Looked for in the device's description.</summary>
    public string deviceKey = "";

    public int leftOffset, rightOffset;

    protected override void OnCreate()
    {
        Log.Info($"currentResolution width:{Screen.Width} height:{Screen.Height}");
        if (Get<Widget>() is not { } widget || deviceKey.Length == 0)
            return;
        if (!GUIMgr.Instance.GetSystemInfo().Contains(deviceKey, StringComparison.Ordinal))
            return;
        widget.LeftAnchor = new() { Target = widget.LeftAnchor?.Target, Relative = 0, Offset = leftOffset };
        widget.RightAnchor = new() { Target = widget.RightAnchor?.Target, Relative = 1, Offset = rightOffset };
        widget.Reanchor();
    }
}
