namespace Orvane;

/// <summary>The spaces in which a battle's units are found by place.</summary>
public class OrvSpaceList
{
    public OrvSpaceList(fInt splitCount, fInt x, fInt y, fInt width, fInt length)
    {
    }

    public void UpdateBarrierSpace()
    {
    }

    public void UpdateShieldSpace()
    {
    }

    public void UpdateTeamSpace()
    {
    }

    public void Clear()
    {
    }
}
