namespace Engine;

/// <summary>What accumulates along the hierarchy from a widget to its panel.</summary>
internal readonly struct PathToPanel
{
    /// <summary>From the widget's space to the panel's.</summary>
    public readonly Matrix Transform;

    /// <summary>The widget's alpha multiplied with that of its ancestor widgets.</summary>
    public readonly float Alpha;

    /// <summary>A hash of the objects in between: it changes when they do.</summary>
    public readonly int Objects;

    /// <summary>False when the panel isn't an ancestor, or when a nearer one is.</summary>
    public readonly bool Arrives;

    public PathToPanel(Widget widget, Panel panel)
    {
        var chain = new TransformChain();
        Alpha = widget.Alpha;
        for (SceneObject? at = widget.Owner; at is not null; at = at.Parent)
        {
            if (!ReferenceEquals(at, widget.Owner) && at.Get<Widget>() is { } ancestor)
                Alpha *= ancestor.Alpha;
            if (Panel.EnabledOn(at) is { } nearest)
            {
                Arrives = ReferenceEquals(nearest, panel);
                break;
            }
            Objects = HashCode.Combine(Objects, at.InstanceId);
            chain.Add(at);
        }
        Transform = chain.Matrix;
    }
}
