namespace Engine;

/// <summary>A piece of a combined mesh that cameras cull on its own.</summary>
/// <param name="Indices">Its triangles.</param>
/// <param name="Bounds">Around all that its shader draws of it: in the mesh's space, or the world's if it follows bones.</param>
public readonly record struct MeshPart(IndexRange Indices, BoundingBox Bounds);
