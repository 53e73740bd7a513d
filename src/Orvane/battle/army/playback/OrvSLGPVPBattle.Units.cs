using Engine;

namespace Orvane.SLGPVP;

public partial class OrvSLGPVPBattle
{
    private const string SoldierTag = "SLGPVP";
    private const string BuildingTag = "SLGPVP_BIG";

    /// <summary>World units a second at which figures slide over the grid.</summary>
    private const float Speed = 5;

    internal OrvUnit? CreateUnit(int id, Vector3 pos, Vector3 forward, int teamID) =>
        Generate(id, pos, forward, teamID, SoldierTag);

    /// <summary>Buildings are rows of the unit table here, too.</summary>
    internal OrvUnit? CreateBuild(int id, Vector3 pos, Vector3 forward, int teamID) =>
        Generate(id, pos, forward, teamID, BuildingTag);

    internal (int X, int Y) CellAt(Vector3 position)
    {
        GridMap.WorldToGridPos(position.To2D(), out int x, out int y);
        return (x, y);
    }

    /// <summary>Puts a unit on the grid, where it stands or as near as there is room. Null without room.</summary>
    internal OrvPVPUnit? CreatePvPUnit(OrvUnit unit, int size, OrvBattFigure?[] group)
    {
        var mover = new OrvPVPUnit(GridMap, size, unit) { Speed = Speed };
        (int x, int y) = CellAt(unit.CurPosV3);
        if (SetPVPUnit(mover, x, y, 0, 0, group, false))
            return mover;
        mover.Destroy();
        return null;
    }

    /// <summary>
    /// Places a unit at a cell, or anywhere in the block that reaches from there; else as near as there is room.
    /// </summary>
    /// <param name="group">When all is full, room is looked for around these.</param>
    internal bool SetPVPUnit(OrvPVPUnit mover, int cx, int cy, int w, int h, OrvBattFigure?[] group, bool random)
    {
        if (random)
            (cx, cy) = (cx + Within(w), cy + Within(h));
        cx = Math.Clamp(cx, 0, GridMap.Width - 1);
        cy = Math.Clamp(cy, 0, GridMap.Height - 1);
        if (mover.init(cx, cy))
            return true;
        OrvGridObj square = mover.GriObj;
        if (GridMap.FindValidityPos(cx, cy, square.size, square, out int x, out int y))
            return mover.init(x, y);
        foreach (OrvBattFigure? other in group)
            if (GridMap.FindValidityPosInRound(other?.Mover?.GriObj, square, out x, out y))
                return mover.init(x, y);
        return false;
    }

#pragma warning disable RS0030 // The playback is only a show: the resolver has decided the result, and no peer computes the scatter.
    /// <summary>A step into a block of so many cells; below 0 the block lies on the other side.</summary>
    private static int Within(int cells) => cells > 0 ? GameRandom.Range(0, cells - 1) : -GameRandom.Range(0, 1 - cells);
#pragma warning restore RS0030

    private OrvUnit? Generate(int id, Vector3 pos, Vector3 forward, int teamID, string tag) =>
        mRoot.UnitMgr.CreateUnitParam().UnitData(id).Pos(pos).Dir(forward).Teamid(teamID).Tag(tag).GenerateUnit();

    private void UnitHurtCallback(OrvUnit unit, float hurt) => OnHurtCallBack?.Invoke(unit, hurt);
}
