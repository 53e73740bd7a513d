namespace Qorlith;

/// <summary>Marks which pool an instance belongs to.</summary>
public class QorPoolTag : Component
{
    public string PoolName = "";
}
