using System.Diagnostics;
using Client.Tests;
using Engine;
using LocalServer;
using ProtoMsg;
using Qorlith;

namespace Benchmarks;

/// <summary>The crowded world map at the best quality, without drawing: a long drag, jumps and rest, with a push every second.</summary>
public sealed class MapBenchmarks : ISubject
{
    private const int FramesPerSecond = 30, FramesPerJump = 75;
    private const float TilesPerSecond = 8;

    /// <summary>From before home, where the marches are, across both seams.</summary>
    private const int DragStartX = 90, DragStartY = 186, DragTiles = 280;

    private static readonly (int X, int Y)[] jumps =
        [(106, 202), (180, 170), (1, 200), (262, 276), (116, 212), (351, 351), (72, 272), (268, 92), (110, 205), (20, 20)];

    private readonly FrameClock clock = new();
    private readonly List<double> milliseconds = [];
    private Server server = null!;
    private int frame, mostDraws, mostTriangles, lastChangeOfView;
    private long allocated;

    public string Name => "map";

    private static WorldMapMgr Map => WorldMapMgr.instance!;

    public void Measure(Report report)
    {
        string data = Directory.CreateTempSubdirectory("map").FullName;
        TaughtPlayer.Prepare(data);
        Game.Start(new HeadlessDevice { OnDraw = Look }, new Folders("benchmarks") { Data = data, Keys = data });
        using (server = new Server(new ServerOptions(data) { Clock = clock, HasCrowdedWorld = true }))
        {
            SignIn();
            // The first tour also compiles the code and loads the content; the second has a new map, with empty pools.
            Tour();
            report.Add("map.worst.cold", milliseconds.Max(), "ms");
            // Before the connection's first heartbeat, which allocates.
            report.Add("map.idle.alloc", MeasureRest(), "B");
            GUIMgr.Instance.CloseMenu("WorldMap");
            int slowestJump = Tour();
            milliseconds.Sort();
            report.Add("map.frame", milliseconds[milliseconds.Count / 2], "ms");
            report.Add("map.frame.p99", milliseconds[milliseconds.Count * 99 / 100], "ms");
            report.Add("map.worst", milliseconds[^1], "ms");
            report.Add("map.draws", mostDraws, "draws");
            report.Add("map.triangles", mostTriangles, "triangles");
            report.Add("map.jump", slowestJump, "frames");
            Game.Stop();
        }
        GameTime.DeviceClock = TimeProvider.System;
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, null);
        Directory.Delete(data, recursive: true);
    }

    private void SignIn()
    {
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, server.ListAddress);
        GameTime.DeviceClock = clock;
        ClientBenchmarks.SignIn();
        GameSetting.instance.option.mQualityLevel = 2;
    }

    /// <summary>Opens the map, drags and jumps.</summary>
    /// <returns>The frames of the slowest jump.</returns>
    private int Tour()
    {
        ScriptHost.Call("WorldMap.Enter", "world");
        while (WorldMapMgr.instance == null || Map.MapVersion() == 0)
            Frame();
        Play(2 * FramesPerSecond);
        Jump(DragStartX, DragStartY);
        milliseconds.Clear();
        mostDraws = mostTriangles = 0;
        Vector3 step = new Vector3(1, 0, 1) * (Map.world!.WorldInfo.LogicBlockSize * TilesPerSecond / FramesPerSecond);
        for (int i = 0; i < DragTiles / TilesPerSecond * FramesPerSecond; i++)
        {
            Map.worldCamera!.Owner.Position += step;
            Play(1);
        }
        return jumps.Max(tile => Jump(tile.X, tile.Y));
    }

    /// <returns>The frames until the view is complete.</returns>
    private int Jump(int x, int y)
    {
        int start = frame;
        Frame(() =>
        {
            Map.GoPos(x, y);
            Map.CompleteView();
        });
        // A push would build the view once more.
        for (int i = 0; i < FramesPerJump; i++)
            Frame();
        int frames = lastChangeOfView - start;
        Play(FramesPerSecond);
        return frames;
    }

    /// <summary>At home. Vehicles fly, but within one second no countdown changes its text, and no march arrives or turns round.</summary>
    private double MeasureRest()
    {
        Jump(jumps[0].X, jumps[0].Y);
        clock.BeginLongSecond();
        for (int i = 0; i < FramesPerSecond; i++)
            Frame();
        List<long> bytes = [];
        while (bytes.Count < 2 * FramesPerSecond)
        {
            Frame();
            bytes.Add(allocated);
        }
        clock.EndLongSecond();
        return bytes.Average();
    }

    /// <summary>Frames, with a push each second that has the camera's block requested again.</summary>
    private void Play(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            if (frame % FramesPerSecond == 0 && WorldMapMgr.instance is { isFirst: false } map)
            {
                Vec2Int tile = map.world!.worldMapNet.WToL(map.CenterPos);
                var push = new SceneMapEventPush { data = { new() { posi = new Tile(tile.x, tile.y).Block, freshtype = 7 } } };
                server.Run(zone => zone.Players.Single().Push(push));
            }
            Frame();
        }
    }

    private void Frame(Action? first = null)
    {
        frame++;
        clock.Advance(TimeSpan.FromSeconds(1.0 / FramesPerSecond));
        server.Tick();
        // The time that a real frame leaves the server.
        Thread.Sleep(NetworkManager.instance.GetMsgStackCount() > 0 ? 1000 / FramesPerSecond : 1);
        (long bytes, long start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
        first?.Invoke();
        Game.Frame(1f / FramesPerSecond);
        double took = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        allocated = GC.GetAllocatedBytesForCurrentThread() - bytes;
        milliseconds.Add(took);
    }

    /// <summary>Takes the meshes' changes as a device does. Marches come and go all the time, so they don't count.</summary>
    private void Look(DrawList list)
    {
        mostDraws = Math.Max(mostDraws, list.DrawCount);
        mostTriangles = Math.Max(mostTriangles, list.TriangleCount);
        foreach (ref readonly DrawCommand command in list.Commands)
        {
            if (command.Mesh is not { DirtyBuffers: not MeshBuffers.None } mesh)
                continue;
            mesh.DirtyBuffers = MeshBuffers.None;
            bool isOfMarches =
                mesh.Name.Contains("TLine", StringComparison.Ordinal) || mesh.Name.Contains("vehicles", StringComparison.Ordinal);
            if (mesh.Name.StartsWith("[3DT]", StringComparison.Ordinal) && !isOfMarches)
                lastChangeOfView = frame;
        }
    }

    /// <summary>The one time of client and server, which moves with the frames.</summary>
    private sealed class FrameClock : TimeProvider
    {
        private long ticks = DateTimeOffset.UtcNow.UtcTicks;
        private int slowness = 1;

        public override DateTimeOffset GetUtcNow() => new(Interlocked.Read(ref ticks), TimeSpan.Zero);

        public void Advance(TimeSpan time) => Interlocked.Add(ref ticks, time.Ticks / slowness);

        public void BeginLongSecond()
        {
            Advance(TimeSpan.FromTicks(TimeSpan.TicksPerSecond - ticks % TimeSpan.TicksPerSecond));
            slowness = 20;
        }

        public void EndLongSecond() => slowness = 1;
    }
}
