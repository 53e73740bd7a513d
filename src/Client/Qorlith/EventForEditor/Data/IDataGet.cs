namespace Qorlith;

/// <summary>Owns the node of a level event.</summary>
public interface IDataGet
{
    OrvENode? GetData();

    /// <exception cref="InvalidCastException">The node is of another kind than this holds.</exception>
    void SetData(OrvENode? node);
}
