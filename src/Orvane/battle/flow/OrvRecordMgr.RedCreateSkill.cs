/*
 * Carries one explosion of a cast as a command string and makes it when played. A cast is an array
 * of these: OrvPlayer.RequestCast4RedCmd takes team and slot from the first, settles the cost if
 * the cast is the player's own, then plays each. ToString and SubParse have to keep the same field
 * order.
 */
using System.Globalization;

namespace Orvane;

public partial class OrvRecordMgr
{
    /// <summary>One explosion of a player's skill.</summary>
    public class RedCreateSkill : RedCommand
    {
        public float weaponAntiDefense = -1;
        public float attackWeaponCoef = -1;
        public int damageType = -1;
        public float inheritDamage = -1;
        public float subjoinTime = -1;

        /// <summary>The slot of the skill that was cast; -1 for none.</summary>
        public int castSkill = -1;

        public override int GetCmdType() => (int)RedCmdType.RCT_Skill;

        /// <summary>
        /// The slot isn't passed on, since paying for the cast is left to OrvPlayer.
        /// </summary>
        public override void Play(OrvRoot root) => root.SkillMgr.CreateExplode(
            id, pos, dir, teamid, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, subjoinTime);

        public override bool IsKnown(OrvRoot root) => root.SkillMgr.GetExplodeData(id) is not null;

        public override void SubParse(int index, string text)
        {
            switch (index)
            {
                case 4: weaponAntiDefense = OrvRecordText.ReadNumber(text); break;
                case 5: attackWeaponCoef = OrvRecordText.ReadNumber(text); break;
                case 6: damageType = RawTable.Whole<int>(text); break;
                case 7: inheritDamage = OrvRecordText.ReadNumber(text); break;
                case 8: subjoinTime = OrvRecordText.ReadNumber(text); break;
                case 9: castSkill = RawTable.Whole<int>(text); break;
            }
        }

        /// <summary>
        /// The base writes fields 0 to 3, so these are 4 to 9. G7 keeps seven significant digits:
        /// 0.123456789 is read back as 0.1234568.
        /// </summary>
        public override string ToString() => string.Create(
            CultureInfo.InvariantCulture,
            $"{base.ToString()};{weaponAntiDefense:G7};{attackWeaponCoef:G7};" +
            $"{damageType};{inheritDamage:G7};{subjoinTime:G7};{castSkill}");
    }
}
