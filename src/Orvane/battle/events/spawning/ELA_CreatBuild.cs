/*
 * Does all its work when the event starts: it looks up the element, generates the building from
 * it, and hands over the slots and spaces that the level keeps under the same id.
 */
namespace Orvane;

/// <summary>Builds one of the level's elements, with its cover and on its ground.</summary>
public class ELA_CreatBuild(OrvAIer aier, OrvAIBase? data) : OrvEventBase<OrvCreatBuildEvent>(aier, data)
{
    protected override void OnStart()
    {
        int id = (int)Data.BuildUniqueId;
        OrvLevelData? level = Root.LevelData;
        if (level?.GetElementDataByUId(id) is not { } element)
        {
            LogFault($"the level has no element {id}");
        }
        else if (Build(element) is { } building)
        {
            if (level.SlotNode.TryGetValue(id, out List<OrvSlotNode>? places))
                building.mBuildAttribute!.SetSlotNode(places);
            if (level.SpaceMap.TryGetValue(id, out List<OrvLevelSpace>? ground))
            {
                building.mBuildAttribute!.SetBoundSpaces(ground);
                building.mBuildAttribute.mUniqId = id;
            }
            // Comes last, so that the building has its slots and ground before it becomes active.
            building.Active();
        }
        else
        {
            // Leaves without the hint, whereas a missing element is logged and the hint is still
            // sent.
            LogFault($"there is no building {element.tableId}");
            return;
        }
        SendHint(Data.CreateHint);
    }

    private OrvUnit? Build(OrvElementData element)
    {
        UnitParam param = Root.UnitMgr.CreateUnitParam().BuildData(element.tableId);
        // Without a building row the birth time falls back to 0.
        return param.Pos(element.position).Dir(element.forward).Teamid(Root.Battle.GetPVPTeam(element.teamId))
            .Tag(Data.BuildTag).Born(param.buildData?._unitDefenseBorn ?? 0).GuideTarget(Data.isTargetBuild).GenerateUnit();
    }
}
