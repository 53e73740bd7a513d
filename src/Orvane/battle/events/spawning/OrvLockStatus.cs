/*
 * ELA_ScreenLock compares an event's State with the number of Lock.
 */
namespace Orvane;

public enum OrvLockStatus
{
    Lock = 1,
    UnLock = 2,
}
