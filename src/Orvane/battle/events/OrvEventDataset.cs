namespace Orvane;

/// <summary>
/// The events of a level as their file says, for one battle: conditions and checks keep their state in here.
/// </summary>
public class OrvEventDataset : IOrvEntityData, IOrvAITableData
{
    /// <summary>Events with this in their names can be found by others.</summary>
    public const string TagMark = "@E";

    /// <summary>In the order of the file. Events are numbered by their indices.</summary>
    public readonly List<OrvENode> mSet = [];

    /// <summary>The models of the units that the level sends.</summary>
    public readonly List<string> mPreloadNames = [];

    /// <summary>What these units fire and leave behind.</summary>
    public readonly List<string> mPreloadSkillNames = [];

    private readonly HashSet<int> mPreloadUnitIDs = [];
    private readonly Dictionary<string, OrvEventBase> mTagEvents = [];

    /// <summary>The rows of the units that the level sends, once <see cref="GeneratePreload"/> has run.</summary>
    public IReadOnlySet<int> PreloadUnitIDs => mPreloadUnitIDs;

    /// <summary>Reads an event file; null when it isn't a list. A damaged event is logged and only keeps its index.</summary>
    /// <param name="file">What the log calls it.</param>
    public static OrvEventDataset? Deserialize(string json, string file = "the event file") => OrvEventReader.Read(json, file);

    public OrvAIBase? GetAIData(int index) => index >= 0 && index < mSet.Count ? mSet[index] : null;

    public void FillAIForAIer(OrvAIer aier, object[] paras)
    {
        mTagEvents.Clear();
        for (int i = 0; i < mSet.Count; i++)
        {
            OrvAI? made = aier.CreateAI(i, this);
            aier.AddAI(made);
            if (made is OrvEventBase tagged && tagged.Name.Contains(TagMark) && !mTagEvents.TryAdd(tagged.Name, tagged))
                tagged.LogFault("another event has this name too, and is the one that is found");
        }
    }

    public OrvEventBase? GetTagEvent(string? name) => name is null ? null : mTagEvents.GetValueOrDefault(name);

    /// <summary>Lists what has to be loaded before the level's waves come.</summary>
    public void GeneratePreload(OrvRoot? root)
    {
        if (root?.TableMgr.ProductionSet is not { } points)
            return;
        List<string> skills = [];
        var units = mSet.OfType<OrvEDNatureProduction>().SelectMany(node => node.Productions ?? [])
            .Select(point => points.GetPoint((int)point)).OfType<OrvDProductionSet.ProductionPoint>()
            .SelectMany(point => point.Waves).SelectMany(wave => wave.Units).Select(unit => unit.UnitID);
        foreach (int unit in units)
        {
            if (!mPreloadUnitIDs.Add(unit))
                continue;
            root.UnitMgr.GetSkillAssetNames(unit, skills);
            foreach (string skill in skills)
                AddNew(mPreloadSkillNames, skill);
            if (root.UnitMgr.UnitTableData?.GetData(unit)?._unitPrefab is { Length: > 0 } model)
                AddNew(mPreloadNames, model);
        }
    }

    private static void AddNew(List<string> names, string name)
    {
        if (!names.Contains(name))
            names.Add(name);
    }
}
