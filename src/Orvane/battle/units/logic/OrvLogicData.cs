/*
 * Turns two strings of a table row into a unit's behaviours. The first call of FillAIForAIer
 * parses them into pairs of kind and record, and each call then makes new behaviours from those
 * pairs. With AITypes "1;4" and Param "4?2.5;7", kind 1 gets a default record and kind 4 parses
 * "2.5;7".
 */
using System.Globalization;
using static Orvane.OrvDefineLogicAITypes;

namespace Orvane;

/// <summary>The behaviours of a unit, in the order in which they run.</summary>
public class OrvLogicData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string AITypes = ""; // kinds, separated by ";"
    [OrvTaDataCfg(2, SPT_STR)] public string Param = ""; // "kind?values", separated by "|"

    /// <summary>For units that do nothing.</summary>
    internal static readonly OrvLogicData Nothing = new();

    /// <summary>Read once, for all units of the row.</summary>
    private List<(int Kind, OrvLogicAIData Values)>? behaviours;

    public void FillAIForAIer(OrvAIer aier, object[] paras)
    {
        // An empty result is kept too, so changing the strings after the first call has no effect.
        foreach ((int kind, OrvLogicAIData values) in behaviours ??= Parse())
            aier.AddAI(CreateAI(kind, aier, values));
    }

    private List<(int Kind, OrvLogicAIData Values)> Parse()
    {
        List<(int, OrvLogicAIData)> parsed = [];
        if (string.IsNullOrEmpty(AITypes))
            return parsed;
        Dictionary<int, OrvLogicAIData> records = ToParam(Param);
        foreach (int kind in OrvRowText.Integers(AITypes).Where(IsKind))
        {
            // The default record is stored as well, so a kind listed again shares it and its error
            // is logged once.
            if (!records.TryGetValue(kind, out OrvLogicAIData? values))
                records.Add(kind, values = DefaultParam(kind));
            parsed.Add((kind, values));
        }
        return parsed;
    }

    private OrvLogicAIData DefaultParam(int kind)
    {
        // The others do as well without values.
        if ((SUAType)kind is SUAType.SUAT_TEM_SHIELD or SUAType.SUAT_AUTOBUFF or SUAType.SUAT_ULA_Machine)
            DebugUtils.LogError($"tAIParamCfg gives behaviour {kind} of row {id} no values");
        return CreateParam(kind);
    }

    private static Dictionary<int, OrvLogicAIData> ToParam(string? text)
    {
        Dictionary<int, OrvLogicAIData> records = [];
        foreach (string entry in string.IsNullOrEmpty(text) ? [] : text.Split('|'))
        {
            // Only entries with exactly one "?" count; "4" or "4?1?2" is passed over without a
            // log.
            if (entry.Split('?') is not [string kindText, string values])
                continue;
            if (!int.TryParse(kindText, NumberStyles.Integer, CultureInfo.InvariantCulture, out int kind))
            {
                DebugUtils.LogError($"\"{kindText}\" in \"{text}\" is no kind of behaviour");
                continue;
            }
            // Must come before CreateParam, which would throw for an unknown kind.
            if (!IsKind(kind))
                continue;
            OrvLogicAIData record = CreateParam(kind);
            record.Parse(values);
            // TryAdd keeps the earlier record, so a repeated kind is parsed but its values are
            // dropped.
            if (!records.TryAdd(kind, record))
                DebugUtils.LogError($"\"{text}\" sets behaviour {kind} twice: the first counts");
        }
        return records;
    }
}
