/*
 * Stores an OrvCreatExplodeEvent node as an asset; EEventFactory makes it for SEAT_CreateExplode.
 */
namespace Qorlith;

public class ECreatExplodeDataShell : EDataShell<OrvCreatExplodeEvent>;
