/*
 * Stores an OrvEDCreateUnit node as an asset; EEventFactory makes it for SEAT_CreateUnit.
 */
namespace Qorlith;

public class ECreatUnitDataShell : EDataShell<OrvEDCreateUnit>;
