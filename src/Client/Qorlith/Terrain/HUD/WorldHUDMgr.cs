using System.Globalization;
using ProtoMsg;

namespace Qorlith;

/// <summary>
/// Holds the label of one map object, or all labels of the territory. It makes the label that the object's record needs, has
/// it filled, and gives scripts the record's values and the widgets, by their places in the template.
/// </summary>
public class WorldHUDMgr : Component
{
    public const string FORMAT_PLAYERNAME_WITH_GUILDBANNER = "[{0}]{1}";

    /// <summary>For guild mates.</summary>
    public static readonly Color COLOR_BLUE = Color.FromBytes(147, 204, 255);

    /// <summary>The numbers of the texts for a turret's strategies 1 to 3.</summary>
    public static readonly int[] TurretStrategy = [31, 33, 32];

    private const int Layer = 17;
    private const int RebelTitle = 6, DukeTitle = 7;
    private const int TileBits = 12, TileMask = (1 << TileBits) - 1;

    /// <summary>Only scripts read it.</summary>
    public bool faceToCamera;

    /// <summary>It begins hidden.</summary>
    public bool showOnClick;

    /// <summary>Whether these labels are handed to the scripts once more after filling.</summary>
    public bool support_lua_Fortress = true, support_lua_Government = true, support_lua_Turret = true;

    /// <summary>Text keys by side: of an arena's players, and of those who hold its buildings.</summary>
    public string[] moba_rulings = SideKeys(), _Ruling_Strs = SideKeys();

    /// <summary>What the label was made for: a pooled object may come back for another kind of entry.</summary>
    private (uint EntryType, WorldHUDType? Template)? madeFor;

    public WorldHUD? hud { get; private set; }

    /// <summary>The record shown, which belongs to the map's caches.</summary>
    public object? data { get; private set; }

    public WorldHUDType type { get; private set; } = WorldHUDType.DEFAULT;

    internal static World World => WorldMapMgr.instance!.world!;

    internal static OrvTableMgr Tables => Main.Instance.TableMgr;

    private static WorldData Terrain => World.WorldInfo;

    private SEntryData? Entry => type == WorldHUDType.BUILDING ? data as SEntryData : null;

    internal WorldHUDWidget this[int i] =>
        (hud ?? throw new InvalidOperationException($"{Owner.Path} has no label yet: call Initialize first."))[i];

    public static int PositionToId(int x, int y, WorldHUDType type) => y + (x << TileBits) + ((int)type << 2 * TileBits);

    public static int IdToPosition(Vector2 position, WorldHUDType type) => PositionToId((int)position.X, (int)position.Y, type);

    public static Vector2 IdToWorldPosition(int id) => new(id >> TileBits & TileMask, id & TileMask);

    // Making and filling.

    public void Show() => Owner.Active = true;

    public void Hide() => Owner.Active = false;

    /// <summary>The map's camera never turns, so one direction serves all labels.</summary>
    public void ParallelToScreen() => Owner.Forward = new(1, -1, 1);

    public void Initialize(WorldHUDType type) => hud = Instantiate(type);

    /// <summary>For labels that scripts bring along among the screens' templates.</summary>
    public void Initialize(string name) => hud = Instantiate(ResourceLibrary.GetUIPrefab("WorldMapHUD/" + name), name);

    public void Refresh(WorldHUDType type, object? data)
    {
        if (type == this.type)
            this.data = data;
    }

    /// <param name="index">A march's path id, or else a tile's x + y × the world's size.</param>
    public void InitializeHUD(WorldHUDType type, int index)
    {
        if (index < 0 || this.type != WorldHUDType.DEFAULT)
            return;
        if (type == WorldHUDType.TERRITORY)
            ShowTerritory(TileOf(index));
        else if (type == WorldHUDType.EXPEDITION)
            ShowMarch(index);
        else if (type == WorldHUDType.BUILDING && hud == null)
            ShowEntry(TileOf(index));
    }

