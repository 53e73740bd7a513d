/*
 * Gives building events a component type of their own; EPlacedShell does the copying.
 */
namespace Qorlith;

public class ECreateBuildShell : EPlacedShell;
