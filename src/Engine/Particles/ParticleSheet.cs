namespace Engine;

/// <summary>A flipbook: a grid of frames in a particle's texture, played from the upper left.</summary>
[Serialized]
public sealed class ParticleSheet
{
    public int Columns = 1;
    public int Rows = 1;

    /// <summary>How often a particle runs through them in its life. At 0 it keeps its first one.</summary>
    public float Cycles = 1;

    /// <summary>Each particle starts at a random frame: no two clouds look alike.</summary>
    public bool RandomStartFrame;

    /// <summary>When disabled, all particles show the first frame.</summary>
    public bool Enabled = true;

    internal int Count => Math.Max(1, Columns * Rows);

    /// <summary>The UV rectangle at a fraction of the lifetime: its corner, then its size.</summary>
    internal Vector4 At(float life, int first)
    {
        int columns = Math.Max(1, Columns), rows = Math.Max(1, Rows);
        int frame = Enabled ? (first + (int)(life * Cycles * Count)) % Count : 0;
        return new((float)(frame % columns) / columns, 1 - (frame / columns + 1f) / rows, 1f / columns, 1f / rows);
    }
}
