namespace Engine;

/// <summary>A run of a mesh's <see cref="Mesh.Indices"/>.</summary>
public readonly record struct IndexRange(int First, int Count)
{
    public int End => First + Count;
}
