namespace Engine;

/// <summary>A piece of a combined mesh that cameras cull on its own.</summary>
/// <param name="Indices">Its triangles.</param>
/// <param name="Bounds">In world space, around all that its shader draws of it.</param>
public readonly record struct MeshPart(IndexRange Indices, BoundingBox Bounds);