    /// <summary>Fills the label from fresh data. If it is missing or of the wrong kind, the right one is made.</summary>
    /// <inheritdoc cref="InitializeHUD"/>
    public void RefreshHUD(WorldHUDType type, int index)
    {
        if (index < 0 || this.type != type && this.type != WorldHUDType.DEFAULT)
            return;
        if (type == WorldHUDType.EXPEDITION)
            ShowMarch(index);
        else if (type == WorldHUDType.BUILDING)
            ShowEntry(TileOf(index));
    }

    /// <summary>A new label below this holder; the template's position is its offset.</summary>
    internal WorldHUD Instantiate(WorldHUDType type) => Instantiate(Terrain.worldMapHUD[(int)type], type.ToString());

    protected override void OnCreate()
    {
        if (showOnClick)
            Hide();
    }

    private static string[] SideKeys() => ["moba_mapzone0", "moba_mapzone1", "moba_mapzone2"];

    private static Vec2Int TileOf(int index) => new(index % Terrain.LogicServerSizeX, index / Terrain.LogicServerSizeY);

    private WorldHUD Instantiate(SceneObject? template, string name) => template?.Get<WorldHUD>() is null
        ? throw new InvalidOperationException($"There is no label template \"{name}\" with a WorldHUD.")
        : template.Instantiate(Owner).Get<WorldHUD>()!;

    private void ShowEntry(Vec2Int tile)
    {
        data = World.worldMapNet.mapData.GetData(tile.x, tile.y);
        if (data is not SEntryData { data.pos: not null } entry)
            return;
        type = WorldHUDType.BUILDING;
        EntryLabelKind kind = EntryLabelKind.Of(entry);
        bool isNew = madeFor != (entry.data.entryType, kind.Template);
        if (isNew)
        {
            Replace(kind.Template);
            madeFor = (entry.data.entryType, kind.Template);
            if (kind.IsPlaced)
                ParallelToScreen();
        }
        if (kind.IsScripted && (isNew || hud != null))
            LabelHooks.Delegate(this, entry, isNew);
        kind.Fill?.Invoke(this, entry);
    }

    private void Replace(WorldHUDType? template)
    {
        if (hud != null)
        {
            hud.Owner.Active = false;
            hud.Owner.Destroy();
        }
        hud = template is { } kind ? Instantiate(kind) : null;
    }

    private void ShowMarch(int pathId)
    {
        data = World.worldMapNet.pathData.GetData(pathId);
        if (data is not SEntryPathInfo march)
            return;
        if (type == WorldHUDType.DEFAULT)
        {
            Owner.Layer = Layer;
            Initialize(WorldHUDType.EXPEDITION);
            type = WorldHUDType.EXPEDITION;
            ParallelToScreen();
        }
        MarchLabel.SetExpeditionInfo(this, march, pathId);
    }

    private void ShowTerritory(Vec2Int tile)
    {
        if (World.TerritoryHUDBuffer is not { } cache || cache.Query(tile.x, tile.y, WorldHUDType.TERRITORY) != null)
            return;
        if (Terrain.WBlockMap.GetBuild(tile) != 0)
            return;
        data = World.worldMapNet.borderData.GetBorderDataByXY(tile.x, tile.y);
        if (data is not MapGuildBlock territory)
            return;
        hud = cache.GetReusableHUD() ?? Instantiate(WorldHUDType.TERRITORY);
        cache.Push(tile.x, tile.y, hud);
        hud[0].text = LabelText.Shaped(territory.guildbanner);
        Vector3 centre = default;
        Terrain.LBlockMap.WLogicPos2WorldPos(ref centre, tile, Terrain);
        hud.Owner.LocalPosition = centre;
    }

    // The record's values: null, 0 or empty where it has none.

    public int GetPlayerID() => WorldMapMgr.instance!.CharId;
    public int GetPlayerGuildID() => WorldMapMgr.instance!.GuildId;

    public ulong GetDataUID() => Entry?.data?.uid ?? 0;
    public uint GetDataEntryType() => Entry?.data?.entryType ?? 0;

