/*
 * Counts update time and sends a single lock message once Data.Time is reached; isRun then stops
 * all later updates.
 */
namespace Orvane;

/// <summary>Locks or unlocks the player's screen at some time.</summary>
public class ELA_ScreenLock(OrvAIer aier, OrvAIBase? data) : OrvEventBase<OrvScreenLockEvent>(aier, data)
{
    private bool isRun;
    private float curcount;

    protected override void OnUpdateEvent(float _dt)
    {
        if (isRun)
            return;
        // Compared before the step is added, so a Time of 0 acts in the first update.
        isRun = curcount >= Data.Time;
        curcount += _dt;
        if (isRun)
            Root.Orv2Qor.Collect(new OrvLockStatusMsg
            {
                status = Data.State == (long)OrvLockStatus.Lock ? OrvLockStatus.Lock : OrvLockStatus.UnLock,
            });
    }
}
