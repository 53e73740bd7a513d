using ProtoMsg;

namespace Orvane;

/// <summary>A timed effect on one unit.</summary>
public class OrvSkillBuffData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_INT)] public int _wBuffType; // a unit has one place for each type
    [OrvTaDataCfg(2, SPT_FLOAT)] public float _wDuration; // seconds; below 0: until it is ended
    [OrvTaDataCfg(3, SPT_FLOAT)] public float _wFrequency; // seconds between two applications; 0: applied once
    [OrvTaDataCfg(4, SPT_INT)] public int _wSuperimposedMode;
    // What it changes, "attribute;value;mode", separated by "|".
    [OrvTaDataCfg(5, SPT_STR)] public string? _wModifyParams;
    [OrvTaDataCfg(6, SPT_INT)] public int _wMaxPlurality; // how many of its type a unit may carry; 0: any number
    [OrvTaDataCfg(7, SPT_STR)] public string? _wPrefabName;
    [OrvTaDataCfg(8, SPT_STR)] public string? _wLevelFuncParam; // three numbers, separated by ";"

    private List<ModifyParam>? mModifyParams;
    private LevelFuncParam? mLevelFuncParam;

    public List<ModifyParam> ModifyParams => mModifyParams ??= ParseModifyParams();

    public LevelFuncParam levelFuncParam => mLevelFuncParam ??= ParseLevelFunction();

    public void FillAIForAIer(OrvAIer aier, object[] paras) => aier.AddAI(OrvSkillBuff.Make(aier));

    public PBBuffData ToProtoMsg() => new()
    {
        id = unchecked((uint)id),
        maxPlurality = (uint)_wMaxPlurality,
        buffType = (uint)_wBuffType,
        duration = AsReported(_wDuration),
        frequency = AsReported(_wFrequency),
        superimposedMode = (uint)_wSuperimposedMode,
        modifyParams = _wModifyParams ?? "",
        levelFuncParam = _wLevelFuncParam ?? "",
    };

    /// <summary>Servers expect whole seconds, and -1 as the largest number without a sign.</summary>
    private static float AsReported(float seconds) => unchecked((uint)(int)seconds);

    private List<ModifyParam> ParseModifyParams()
    {
        List<ModifyParam> found = [];
        foreach (string entry in string.IsNullOrEmpty(_wModifyParams) ? [] : _wModifyParams.Split('|'))
        {
            string[] parts = entry.Split(';');
            int tag = 0, mode = 0;
            if (OrvRowText.Read(parts[0], ref tag) && (parts.Length < 3 || OrvRowText.Read(parts[2], ref mode)))
                found.Add(new(tag, parts.Length < 2 ? null : parts[1], (ModifyMode)mode));
        }
        return found;
    }

    private LevelFuncParam ParseLevelFunction()
    {
        float a = 0, b = 0, c = 0;
        string[] parts = (_wLevelFuncParam ?? "").Split(';');
        if (parts.Length == 3)
        {
            OrvRowText.Read(parts[0], ref a);
            OrvRowText.Read(parts[1], ref b);
            OrvRowText.Read(parts[2], ref c);
        }
        return new(a, b, c);
    }

    /// <summary>One attribute that a buff changes.</summary>
    public class ModifyParam(int tag, string? param, ModifyMode mode)
    {
        private OrvBuffValue mParam;
        private bool mIsParsed;

        /// <summary>The attribute, a value of <see cref="OrvDefineSkillTypes.BuffAffectType"/>.</summary>
        public int Tag => tag;

        public ModifyMode Mode => mode;

        /// <summary>The value, once <see cref="ParseParam"/> has read it.</summary>
        public ref readonly OrvBuffValue _Param => ref mParam;

        /// <summary>Reads the value as what the attribute holds; all attributes under a tag hold the same.</summary>
        public void ParseParam(OrvBuffAffectAttribute baa)
        {
            if (Volatile.Read(ref mIsParsed))
                return;
            // Battles on other threads share the row. They write the same value.
            mParam = baa.Parse(param);
            Volatile.Write(ref mIsParsed, true);
        }
    }

    /// <summary>What a level L adds to the buff's values: A·L² + B·L + C.</summary>
    public record LevelFuncParam(fInt AParam, fInt BParam, fInt CParam);
}