    public SEntryHome? GetBaseData() => Entry?.home;
    public uint GetBaseOwnerID() => GetBaseData()?.charid ?? 0;
    public uint GetBaseLevel() => GetBaseData()?.homelvl ?? 0;
    public uint GetBaseOfficialID() => GetBaseData()?.officialId ?? 0;
    public uint GetBaseGuildOfficialID() => GetBaseData()?.guildOfficialId ?? 0;
    public uint GetBaseGuildTitle() => GetBaseData()?.guildtitle ?? 0;
    public uint GetBaseMilitaryRankId() => GetBaseData()?.militaryRankId ?? 0;
    public uint GetBaseGuildID() => GetBaseData()?.guildId ?? 0;
    public uint GetBaseFortBadge() => GetBaseData()?.fortBadge ?? 0;
    public uint GetBaseNationality() => GetBaseData()?.nationality ?? 0;
    public string GetBaseName() => GetBaseData()?.name ?? "";
    public bool HasPrisoner() => GetBaseData()?.prisoner?.info.Count > 0;

    public SEntryResource? GetResourceData() => Entry?.res;
    public uint GetResourceLevel() => GetResourceData()?.level ?? 0;
    public uint GetResourceOwnerID() => GetResourceData()?.owner ?? 0;

    public OwnerGuildInfo? GetOwerGuildData() => type == WorldHUDType.EXPEDITION ? (data as SEntryPathInfo)?.ownerguild : Entry?.ownerguild;
    public uint GetOwnerGuildBadge() => GetOwerGuildData()?.guildbadge ?? 0;
    public uint GetOwnerGuildID() => GetOwerGuildData()?.guildid ?? 0;
    public string GetOwnerGuildName() => GetOwerGuildData()?.guildname ?? "";

    /// <summary>In an arena the guild's id is a side, and the side's name is the banner.</summary>
    public string GetOwnerGuildBanner() => GetOwerGuildData() switch
    {
        null => "",
        var guild when World.MobaMode == WorldMode.Normal => guild.guildbanner ?? "",
        var side => LabelText.Of(Pick(moba_rulings, side.guildid, "side")),
    };

    public SEntryMonster? GetEnemyData() => Entry?.monster;
    public uint GetEnemyLevel() => GetEnemyData()?.level ?? 0;

    /// <returns>From 0 to 1; -1 without a monster, or when its numbers make no share.</returns>
    public float GetEnemyHpPercentage() => GetEnemyData() is { numMax: > 0 } monster && monster.numDead <= monster.numMax
        ? (float)(monster.numMax - monster.numDead) / monster.numMax
        : -1;

    public OrvPveMonsterData? GetRebelArmyTreasureData() =>
        GetEnemyData()?.digMon is { } treasure ? Tables.GetPveMonsterData((int)treasure.monsterBaseId) : null;

    public string GetRebelArmyTreasureName() => LabelText.Of(GetRebelArmyTreasureData()?.name);

    public SEntryGuildBuild? GetAllianceBuildingData() => Entry?.guildbuild;
    public uint GetAllianceBuildingID() => GetAllianceBuildingData()?.baseid ?? 0;

    // Widgets.

    public void SetWidgetText(int i, string text) => this[i].text = text;
    public void SetWidgetText(WorldHUDWidget widget, string text) => widget.text = text;
    public void SetWidgetText(int i, uint number) => this[i].text = number.ToString(CultureInfo.InvariantCulture);

    public void SetWidgetText(int i, string text, int fontsize)
    {
        this[i].text = text;
        (this[i] as WorldHUDLabel)?.SetFontSize(fontsize);
    }

    public void SetWidgetColor(int i, Color color) => this[i].color = color;
    public void SetWidgetColor(WorldHUDWidget widget, Color color) => widget.color = color;

    public void SetWidgetIcon(int i, SpriteAsset? sprite) => this[i].icon = sprite;
    public void SetWidgetIcon(WorldHUDWidget widget, SpriteAsset? sprite) => widget.icon = sprite;

    /// <summary>Chooses a badge's preset icon.</summary>
    public void SetWidgetIconType(int i, int value) => this[i].iconType = value;
    public void SetWidgetIconType(WorldHUDWidget widget, int value) => widget.iconType = value;

    /// <summary>Chooses a bubble's sprite or a flag's pattern, as <see cref="SetWidgetType(int, int)"/> does.</summary>
    public void SetWidgetIconType(int i, uint value) => this[i].type = (int)value;
    public void SetWidgetIconType(WorldHUDWidget widget, uint value) => widget.type = (int)value;

