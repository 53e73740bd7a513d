/*
 * Gives game-over events a component type of their own; EPlacedShell does the copying.
 */
namespace Qorlith;

public class EGameOverShell : EPlacedShell;
