namespace Orvane;

/// <summary>The battle's timers.</summary>
public class OrvTimerMgr : OrvManager
{
}
