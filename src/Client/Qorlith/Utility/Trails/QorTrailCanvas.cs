namespace Qorlith;

/// <summary>The panel on which the streaks of bullets lie. The lowest quality doesn't show it.</summary>
public class QorTrailCanvas : Component
{
    /// <summary>The template of a streak: it grows along x from a pivot at its bottom left.</summary>
    public Widget? TrailImage;

    private bool isvalid;

    public SceneObject Trf => Owner;

    /// <returns>Whether streaks are shown.</returns>
    public bool CheckQualityLevel()
    {
        isvalid = Enabled && TrailImage != null;
        return Owner.Active = BattleScenery.Quality > 0;
    }

    public QorTrailImageObj? CreateTrail()
    {
        if (!isvalid)
            return null;
        QorTrailImageObj trail = QorObjectPool<QorTrailImageObj>.Claim();
        trail.Init(this);
        return trail;
    }

    public void RemoveTrail(QorTrailImageObj? trail)
    {
        if (isvalid && trail is not null)
            QorObjectPool<QorTrailImageObj>.Release(trail);
    }

    /// <summary>Forgets the free streaks; their widgets go with this object.</summary>
    public void Clear()
    {
        if (isvalid)
            QorObjectPool<QorTrailImageObj>.Clear();
    }

    protected override void OnCreate() => CheckQualityLevel();
}
