/*
 * Stores an OrvAddPlayerInfoEvent node as an asset; EEventFactory makes it for SEAT_AddPlayerInfo.
 */
namespace Qorlith;

public class EAddPlayerInfoDataShell : EDataShell<OrvAddPlayerInfoEvent>;
