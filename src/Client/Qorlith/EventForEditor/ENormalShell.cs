/*
 * Serves the kinds of event for which EEventFactory has no special shell.
 */
namespace Qorlith;

public class ENormalShell : EPlacedShell;
