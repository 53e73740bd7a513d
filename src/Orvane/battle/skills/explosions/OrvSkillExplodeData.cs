using ProtoMsg;

namespace Orvane;

/// <summary>An effect on an area.</summary>
public class OrvSkillExplodeData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_INT)] public int _wFriendDamage; // whom it hits: 0 enemies, 1 friends, 2 all
    // Classes of units that it hits, separated by ";"; with "!" those that it spares. Empty: all.
    [OrvTaDataCfg(2, SPT_STR)] public string? _SelectedTargetType;
    [OrvTaDataCfg(3, SPT_INT)] public int _wDamage;
    [OrvTaDataCfg(4, SPT_INT)] public int _wDamageType;
    [OrvTaDataCfg(5, SPT_INT)] public int _wShowType;
    [OrvTaDataCfg(6, SPT_FLOAT)] public float _wDamageRadius; // half the side of the square
    [OrvTaDataCfg(7, SPT_INT)] public int _wDebuff; // 0: none
    [OrvTaDataCfg(8, SPT_INT)] public int _wAreaAura; // only reported
    [OrvTaDataCfg(9, SPT_STR)] public string? _wExplodePrefab;
    [OrvTaDataCfg(10, SPT_FLOAT)] public float _wIntervalTime; // seconds between hits; 0: hits once
    [OrvTaDataCfg(11, SPT_FLOAT)] public float _wTotalTime; // seconds
    [OrvTaDataCfg(12, SPT_FLOAT)] public float _wDelayTime; // seconds
    [OrvTaDataCfg(13, SPT_INT)] public int _wSpecialType; // 0: none
    [OrvTaDataCfg(14, SPT_STR)] public string? _wSpecialParam; // values, separated by ";"

    private List<int>? mSelectTargetTypes;
    private List<int>? mIgnoreTargetTypes;
    private fInt[]? mSpecialParams;
    private List<int>[]? mSpecialLists;

    /// <summary>Classes of units that it hits; empty for all.</summary>
    public List<int> SelectTargetTypes => mSelectTargetTypes ??= ParseTargetTypes(false);

    public List<int> IgnoreTargetTypes => mIgnoreTargetTypes ??= ParseTargetTypes(true);

    /// <summary>The values of the special effect.</summary>
    public fInt[] SpecialParams => mSpecialParams ??= ParseSpecialParams();

    /// <summary>The same for effects whose values are lists of ids, separated by "|".</summary>
    public List<int>[] SpecialLists => mSpecialLists ??=
        string.IsNullOrEmpty(_wSpecialParam) ? []
        : [.. _wSpecialParam.Split(';').Select(list => OrvRowText.Integers(list, '|'))];

    public void FillAIForAIer(OrvAIer aier, object[] paras) => aier.AddAI(OrvSkillExplode.Make(aier));

    public PBExplodeData ToProtoMsg() => new()
    {
        id = unchecked((uint)id),
        friendDamage = _wFriendDamage,
        damage = _wDamage,
        damageType = (uint)_wDamageType,
        damageRadius = _wDamageRadius,
        debuff = (uint)_wDebuff,
        areaAura = (uint)_wAreaAura,
        totalTime = _wTotalTime,
        intervalTime = _wIntervalTime,
        delayTime = _wDelayTime,
        specialType = (uint)_wSpecialType,
        specialParam = _wSpecialParam ?? "",
        selectedTargetType = _SelectedTargetType ?? "",
    };

    private List<int> ParseTargetTypes(bool ignored)
    {
        string[] entries = string.IsNullOrEmpty(_SelectedTargetType) ? [] : _SelectedTargetType.Split(';');
        return OrvRowText.Integers(
            string.Join(';', entries.Where(entry => entry.Contains('!') == ignored)).Replace("!", ""));
    }

    /// <summary>They are read by index, so one that isn't a number makes them all useless.</summary>
    private fInt[] ParseSpecialParams()
    {
        string[] pieces = string.IsNullOrEmpty(_wSpecialParam) ? [] : _wSpecialParam.Split(';');
        var values = new fInt[pieces.Length];
        for (int i = 0; i < pieces.Length; i++)
        {
            int whole = 0;
            float fraction = 0;
            // Ids have more digits than a float keeps.
            bool isWhole = !pieces[i].Contains('.');
            if (isWhole ? !OrvRowText.Read(pieces[i], ref whole) : !OrvRowText.Read(pieces[i], ref fraction))
                return [];
            values[i] = isWhole ? (fInt)whole : fraction;
        }
        return values;
    }
}
