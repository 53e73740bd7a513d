namespace Orvane;

/// <summary>A level of a hero's skill in army battles. Its key is <see cref="skill_id"/>.</summary>
public class OrvSLGSkillData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int slg_skill_Id;
    [OrvTaDataCfg(2, SPT_INT)] public int level;
    [OrvTaDataCfg(3, SPT_STR)] public string? skill_name;
    [OrvTaDataCfg(5, SPT_STR)] public string? skill_des;
    [OrvTaDataCfg(6, SPT_STR)] public string? skill_long_des;
    [OrvTaDataCfg(7, SPT_STR)] public string? skill_level_des;
    [OrvTaDataCfg(8, SPT_INT)] public int active_type; // when it starts to work
    [OrvTaDataCfg(9, SPT_FLOAT)] public float active_value; // its sign chooses the camp
    [OrvTaDataCfg(10, SPT_INT)] public int search_type;
    [OrvTaDataCfg(11, SPT_INT)] public int search_value; // type of the phalanx, where it is asked for
    [OrvTaDataCfg(12, SPT_INT)] public int skill_type;
    [OrvTaDataCfg(13, SPT_STR)] public string? skill_value; // three or six coefficients, separated by ","
    [OrvTaDataCfg(14, SPT_INT)] public int count_type;
    [OrvTaDataCfg(15, SPT_INT)] public int count; // how often it works
    [OrvTaDataCfg(16, SPT_INT)] public int interval_count; // rounds from one time to the next
    [OrvTaDataCfg(17, SPT_INT)] public int spurting_type;
    [OrvTaDataCfg(18, SPT_STR)] public string? spurting_value; // three coefficients, separated by ","
    [OrvTaDataCfg(19, SPT_INT)] public int criticalChance; // percent
    [OrvTaDataCfg(20, SPT_FLOAT)] public float crit_value;
    [OrvTaDataCfg(21, SPT_STR)] public string? resistance; // six factors, separated by ","
    [OrvTaDataCfg(22, SPT_INT)] public int next_active_skill_id; // 0: none
    [OrvTaDataCfg(23, SPT_INT)] public int is_explode;
    [OrvTaDataCfg(24, SPT_INT)] public int explodeld;

    // Worked out when the table is read.
    public int skill_id;
    public float skill_value_x1;
    public float skill_value_x2;
    public float skill_value_x3;
    public float skill_value_x4;
    public float skill_value_x5;
    public float skill_value_x6;
    public float spurting_value_x1;
    public float spurting_value_x2;
    public float spurting_value_x3;
    public float[] resistances = [1, 1, 1, 1, 1, 1];

    public float GetSkillValue(float level) => AtLevel(skill_value_x1, skill_value_x2, skill_value_x3, level);

    public float GetFixedValue(float level) => AtLevel(skill_value_x4, skill_value_x5, skill_value_x6, level);

    public float GetSpurtingValue(float level) => AtLevel(spurting_value_x1, spurting_value_x2, spurting_value_x3, level);

    /// <summary>The factor of one effect. Draws once.</summary>
    public float GetCritValue(OrvRandom random) => criticalChance < random.Range(0, 100) ? 1 : crit_value;

    /// <summary>The factor against a phalanx type; the towers share the entries of types 4 and 5.</summary>
    public float GetResistance(int phalanx_type) => resistances[phalanx_type % 7 + 4 * (phalanx_type / 7) - 1];

    protected internal override int Complete()
    {
        skill_id = slg_skill_Id * 100 + level;
        if (Numbers(skill_value, 3, 6) is { Length: > 0 } values)
        {
            (skill_value_x1, skill_value_x2, skill_value_x3) = (values[0], values[1], values[2]);
            if (values.Length == 6)
                (skill_value_x4, skill_value_x5, skill_value_x6) = (values[3], values[4], values[5]);
        }
        if (Numbers(spurting_value, 3) is { Length: > 0 } spurting)
            (spurting_value_x1, spurting_value_x2, spurting_value_x3) = (spurting[0], spurting[1], spurting[2]);
        if (Numbers(resistance, 6) is { Length: > 0 } factors)
            resistances = factors;
        return skill_id;
    }

    /// <summary>The numbers of a string with one of these counts of fields; any other string gives no numbers.</summary>
    private static float[] Numbers(string? text, params ReadOnlySpan<int> counts)
    {
        string[] parts = text?.Split(',') ?? [];
        return counts.Contains(parts.Length) ? Array.ConvertAll(parts, RawTable.Real) : [];
    }

    private static float AtLevel(float square, float linear, float start, float level) =>
        start + (square * level * level + linear * level);
}
