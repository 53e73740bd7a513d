namespace Qorlith;

/// <summary>Tells which pool a thing belongs to.</summary>
public class QorPoolTag : Component
{
    public string PoolName = "";
}
