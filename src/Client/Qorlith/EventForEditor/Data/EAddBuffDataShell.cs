/*
 * Stores an OrvAddBuffEvent node as an asset; EEventFactory makes it for SEAT_AddBuff.
 */
namespace Qorlith;

public class EAddBuffDataShell : EDataShell<OrvAddBuffEvent>;
