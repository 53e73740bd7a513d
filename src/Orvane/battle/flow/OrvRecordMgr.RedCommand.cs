using System.Globalization;
using Engine;

namespace Orvane;

public partial class OrvRecordMgr
{
    /// <summary>Something a player did to the battle, as string that every client plays alike.</summary>
    public class RedCommand
    {
        /// <summary>The row of what is made.</summary>
        public int id;

        public Vector3 pos;
        public Vector3 dir;
        public int teamid;

        /// <summary>When it was done; -1 as long as it wasn't.</summary>
        public float RedTime = -1;

        /// <summary>Whose command it is.</summary>
        public int CharaUid = -1;

        public virtual int GetCmdType() => -1;

        public virtual void Play(OrvRoot root)
        {
        }

        /// <summary>Whether the tables have the row.</summary>
        public virtual bool IsKnown(OrvRoot root) => true;

        /// <summary>Reads one of the values that only this kind of command has; its fields begin at index 4.</summary>
        /// <exception cref="FormatException">The string isn't such a value.</exception>
        public virtual void SubParse(int index, string text)
        {
        }

        public void RecordCurTime(float time) => RedTime = time;

        public void RecordCharaUid(int uid) => CharaUid = uid;

        /// <summary>Reads the values. What is missing keeps its default; what is too much may be a later version's.</summary>
        /// <exception cref="FormatException">One of them is damaged.</exception>
        public void Parse(string text)
        {
            string[] values = text.Split(';');
            for (int i = 0; i < values.Length; i++)
            {
                switch (i)
                {
                    case 0: id = RawTable.Whole<int>(values[i]); break;
                    case 1: pos = OrvRecordText.ReadVector(values[i]); break;
                    case 2: dir = OrvRecordText.ReadVector(values[i]); break;
                    case 3: teamid = RawTable.Whole<int>(values[i]); break;
                    default: SubParse(i, values[i]); break;
                }
            }
        }

        /// <summary>The time keeps all its digits: with fewer, many a command would come a tick late.</summary>
        public override string ToString() => string.Create(
            CultureInfo.InvariantCulture,
            $"{CharaUid}|{RedTime}|{GetCmdType()}:{id};{OrvRecordText.Write(pos)};{OrvRecordText.Write(dir)};{teamid}");
    }
}
