namespace Engine;

/// <summary>What lies between a widget and its panel.</summary>
internal readonly struct PathToPanel
{
    /// <summary>From the widget's space to the panel's.</summary>
    public readonly Matrix Transform;

    /// <summary>The widget's own with those of all widgets above.</summary>
    public readonly float Alpha;

    /// <summary>Another number when other objects stand in between.</summary>
    public readonly int Objects;

    /// <summary>False when the panel isn't above, or when a nearer one is.</summary>
    public readonly bool Arrives;

    public PathToPanel(Widget widget, Panel panel)
    {
        var place = new TransformChain();
        Alpha = widget.Alpha;
        for (SceneObject? at = widget.Owner; at is not null; at = at.Parent)
        {
            if (!ReferenceEquals(at, widget.Owner) && at.Get<Widget>() is { } above)
                Alpha *= above.Alpha;
            if (at.Get<Panel>() is { IsActive: true } nearest)
            {
                Arrives = ReferenceEquals(nearest, panel);
                break;
            }
            Objects = HashCode.Combine(Objects, at.InstanceId);
            place.Add(at);
        }
        Transform = place.Matrix;
    }
}
