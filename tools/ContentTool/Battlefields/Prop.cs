using ContentTool.Models;
using Engine;

namespace ContentTool.Battlefields;

/// <summary>Something that stands on a battlefield and takes no part in the battle.</summary>
/// <param name="Room">How far around it nothing grows.</param>
public sealed record Prop(Vector2 At, float Turn, float Room, Action<Sculptor> Build);
