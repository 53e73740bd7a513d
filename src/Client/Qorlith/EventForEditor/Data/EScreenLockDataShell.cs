/*
 * Stores an OrvScreenLockEvent node as an asset; EEventFactory makes it for SEAT_ScreenLock.
 */
namespace Qorlith;

public class EScreenLockDataShell : EDataShell<OrvScreenLockEvent>;
