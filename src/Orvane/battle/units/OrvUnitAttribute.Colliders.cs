using Engine;

namespace Orvane.Unit;

/// <summary>The ground that a unit takes up, and what it sees from there.</summary>
public partial class OrvUnitAttribute
{
    protected readonly List<OrvCollider> mCollider = [];

    public List<OrvCollider> Collider => mCollider;

    public virtual OrvCollider? GetBaseCollider() => null;

    public virtual void RegisterQuadSpace()
    {
    }

    public virtual void RemoveQuadSpace()
    {
    }

    public virtual void UpdateQuadSpace()
    {
    }

    public OrvCollider? GetNearestCollider(Vector3 point) => throw new NotImplementedException();

    /// <summary>The first unit that no barrier hides.</summary>
    public OrvUnit? FiltUnit4Barrier(List<OrvCollider>? colliders) => throw new NotImplementedException();

    /// <summary>Appends up to so many units that no barrier hides.</summary>
    public void FiltUnit4Barriers(List<OrvUnit>? output, List<OrvCollider>? colliders, int maxcount) =>
        throw new NotImplementedException();

    /// <summary>Marks the ground under a standing unit for the path finder, once <see cref="CreateGUO"/> was called.</summary>
    public void LockSpace()
    {
    }

    public void UnlockSpace()
    {
    }

    public void CreateGUO(Vector3 centre) => throw new NotImplementedException();
}
