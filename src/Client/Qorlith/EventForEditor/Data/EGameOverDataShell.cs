/*
 * Stores an OrvGameOverEvent node as an asset; EEventFactory makes it for SEAT_GameOver.
 */
namespace Qorlith;

public class EGameOverDataShell : EDataShell<OrvGameOverEvent>;
