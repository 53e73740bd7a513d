using ContentTool.Models;
using Engine;

namespace ContentTool.City;

/// <summary>A part of a building that swings or spins in a loop.</summary>
/// <param name="At">Its pivot.</param>
/// <param name="From">Its Euler angles in degrees, at the start and at the end.</param>
/// <param name="Seconds">From the beginning to the end.</param>
/// <param name="ComesBack">Whether it ping-pongs instead of restarting.</param>
public sealed record MovingPart(string Name, Vector3 At, Vector3 From, Vector3 To, float Seconds, bool ComesBack, Action<Sculptor> Build);
