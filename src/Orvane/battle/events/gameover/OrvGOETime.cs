namespace Orvane;

/// <summary>So many seconds have passed since the event began.</summary>
public class OrvGOETime : OrvGOEBase
{
    public double TimeCount;

    public OrvGOETime() => GoeType = 1;
}
