namespace Qorlith;

/// <summary>An event's node as an asset, so that an editor can store it with the level.</summary>
public abstract class EDataShell<TNode> : DataAsset, IDataGet where TNode : OrvENode, new()
{
    public TNode? Data = new();

    public OrvENode? GetData() => Data;

    public void SetData(OrvENode? node) => Data = (TNode?)node;
}
