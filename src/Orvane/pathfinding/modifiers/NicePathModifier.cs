using Engine;

namespace Orvane;

public abstract class NicePathModifier : IPathModifier
{
    public NiceSeeker? seeker;
    public int priority;

    public virtual int Priority
    {
        get => priority;
        set => priority = value;
    }

    public abstract ModifierData input { get; }
    public abstract ModifierData output { get; }

    /// <summary>Lets the modifier work on a requester's paths.</summary>
    public void Awake(NiceSeeker? s)
    {
        seeker = s;
        s?.RegisterModifier(this);
    }

    public void OnDestroy() => seeker?.DeregisterModifier(this);

    public virtual void PreProcess(Path p)
    {
    }

    public abstract void Apply(Path p, ModifierData source);

    /// <summary>Gives a path other points; the old list goes back to its pool.</summary>
    protected static void ReplacePoints(Path p, List<Vector3> points)
    {
        if (points == p.vectorPath)
            return;
        ListPool<Vector3>.Release(p.vectorPath);
        p.vectorPath = points;
    }
}
