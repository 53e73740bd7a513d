namespace Engine;

/// <summary>A UI element: its edges can be anchored to other areas, and its alpha applies to its descendants.</summary>
public abstract class UiRect : UiArea
{
    public Anchor? LeftAnchor, RightAnchor, BottomAnchor, TopAnchor;

    /// <summary>
    /// Whether it follows its anchors whenever their areas change. Otherwise it does so only when it is enabled, when the window
    /// changes, and when <see cref="Reanchor"/> is called.
    /// </summary>
    public bool FollowsAnchors = true;

    private int anchoredVersion, anchoredFrame = -1;
    private bool isLoose;

    /// <summary>From 0 to 1; its descendants fade with it.</summary>
    [Serialized]
    public abstract float Alpha { get; set; }

    public bool HasAnchors => LeftAnchor is not null || RightAnchor is not null || BottomAnchor is not null || TopAnchor is not null;

    /// <summary>Its alpha multiplied with its ancestors'.</summary>
    public float AlphaInScene
    {
        get
        {
            float alpha = Alpha;
            for (SceneObject? at = Owner.Parent; at is not null; at = at.Parent)
            {
                if (at.Get<UiRect>() is { } ancestor)
                    alpha *= ancestor.Alpha;
            }
            return alpha;
        }
    }

    /// <summary>Whether <see cref="Widgets"/> has it among those that follow their anchors.</summary>
    internal bool IsRegistered { get; set; }

    /// <summary>Puts its edges where its anchors want them: after a change of the anchors.</summary>
    public void Reanchor()
    {
        isLoose = true;
        if (IsActive)
            Game.Widgets.AddAnchored(this);
    }

    /// <summary>Takes a new position and size, given in the parent's space.</summary>
    private protected abstract void Fill(Rect area);

    /// <summary>Updates its rectangle if any anchor target has changed.</summary>
    internal void FollowAnchors()
    {
        if (anchoredFrame == Clock.FrameCount && !isLoose)
            return;
        anchoredFrame = Clock.FrameCount;
        bool wasLoose = isLoose;
        isLoose = false;
        if (!wasLoose && !FollowsAnchors)
            return;
        int version = Owner.Parent?.ObserveTransform() ?? 0;
        var edges = new AnchorEdges(Owner, OwnArea());
        edges.Read(LeftAnchor, vertical: false, upper: false, ref version);
        edges.Read(RightAnchor, vertical: false, upper: true, ref version);
        edges.Read(BottomAnchor, vertical: true, upper: false, ref version);
        edges.Read(TopAnchor, vertical: true, upper: true, ref version);
        if (version == anchoredVersion && !wasLoose)
            return;
        anchoredVersion = version;
        Fill(edges.Resolve());
    }

    internal override void Register()
    {
        if (HasAnchors)
            Reanchor();
    }

    /// <summary>In the parent's space.</summary>
    private Rect OwnArea()
    {
        Rect area = Area ?? default;
        Vector3 at = Owner.LocalPosition, scale = Owner.LocalScale;
        return new(at.X + area.X * scale.X, at.Y + area.Y * scale.Y, area.Width * scale.X, area.Height * scale.Y);
    }
}
