namespace Qorlith;

/// <summary>An event whose position and facing are those of its object.</summary>
public abstract class EPlacedShell : EBaseShell
{
    public override void RefreshData()
    {
        base.RefreshData();
        if (Node is OrvEData node)
            (node.Pos, node.Dir) = (new(Owner.Position), new(Owner.Forward));
    }

    public override void FillData()
    {
        base.FillData();
        if (Node is OrvEData node)
            (Owner.Position, Owner.Forward) = (node.Place, node.Facing);
    }
}
