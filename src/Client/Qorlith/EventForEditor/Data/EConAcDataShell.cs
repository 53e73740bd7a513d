/*
 * Stores an OrvEConAcData node as an asset; EEventFactory makes it for SEAT_ConditionAction.
 */
namespace Qorlith;

public class EConAcDataShell : EDataShell<OrvEConAcData>;
