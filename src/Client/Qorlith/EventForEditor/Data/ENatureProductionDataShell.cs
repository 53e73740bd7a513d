/*
 * Stores an OrvEDNatureProduction node as an asset; EEventFactory makes it for
 * SEAT_Nature_Production.
 */
namespace Qorlith;

public class ENatureProductionDataShell : EDataShell<OrvEDNatureProduction>;
