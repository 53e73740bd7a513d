/*
 * Gives each public field of a row a number of its own, converts the row with ToProtoMsg and
 * compares each member of the report with the field of the same name, so that two swapped values
 * show.
 */
using System.Reflection;

namespace Orvane.Tests.Battle.Skills;

/// <summary>Servers check a battle by the rows that it used.</summary>
public class ReportedRowTests
{
    [Fact]
    public void EachValueOfARowIsReportedUnderItsOwnName()
    {
        Check(new OrvSkillWeaponData(), row => row.ToProtoMsg());
        Check(new OrvSkillExplodeData(), row => row.ToProtoMsg());
        Check(new OrvSkillBuffData(), row => row.ToProtoMsg());
    }

    private static void Check<TRow, TReport>(TRow row, Func<TRow, TReport> report) where TRow : OrvData where TReport : class
    {
        Dictionary<string, object> values = [];
        foreach (FieldInfo field in typeof(TRow).GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            object value = Convert.ChangeType(values.Count + 1, field.FieldType);
            field.SetValue(row, value);
            // Turns _wDamage into damage, the form compared below. The _w has to go first: with
            // the underscore trimmed before it, the w would stay. Two fields that end up with one
            // name make Add throw.
            values.Add(field.Name.Replace("_w", "").TrimStart('_').ToLowerInvariant(), value);
        }

        TReport reported = report(row);

        foreach (PropertyInfo member in typeof(TReport).GetProperties())
        {
            // The report itself counts the uses.
            if (member.Name != "count" && values.TryGetValue(member.Name.ToLowerInvariant(), out object? expected))
                Assert.Equal($"{member.Name} {expected}", $"{member.Name} {member.GetValue(reported)}");
            else
                Assert.Contains(member.Name, (string[])["count", "Address"]);
        }
    }
}
