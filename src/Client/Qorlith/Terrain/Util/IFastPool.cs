namespace Qorlith;

/// <summary>Something that a <see cref="FastPool{T}"/> keeps.</summary>
public interface IFastPool
{
    /// <summary>Its index in the pool.</summary>
    int poolIndex { get; set; }

    /// <summary>It is handed out, for the first time or again.</summary>
    void OnReset();
}
