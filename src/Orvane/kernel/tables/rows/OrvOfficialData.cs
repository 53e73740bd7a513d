/*
 * Carries one government office, tied to columns 1 to 6. Note that grade is a number but
 * appointGrade a raw string.
 */
namespace Orvane;

/// <summary>An office of the government.</summary>
public class OrvOfficialData : OrvData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? name;
    [OrvTaDataCfg(2, SPT_INT)] public int grade;
    [OrvTaDataCfg(3, SPT_INT)] public int buffid;
    [OrvTaDataCfg(4, SPT_STR)] public string? appointGrade;
    [OrvTaDataCfg(5, SPT_INT)] public int privilega;
    [OrvTaDataCfg(6, SPT_STR)] public string? icon;
}
