namespace Qorlith;

/// <summary>Something that a <see cref="QorObjectPool{T}"/> keeps.</summary>
public interface IPooledObject
{
    /// <summary>It has come back.</summary>
    void OnEnterPool();
}
