using ProtoMsg;
using static ProtoMsg.TeamMoveType;

namespace Qorlith;

/// <summary>The march layer: turns marches into lines with vehicles. A march that hasn't changed keeps its line.</summary>
public sealed class WorldMapAircraft
{
    private const float EndHeight = 12.5f, MaxScrollSpeed = 15;

    /// <summary>The travel speed, in units a second, from which a line's texture scrolls no faster.</summary>
    private const float FullSpeed = 20;

    /// <summary>The marches to draw. Each drawing uses them up.</summary>
    public readonly List<Aircraft> Aircrafts = [];

    public readonly List<TLine> Tlines = [];
    public BuildState buildState;

    private World world = null!;

    /// <summary>The templates of <see cref="World.VehiceSMC"/>.</summary>
    private enum Vehicle
    {
        Attack,
        Rally,
        Transport,
        Scout,
        BigSiege,
        Siege,
        ConsulAttack,
        ConsulScout,
        ConsulTransport,
        Courier,
    }

    public void Init(World root)
    {
        world = root;
        buildState = BuildState.Normal;
    }

    /// <summary>Removes the lines that no record asks for. The new ones follow in the next frames.</summary>
    public void Aircraft()
    {
        for (int i = Tlines.Count - 1; i >= 0; i--)
        {
            if (IsWanted(Tlines[i]))
                continue;
            world.WorldInfo.RemoveLine(Tlines[i]);
            Tlines.RemoveAt(i);
        }
        buildState = BuildState.Start;
    }

    public void UpdateAircraft()
    {
        switch (buildState)
        {
            case BuildState.Start:
                buildState = BuildState.Build;
                break;
            case BuildState.Build:
                DrawAircraft();
                break;
            case BuildState.End:
                buildState = BuildState.Normal;
                break;
        }
    }

    /// <summary>Creates the lines of the records that have none.</summary>
    public void DrawAircraft()
    {
        WorldMapMgr? map = WorldMapMgr.instance;
        if (map == null)
            return;
        if (Aircrafts.Count == 0)
        {
            map.ClearLine();
            return;
        }
        for (int i = Aircrafts.Count - 1; i >= 0; i--)
        {
            SEntryPathInfo march = Aircrafts[i].sEntryPathInfo;
            // Labels are filled from the cache, which a jump may have emptied since.
            world.worldMapNet.pathData.SetData(march);
            if (LineOf(march) is { } shown)
                shown.Trail.VIns?.RefreshLabel((int)WorldHUDType.EXPEDITION, (int)march.pathId);
            else if (AddLine(map, Aircrafts[i]) is { } added)
                Tlines.Add(added);
        }
        world.WorldInfo.ApplyLine();
        Aircrafts.Clear();
        buildState = BuildState.End;
    }

    public int WToL512(int x) => TileMath.Mod(x, world.WorldInfo.LogicServerSizeX);

    /// <summary>A patrol that has turned twice since has the same status, but not the same start.</summary>
    private static bool Shows(TLine line, SEntryPathInfo march) =>
        line.Trail.AircraftId == (int)march.pathId && line.Trail.mStatus == march.status
        && line.Trail.mStartTime == (int)march.starttime && line.Trail.mTotalTime == march.time;

    private bool IsWanted(TLine line)
    {
        foreach (Aircraft record in Aircrafts)
        {
            if (Shows(line, record.sEntryPathInfo) && line.LineColor == record.color)
                return true;
        }
        return false;
    }

    private TLine? LineOf(SEntryPathInfo march)
    {
        foreach (TLine line in Tlines)
        {
            if (Shows(line, march))
                return line;
        }
        return null;
    }

