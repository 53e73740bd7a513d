namespace Orvane;

public class OrvAddPlayerInfoEvent : OrvEData
{
    /// <summary>Seconds until the first gift.</summary>
    public double Time;

    public long Bullet;
    public long Population;

    // For every second after it.
    public long SecondBullet;
    public long SecondPopulation;
}
