/*
 * Puts a record on a test map, shows its label and turns the widgets back into one string that
 * tests can compare. Open must run first: it starts the client, stops the clock at Now, defines
 * the script functions that labels ask and opens the map at tile (X, Y). Entry and Home build
 * records, Show stores one in the map data and makes or refreshes a label, and Read turns that
 * label into text. Check runs a whole table of cases through Show and Read.
 */
using LocalServer.Tests;
using ProtoMsg;

namespace Client.Tests;

/// <summary>The sample map with labels that hang on nothing, for player 7 of guild 1 on side 1, while the clock stands still.</summary>
public abstract class LabelTest : LandTest
{
    /// <summary>
    /// Now lies above int.MaxValue, so a time squeezed through a signed int would show up as a
    /// wrong countdown.
    /// </summary>
    protected const uint Me = 7, Now = 2_200_000_000;
    /// <summary>
    /// Rows of 352 tiles follow one another: 106 + 202 * 352 = 71210.
    /// </summary>
    protected const int X = 106, Y = 202, Index = X + Y * 352;

    private readonly TestClock clock = new();

    /// <summary>
    /// Builds a new object at each read, so a case that changes its guild cannot affect another.
    /// </summary>
    protected static OwnerGuildInfo OwnGuild => new() { guildid = 1, guildbanner = "GVL", guildbadge = 10101 };

    protected static OwnerGuildInfo OtherGuild => new() { guildid = 2, guildbanner = "IRN", guildbadge = 20202 };

    /// <summary>Rebuilds what a player sees of a label: its widgets in order, "-" for a hidden one.</summary>
    protected static string Read(WorldHUDMgr label) => label.hud is not { } hud
        ? "no label"
        : $"{hud.type}: " + string.Join(" | ", Enumerable.Range(0, hud.Owner.GetAll<WorldHUDWidget>(true).Count).Select(i => Read(hud[i])));

    protected static void Run(string script) => ScriptHost.Scripts.Run(script);

    /// <summary>
    /// The position has to match the tile where Show stores the record and the Index under which
    /// the label looks it up.
    /// </summary>
    protected static SEntryData Entry(uint kind, Action<SEntryData>? fill = null, OwnerGuildInfo? guild = null)
    {
        var entry = new SEntryData { data = new() { uid = 55, entryType = kind, pos = new() { x = X, y = Y } }, ownerguild = guild };
        fill?.Invoke(entry);
        return entry;
    }

    protected static SEntryData Home(Action<SEntryHome>? fill = null, OwnerGuildInfo? guild = null) => Entry(1, entry =>
    {
        entry.home = new() { charid = 8, name = "Ann", homelvl = 17 };
        fill?.Invoke(entry.home);
    }, guild);

    protected void Open(WorldMode mode = WorldMode.Normal, TextManager.LANGUAGE language = TextManager.LANGUAGE.EN)
    {
        StartClient();
        TextManager.Instance.SetCurLanguage(language);
        TextManager.Instance.ReloadLanguage();
        // The clock is stopped before the gap to Now is measured; if it ran on, the countdowns
        // would be off by the time that passes here.
        clock.Stop();
        GameTime.DeviceClock = clock;
        clock.Advance(TimeSpan.FromSeconds(Now - GameTime.GetSecTime()));
        // Defined before the map opens, so that its labels already find the player, guild 1 and
        // side 1. WorldMap is kept if it exists, since only one field is added to it.
        Run($$"""
            MobaMainData = { GetTeamID = function() return 1 end }
            WorldMap = WorldMap or {}
            WorldMap.OpenedAt = {{Now}}
            function MainData.GetCharId() return {{Me}} end
            function UnionInfoData.GetGuildId() return 1 end
            """);
        OpenLand(X, Y, mode: mode);
    }

    /// <summary>
    /// Moves the stopped clock, then runs one frame so that the labels notice the new time.
    /// </summary>
    protected void Wait(int seconds)
    {
        clock.Advance(TimeSpan.FromSeconds(seconds));
        Frames();
    }