    public void SetWidgetType(int i, int value) => this[i].type = value;
    public void SetWidgetType(WorldHUDWidget widget, int value) => widget.type = value;

    public void SetWidgetPercentage(int i, float percentage) => this[i].percentage = percentage;
    public void SetWidgetPercentage(WorldHUDWidget widget, float percentage) => widget.percentage = percentage;

    public void SetWidgetX(int i, float x) => SetWidgetX(this[i], x);
    public void SetWidgetX(WorldHUDWidget widget, float x) => widget.localPosition = widget.localPosition with { X = x };

    public void SetWidgetY(int i, float y) => SetWidgetY(this[i], y);
    public void SetWidgetY(WorldHUDWidget widget, float y) => widget.localPosition = widget.localPosition with { Y = y };

    public void SetWidgetLocalPosition(int i, float x, float y, float z) => this[i].localPosition = new(x, y, z);
    public void SetWidgetLocalPosition(WorldHUDWidget widget, float x, float y, float z) => widget.localPosition = new(x, y, z);
    public void SetWidgetLocalPosition(int i, Vector3 position) => this[i].localPosition = position;
    public void SetWidgetLocalPosition(WorldHUDWidget widget, Vector3 position) => widget.localPosition = position;

    public float GetWidgetWidth(int i) => this[i].width;
    public float GetWidgetWidth(WorldHUDWidget widget) => widget.width;

    public void ShowWidget(int i) => this[i].Show();
    public void ShowWidget(WorldHUDWidget widget) => widget.Show();

    public void HideWidget(int i) => this[i].Hide();
    public void HideWidget(WorldHUDWidget widget) => widget.Hide();

    /// <summary>Shows or hides a widget.</summary>
    /// <returns>Whether it is shown.</returns>
    internal bool ShowWidgetIf(int i, bool isShown) => this[i].Owner.Active = isShown;

    /// <summary>Shows a widget with a text, or hides it if the text is empty.</summary>
    internal void ShowText(int i, string text)
    {
        if (ShowWidgetIf(i, text.Length > 0))
            this[i].text = text;
    }

    /// <summary>Puts a widget to the left of centred text.</summary>
    internal void PlaceBeside(int i, float textWidth, float margin = 0) => SetWidgetX(i, -(this[i].width + textWidth) / 2 - margin);

    /// <summary>The same for the two lines that most templates begin with.</summary>
    internal void PlaceBesideLines(int i, float margin = 0) => PlaceBeside(i, MathF.Max(this[0].width, this[1].width), margin);

    // Countdowns: without effect on a label that has no timer.

    /// <param name="stamp">A server second; 0 switches the timer off.</param>
    public void SetTimerTimeStamp(uint stamp) => hud?.timer?.timeStamp = stamp;

    public void SetTimerUpdateFunction(Action<long, uint>? callback) => hud?.timer?.updateFunction = callback;

    /// <summary>Removes the callback; the stamp stays.</summary>
    public void ClearTimerStamp() => SetTimerUpdateFunction(null);

    public void InitializeCountdown(int i) => InitializeDefaultTimer(this[i]);

    /// <summary>The label shows the time that is left, and hides when it is over.</summary>
    public void InitializeDefaultTimer(WorldHUDWidget label)
    {
        if (hud?.timer is not { } timer)
            return;
        timer.updateFunction = (now, stamp) =>
        {
            int left = WorldHUDTimer.SecondsLeft(now, stamp);
            if (left > 0)
            {
                label.text = GameTime.SecondToString3(left);
                return;
            }
            timer.timeStamp = 0;
            label.Hide();
        };
    }

    // Game values on widgets.

    /// <summary>Preset 0 for the player, 1 for a guild mate, 2 for others; no bubble without an owner.</summary>
    public void DrawBubbleByOwner(int i, uint ownerID, uint ownerGuildID) => DrawBubbleByOwner(this[i], ownerID, ownerGuildID);

    public void DrawBubbleByOwner(WorldHUDWidget widget, uint ownerID, uint ownerGuildID) =>
        widget.type = ownerID == 0 ? -1 : IsPlayer(ownerID) ? 0 : IsPlayersGuild(ownerGuildID) ? 1 : 2;

