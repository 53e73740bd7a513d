namespace Orvane.SLGPVP;

/// <summary>A hero whom a player sends along.</summary>
public class OrvSLGPVPHero
{
    public uint uid;
    public uint baseid;
    public uint level;
    public uint star;
    public uint grade;
    public uint skill_id;
    public uint[]? other_skill_ids;
}
