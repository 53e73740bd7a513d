namespace Orvane;

/// <summary>Gives the player bullets and room for more units, once and then every second.</summary>
public class ELA_AddPlayerInfo(OrvAIer aier, OrvAIBase? data) : OrvEventBase<OrvAddPlayerInfoEvent>(aier, data)
{
    private bool isFirst = true;
    private float curcount;

    protected override void OnUpdateEvent(float _dt)
    {
        curcount += _dt;
        if (Data.Time > curcount)
            return;
        if (isFirst)
        {
            isFirst = false;
            if (!Give(Data.Bullet, Data.Population))
                return;
        }
        if (Data.Time + 1 > curcount || curcount <= 1)
            return;
        curcount--;
        Give(Data.SecondBullet, Data.SecondPopulation);
    }

    /// <summary>False when there is nothing to give.</summary>
    private bool Give(long bullets, long population)
    {
        if (bullets == 0 && population == 0)
            return false;
        Root.Battle.GetOrvPlayer()?.ReceiveFromLevel(bullets, population);
        return true;
    }
}