    public void DrawLabelByOwner(int i, string text, uint ownerID, uint ownerGuildID) =>
        DrawLabelByOwner(this[i], text, ownerID, ownerGuildID);

    public void DrawLabelByOwner(WorldHUDWidget widget, string text, uint ownerID, uint ownerGuildID)
    {
        widget.text = text;
        widget.color = IsPlayer(ownerID) ? Color.White : IsPlayersGuild(ownerGuildID) ? COLOR_BLUE : LabelColors.Red;
    }

    public void DrawMobaBaseBubble(int i, uint rulingTeamID) => DrawMobaBaseBubble(this[i], rulingTeamID);
    public void DrawMobaBaseBubble(WorldHUDWidget widget, uint rulingTeamID) => widget.type = (int)rulingTeamID;

    public void DrawAllianceBadge(int i) => DrawAllianceBadge(this[i]);

    public void DrawAllianceBadge(WorldHUDWidget widget)
    {
        if (GetOwerGuildData() is { } guild)
            GuildBadge.Paint(widget, guild.guildbadge);
    }

    public void DrawAllianceBadge(int i, uint guildBadge) => GuildBadge.Paint(this[i], guildBadge);
    public void DrawAllianceBadge(WorldHUDWidget widget, uint guildBadge) => GuildBadge.Paint(widget, guildBadge);

    public void DrawHpBar(int i) => DrawHpBar(this[i]);
    public void DrawHpBar(WorldHUDWidget widget) => widget.percentage = GetEnemyHpPercentage();

    public void DrawGovernmentOfficialBadge(int i, uint officalID) => DrawGovernmentOfficialBadge(this[i], officalID);

    public void DrawGovernmentOfficialBadge(WorldHUDWidget widget, uint officalID) =>
        widget.icon = Pick(Terrain.OfficialTitleBadge, officalID, "office", first: 1);

    public void DrawGuildOfficialBadge(int i, uint officalID) => DrawGuildOfficialBadge(this[i], officalID);

    public void DrawGuildOfficialBadge(WorldHUDWidget widget, uint officalID) =>
        widget.icon = Pick(Terrain.GuildOfficialTitleBadge, officalID, "guild office", first: 1);

    public void DrawDukeBadge(int i) => DrawDukeBadge(this[i]);
    public void DrawDukeBadge(WorldHUDWidget widget) => DrawFrameAlone(widget, Terrain.playerTitleBadge[DukeTitle]);

    public void DrawRebelArmyFortressBadge(int i) => DrawRebelArmyFortressBadge(this[i]);
    public void DrawRebelArmyFortressBadge(WorldHUDWidget widget) => DrawFrameAlone(widget, Terrain.playerTitleBadge[RebelTitle]);

    public void DrawBadge(int i, string path, string spritename) => DrawBadge(this[i], path, spritename);
    public void DrawBadge(WorldHUDWidget badge, string path, string spritename) =>
        badge.icon = ResourceLibrary.instance.GetSprite(path, spritename);

    public void DrawNationalFlag(int i, uint nationality) => DrawNationalFlag(this[i], nationality);
    public void DrawNationalFlag(WorldHUDWidget widget, uint nationality) =>
        widget.material = Pick(Terrain.nationalFlags, nationality, "nationality");

    internal bool IsPlayer(uint charId) => charId == (uint)GetPlayerID();

    /// <summary>The element that a number from the server names; null, logged once, when there is none.</summary>
    /// <param name="first">The number of the first element.</param>
    internal static T? Pick<T>(T?[] elements, uint number, string what, uint first = 0) where T : class
    {
        if (number - first < elements.Length)
            return elements[number - first];
        MapLog.Skipped($"A label's unknown {what}");
        return null;
    }

    private bool IsPlayersGuild(uint guildId) => guildId != 0 && guildId == (uint)GetPlayerGuildID();

    private static void DrawFrameAlone(WorldHUDWidget badge, SpriteAsset? frame)
    {
        badge.background = null;
        badge.frame = frame;
        badge.icon = null;
    }
}
