/*
 * Stores a node typed as OrvEData, the type whose position and facing EPlacedShell copies.
 */
namespace Qorlith;

public class ENormalDataShell : EDataShell<OrvEData>;
