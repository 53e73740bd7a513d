namespace Qorlith;

/// <summary>What a chunk has to do next.</summary>
public enum ChunkUpdateState
{
    CUS_NIL,

    /// <summary>It has moved: its vertices must follow.</summary>
    CUS_CHUNK_MESH,

    /// <summary>Its decoration must be collected.</summary>
    CHS_CHUNK_SPRITE,

    /// <summary>What it has collected must be pushed into the batches.</summary>
    CHS_CHANGE,
}
