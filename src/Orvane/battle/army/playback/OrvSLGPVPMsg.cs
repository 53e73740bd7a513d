using Engine;

namespace Orvane.SLGPVP;

/// <summary>Something that the view of an army battle has to show, and where.</summary>
public sealed record OrvSLGPVPMsg(Vector3 pos, Vector3 forward, OrvSPMsgType type, object param);