    private TLine? AddLine(WorldMapMgr map, Aircraft record)
    {
        SEntryPathInfo march = record.sEntryPathInfo;
        bool tellsScripts = false;
        if ((ChooseVehicle(map, march) ?? AskScripts(record, out tellsScripts)) is not { } vehicle)
            return null;

        Vector3 start = map.GetCurPosToWorldPos(record.startPosX, record.startPosY, EndHeight);
        Vector3 end = map.GetCurPosToWorldPos(record.endPosX, record.endPosY, EndHeight);
        // The footprint is the target's; only a siege sets out from one.
        if (IsGoing(march) != ((TeamMoveType)march.pathType == TeamMoveType_MonsterSiege))
            end += FootprintOffset(march);
        else
            start += FootprintOffset(march);

        float speed = MathF.Min((end - start).Length / MathF.Max(march.time, 0.1f) / FullSpeed, 1) * MaxScrollSpeed;
        return world.WorldInfo.AddLine(
            (int)march.pathId, start, end, new Vec2Int(record.endPosX, record.endPosY), record.color, speed, (int)vehicle,
            (int)march.pathType, march.status, (int)march.tarEntryType,
            (int)GameTime.GetSecTime(), (int)march.starttime, (int)march.time, tellsScripts);
    }

    private static bool IsGoing(SEntryPathInfo march) => march.status == (int)PathMoveStatus.PathMoveStatus_Go;

    private static Vehicle ByOffice(SEntryPathInfo march, Vehicle consuls, Vehicle others) => march.govtOfficial == 1 ? consuls : others;

    private static Vehicle AttackVehicle(SEntryPathInfo march) => ByOffice(march, Vehicle.ConsulAttack, Vehicle.Attack);

    /// <returns>Null when the scripts choose.</returns>
    private static Vehicle? ChooseVehicle(WorldMapMgr map, SEntryPathInfo march) => (TeamMoveType)march.pathType switch
    {
        TeamMoveType_ResTake or TeamMoveType_MineTake or TeamMoveType_ResTransport =>
            map.enable_hot_fixed_debug ? null : ByOffice(march, Vehicle.ConsulTransport, Vehicle.Transport),
        TeamMoveType_GatherCall => (PathMoveStatus)march.status switch
        {
            PathMoveStatus.PathMoveStatus_Go => Vehicle.Rally,
            PathMoveStatus.PathMoveStatus_Back => AttackVehicle(march),
            _ => Vehicle.Attack,
        },
        TeamMoveType_ReconPlayer or TeamMoveType_ReconMonster => ByOffice(march, Vehicle.ConsulScout, Vehicle.Scout),
        TeamMoveType_MonsterSiege => (PathPlaneType)march.planeType switch
        {
            PathPlaneType.PathPlaneType_SiegeNomal => Vehicle.Siege,
            PathPlaneType.PathPlaneType_SiegeBig => Vehicle.BigSiege,
            _ => Vehicle.Attack,
        },
        TeamMoveType_Prisoner or TeamMoveType_GuildCompensate => Vehicle.Courier,
        TeamMoveType_ClimbPvP or TeamMoveType_ArenaPvP or <= TeamMoveType_None or > TeamMoveType_AttackWorldCity => null,
        _ => AttackVehicle(march),
    };

    /// <summary>The scripts choose the vehicle and the record's colour.</summary>
    /// <returns>Null when they fail, which costs this march alone.</returns>
    private static Vehicle? AskScripts(Aircraft record, out bool tellsScripts)
    {
        const string Function = "WorldMapHUD.SetExpeditionID";
        SEntryPathInfo march = record.sEntryPathInfo;
        Log.Info($"Lua {(TeamMoveType)march.pathType}");
        if (MapScripts.Call(Function, (int)march.pathType, march.pathId) is not [double number, Color color, bool hasEffect, ..])
        {
            MapLog.Skipped($"A march for which {Function} returns no number, colour and boolean");
            tellsScripts = false;
            return null;
        }
        record.color = color;
        tellsScripts = hasEffect;
        return (int)number == 0 ? AttackVehicle(march) : (Vehicle)(int)number;
    }

    /// <summary>From the centre of a building's own tile to the centre of its footprint.</summary>
    private static Vector3 FootprintOffset(SEntryPathInfo march)
    {
        if (march.posblockid == 0)
            return Vector3.Zero;
        if (Main.Instance.TableMgr.GetObjectShapeData((int)march.posblockid) is { } shape)
            return new(Along(shape.xMin, shape.xMax), 0, Along(shape.yMin, shape.yMax));
        MapLog.Skipped($"A march's object shape {march.posblockid}, which has no row,");
        return Vector3.Zero;

        static int Along(int min, int max) => (int)((max - Math.Abs(min)) * 0.5f * WorldMapNet.ServerBlockSize);
    }
}
