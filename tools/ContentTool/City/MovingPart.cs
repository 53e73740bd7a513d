using ContentTool.Models;
using Engine;

namespace ContentTool.City;

/// <summary>A part of a building that turns back and forth or all around, for ever.</summary>
/// <param name="At">Where it hangs.</param>
/// <param name="From">Its turn in degrees, at the beginning and at the end.</param>
/// <param name="Seconds">From the beginning to the end.</param>
/// <param name="ComesBack">Whether it then goes back, or begins again.</param>
public sealed record MovingPart(string Name, Vector3 At, Vector3 From, Vector3 To, float Seconds, bool ComesBack, Action<Sculptor> Build);
