using System.Globalization;

namespace Orvane;

public partial class OrvRecordMgr
{
    /// <summary>One unit of a group that a player deploys.</summary>
    public class RedCreateSoldier : RedCommand
    {
        public string travelable_tags = "";
        public float born_time;
        public bool guideTarget;
        public int initalState;

        public override int GetCmdType() => (int)RedCmdType.RCT_Soldier;

        public override void Play(OrvRoot root) => root.UnitMgr.CreateUnitParam().UnitData(id).Pos(pos).Dir(dir)
            .Teamid(teamid).Tag(travelable_tags).Born(born_time).GuideTarget(guideTarget).InitalState(initalState)
            .GenerateUnit()?.Active();

        public override bool IsKnown(OrvRoot root) => root.UnitMgr.UnitTableData?.GetData(id) is not null;

        public override void SubParse(int index, string text)
        {
            switch (index)
            {
                case 4: travelable_tags = OrvRecordText.ReadText(text); break;
                case 5: born_time = RawTable.Real(text); break;
                case 6: guideTarget = bool.Parse(text); break;
                case 7: initalState = RawTable.Whole<int>(text); break;
            }
        }

        public override string ToString() => string.Create(
            CultureInfo.InvariantCulture,
            $"{base.ToString()};{OrvRecordText.Write(travelable_tags)};{born_time:G7};{guideTarget};{initalState}");
    }
}
