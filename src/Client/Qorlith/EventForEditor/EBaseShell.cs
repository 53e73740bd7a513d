namespace Qorlith;

/// <summary>A level event as a scene object, for editors: it copies between the object and the event's node.</summary>
public class EBaseShell : ETrfTag
{
    /// <summary>The event's id.</summary>
    public int index;

    public EEventMgrShell? Mgr;

    /// <summary>A value of <see cref="OrvDefineEventAITypes.SEAType"/>.</summary>
    public int Type;

    /// <summary>An <see cref="IDataGet"/>; made for <see cref="Type"/> when it is first needed.</summary>
    public DataAsset? Data;

    public bool isDestroy => IsDestroyed;

    protected OrvENode? Node => ((Data ??= EEventFactory.CreateData(Type)) as IDataGet)?.GetData();

    /// <summary>From the object to the node.</summary>
    public virtual void RefreshData()
    {
        if (Node is { } node)
            (node.id, node.TypeID, node.Enabled, node.Name) = (index, Type, Owner.Active, Owner.Name);
    }

    /// <summary>From the node to the object.</summary>
    public virtual void FillData()
    {
        if (Node is { } node)
            (index, Type, Owner.Active, Owner.Name) = ((int)node.id, (int)node.TypeID, node.Enabled, node.Name);
    }
}
