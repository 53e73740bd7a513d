namespace Orvane;

/// <summary>The battle's skills.</summary>
public class OrvSkillMgr : OrvManager
{

}
