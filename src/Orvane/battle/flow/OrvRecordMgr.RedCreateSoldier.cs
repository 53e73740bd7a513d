/*
 * Carries one deployed unit as a command string and creates it when played. OrvRecordMgr builds
 * the command from values or parses it from a string, and CanPlay asks IsKnown before a batch is
 * run. A field added to ToString needs its index in SubParse, or strings are read wrongly.
 */
using System.Globalization;
using Engine;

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

        /// <summary>A battle that is recorded keeps it too, like everything that is done to it from outside.</summary>
        public override void Play(OrvRoot root)
        {
            OrvRecordMgr record = root.RecordMgr;
            // The unit is made from the rounded values that the record will hold; with the full
            // ones a replay would differ. When nothing is being kept, they pass unchanged.
            Vector3 position = record.AsRecorded(pos), direction = record.AsRecorded(dir);
            float born = record.AsRecorded(born_time);
            OrvUnit? unit = root.UnitMgr.CreateUnitParam().UnitData(id).Pos(position).Dir(direction).Teamid(teamid)
                .Tag(travelable_tags).Born(born).GuideTarget(guideTarget).InitalState(initalState).GenerateUnit();
            // A unit that couldn't be made is not recorded either.
            if (unit is null)
                return;
            unit.Active();
            record.RecordSoldier(
                id, position, direction, teamid, travelable_tags, born, guideTarget, initalState);
        }

        public override bool IsKnown(OrvRoot root) => root.UnitMgr.UnitTableData?.GetData(id) is not null;

        public override void SubParse(int index, string text)
        {
            switch (index)
            {
                case 4: travelable_tags = OrvRecordText.ReadText(text); break;
                case 5: born_time = OrvRecordText.ReadNumber(text); break;
                // Anything but True or False throws a FormatException, on which Str2RedCmd returns
                // no commands and LoadRecord stops reading.
                case 6: guideTarget = bool.Parse(text); break;
                case 7: initalState = RawTable.Whole<int>(text); break;
            }
        }

        public override string ToString() => string.Create(
            CultureInfo.InvariantCulture,
            $"{base.ToString()};{OrvRecordText.Write(travelable_tags)};{born_time:G7};{guideTarget};{initalState}");
    }
}
