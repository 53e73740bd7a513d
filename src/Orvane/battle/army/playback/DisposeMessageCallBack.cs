/*
 * Passes one battle message to a handler, which returns no result.
 */
namespace Orvane.SLGPVP;

public delegate void DisposeMessageCallBack(OrvSLGPVPMsg msg);
