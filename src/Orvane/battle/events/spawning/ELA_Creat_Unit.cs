/*
 * Generates and activates its unit when the event starts, with the level's team number translated
 * by GetPVPTeam.
 */
namespace Orvane;

/// <summary>Sends one unit.</summary>
public class ELA_Creat_Unit(OrvAIer aier, OrvAIBase? data) : OrvEventBase<OrvEDCreateUnit>(aier, data)
{
    protected override void OnStart()
    {
        OrvUnit? unit = Root.UnitMgr.CreateUnitParam().UnitData((int)Data.UnitTableID).Pos(Data.Place).Dir(Data.Facing)
            .Teamid(Root.Battle.GetPVPTeam((int)Data.TeamID)).Tag(Data.UnitTag).Born((float)Data.BornTime)
            .InitalState((int)Data.BornState).GenerateUnit();
        if (unit is null)
            LogFault($"there is no unit {Data.UnitTableID}");
        // Without a unit only this step is skipped; the hint is still sent.
        unit?.Active();
        SendHint(Data.CreateHint);
    }
}
