/*
 * Stores an OrvCreatBuildEvent node as an asset; EEventFactory makes it for SEAT_CreateBuild.
 */
namespace Qorlith;

public class ECreatBuildDataShell : EDataShell<OrvCreatBuildEvent>;
