namespace Orvane.SLGPVP;

/// <summary>What one army of one player lost and won in a battle.</summary>
public class OrvSLGAccount(OrvSLGPlayer player, in OrvArmy army)
{
    public long DeadCount;
    public long KillCount;
    public int InjuredNum;

    /// <summary>The experience that the dead are worth to the enemy; reviving them doesn't lower it.</summary>
    public float Exp;

    /// <summary>The battle force that went with the dead.</summary>
    public float LossForce;

    private readonly OrvArmy mArmy = army;

    public OrvSLGPlayer Player => player;
    public ref readonly OrvArmy Army => ref mArmy;
    public float TotalHp => mArmy.HP * mArmy.Count;

    /// <summary>The army's weight when its phalanx's losses are shared out.</summary>
    public float HurtFactor => TotalHp;
}
