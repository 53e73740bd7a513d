namespace Qorlith;

/// <summary>The ribbon behind one object. It outlasts the object until its last point has faded.</summary>
public class PCTrailObj(SceneObject target, PCTrailRendererData data)
{
    public PCTrail Trail { get; } = new(data);

    public bool IsFinished => target == null && Trail.Count == 0;

    public void Update()
    {
        Trail.DropExpired();
        if (target != null && target.ActiveInScene)
            Trail.Add(target.Position);
    }
}
