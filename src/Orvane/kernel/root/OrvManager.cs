namespace Orvane;

/// <summary>A manager of a battle that keeps its root and has nothing to do until it says so.</summary>
public abstract class OrvManager : IOrvRootRegister
{
    protected OrvRoot mRoot = null!;

    public virtual void Initialize(OrvRoot root) => mRoot = root;

    public virtual void Start()
    {
    }

    public virtual void Clear()
    {
    }

    public virtual bool EnableRootUpdate() => true;

    public virtual void RUpdate(float _dt)
    {
    }

    public virtual void RLateUpdate(float _dt)
    {
    }

    public virtual void ClearMsg()
    {
    }

    public virtual void Pause(float _dt)
    {
    }
}
