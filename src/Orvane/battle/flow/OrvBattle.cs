namespace Orvane.Battle;

/// <summary>The battle's state, players and countdown.</summary>
public class OrvBattle : OrvManager
{

}
