namespace Engine;

/// <summary>What lies between a widget and its panel.</summary>
internal readonly struct WayToPanel
{
    /// <summary>From the widget's space to the panel's.</summary>
    public readonly Matrix Place;

    /// <summary>The widget's own with those of all widgets above.</summary>
    public readonly float Alpha;

    /// <summary>Another number when other objects stand in between.</summary>
    public readonly int Objects;

    /// <summary>False when the panel isn't above, or when a nearer one is.</summary>
    public readonly bool Arrives;

    public WayToPanel(Widget widget, Panel panel)
    {
        // Most widgets are neither turned nor tilted: then two vectors do the work of matrices.
        Vector3 move = default, scale = Vector3.One;
        Matrix turned = default;
        bool isTurned = false;
        Alpha = widget.Alpha;
        for (SceneObject? at = widget.Owner; at is not null; at = at.Parent)
        {
            if (!ReferenceEquals(at, widget.Owner) && at.Get<Widget>() is { } above)
                Alpha *= above.Alpha;
            if (at.Get<Panel>() is { IsOn: true } nearest)
            {
                Arrives = ReferenceEquals(nearest, panel);
                break;
            }
            Objects = HashCode.Combine(Objects, at.InstanceId);
            if (!isTurned && !at.LocalRotation.Equals(Quaternion.Identity))
            {
                isTurned = true;
                turned = Matrix.Place(move, Quaternion.Identity, scale);
            }
            if (isTurned)
            {
                turned = Matrix.Place(at.LocalPosition, at.LocalRotation, at.LocalScale) * turned;
                continue;
            }
            move = at.LocalPosition + Vector3.Scale(at.LocalScale, move);
            scale = Vector3.Scale(at.LocalScale, scale);
        }
        Place = isTurned ? turned : new() { M00 = scale.X, M11 = scale.Y, M22 = scale.Z, M03 = move.X, M13 = move.Y, M23 = move.Z, M33 = 1 };
    }
}
