namespace Orvane;

/// <summary>The behaviour of an explosion.</summary>
public class OrvSkillExplode : OrvAI
{
}
