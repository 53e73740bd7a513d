using ContentTool.Levels;
using Orvane.Tests.Battle.Units;

namespace Orvane.Tests.Battle.Events;

/// <summary>A battle on an open field in which just the events of a file happen.</summary>
internal sealed class EventBattle : BattleField
{
    public EventBattle(params OrvEData[] events) : this(EventWriter.Write(events))
    {
    }

    public EventBattle(string file, OrvBattleStartInfo? start = null, OrvLevelData? level = null, params OrvData[] rows)
        : base(Unarmed.Tables(rows), new(50f, 50, 100, 100))
    {
        Root.EventDataset = OrvEventDataset.Deserialize(file);
        Root.LevelData = level;
        start ??= new();
        start.battleId = 1001;
        Root.Battle.StartBattle(start);
        Root.Initialize();
        Root.Battle.OnTitleFinished();
    }

    /// <summary>The events, in the order of their file.</summary>
    public OrvEventBase this[int index] => (OrvEventBase)Root.GetMgr<OrvEventMgr>()!.AIer.AIList[index];

    /// <summary>What the messages of a kind say in the next ticks, each with the number of its tick.</summary>
    /// <param name="tell">Null for a message that isn't worth a word.</param>
    public string Told<T>(int ticks, Func<T, string?> tell, float seconds = Tick) where T : IOrvMsgBase
    {
        List<string> told = [];
        int tick = 1;
        Received = message =>
        {
            if (message is T wanted && tell(wanted) is { } said)
                told.Add($"{tick}:{said}");
        };
        for (; tick <= ticks; tick++)
            Root.Update(seconds);
        return string.Join(' ', told);
    }

    /// <summary>What the player is told in the next ticks.</summary>
    public string Hints(int ticks, float seconds = Tick) =>
        Told<OrvLevelHintMsg>(ticks, hint => hint.mCommand.battleHint, seconds);
}