    protected WorldHUDMgr NewHolder(int x = X, int y = Y)
    {
        var holder = new SceneObject("HUD") { Parent = World.Owner.FindChild("Canvas") };
        holder.Position = CenterOf(x, y);
        return holder.Add<WorldHUDMgr>();
    }

    /// <param name="pooled">A holder that has shown something else.</param>
    protected WorldHUDMgr Show(SEntryData entry, WorldHUDMgr? pooled = null)
    {
        // The record is stored before the label is shown, because the label receives only a type
        // and an index and must find the data itself.
        World.worldMapNet.mapData.SetData(X, Y, entry);
        return Show(WorldHUDType.BUILDING, Index, pooled);
    }

    /// <inheritdoc cref="Show(SEntryData, WorldHUDMgr)"/>
    protected WorldHUDMgr Show(SEntryPathInfo march, WorldHUDMgr? pooled = null)
    {
        World.worldMapNet.pathData.SetData(march);
        return Show(WorldHUDType.EXPEDITION, (int)march.pathId, pooled);
    }

    /// <summary>Each case must read the same on a new label and on one that has shown any other case before.</summary>
    protected static void Check<T>(Func<T, WorldHUDMgr?, WorldHUDMgr> show, params (T Record, string Expected)[] cases)
    {
        foreach ((T record, string expected) in cases)
            Assert.Equal(expected, Read(show(record, null)));
        // Uses the first case, so the table must not be empty.
        WorldHUDMgr pooled = show(cases[0].Record, null);
        foreach ((T before, _) in cases)
        {
            foreach ((T record, string expected) in cases)
                Assert.Equal(expected, Read(show(record, show(before, pooled))));
            Frames();
        }
    }

    private WorldHUDMgr Show(WorldHUDType type, int index, WorldHUDMgr? pooled)
    {
        // A used label goes through RefreshHUD and a new one through InitializeHUD, so both ways
        // are tested with the same data.
        if (pooled is not null)
        {
            pooled.RefreshHUD(type, index);
            return pooled;
        }
        WorldHUDMgr label = NewHolder();
        label.InitializeHUD(type, index);
        return label;
    }

    /// <summary>
    /// The hidden case stands first, so an inactive widget of any type reads "-" whatever it still
    /// contains. The last arm joins the sprites that are really drawn, by asset name or, without an
    /// asset, by color.
    /// </summary>
    private static string Read(WorldHUDWidget widget) => widget switch
    {
        { Owner.Active: false } => "-",
        WorldHUDLabel => widget.Owner.GetInChildren<Label>(includeInactive: true)!.Text + ColorName(widget.color),
        WorldHUDBar => FormattableString.Invariant($"bar {widget.Owner.Child(0).Get<Widget>()!.Width}"),
        WorldHUDFlag flag => "flag " + flag.flags[0].Get<ParticleEmitter>()!.SharedMaterial!.Name,
        _ => string.Join('+', widget.Owner.GetAll<Sprite>(true).Where(IsDrawn)
            .Select(static sprite => sprite.Asset?.Name ?? Hex(sprite.Color))),
    };

    /// <summary>
    /// A sprite scaled to zero width is enabled but can't be seen, so it doesn't count.
    /// </summary>
    private static bool IsDrawn(Sprite sprite) => sprite.Enabled && sprite.CurrentSprite is not null && sprite.Owner.WorldScale.X > 0;

    /// <summary>
    /// Writes only the first three bytes, so opacity is not part of the text and ColorName has to
    /// test alpha itself.
    /// </summary>
    private static string Hex(Color color) => Convert.ToHexStringLower(BitConverter.GetBytes(color.ToBytes()), 0, 3);

    /// <summary>
    /// Transparent and white add nothing to the text. An unlisted color is written out in hex, so a
    /// failing case shows which color turned up.
    /// </summary>
    private static string ColorName(Color color) => color.A == 0 ? "" : Hex(color) switch
    {
        "ffffff" => "",
        "ff0000" => " (red)",
        "93ccff" => " (mate)",
        "56c0ff" => " (ruler)",
        "73ff59" => " (own)",
        string other => $" ({other})",
    };
}
