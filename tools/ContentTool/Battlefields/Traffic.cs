/*
 * Builds the JSON of one scene object that holds trucks, a column on foot and a train, and adds
 * the train's models to the writer on the way. Trucks and column are each a Kind, listed under the
 * same name by the manager in Build, and differ in how they give their path: Lanes writes out
 * control points, Footpath makes node objects. The train has no path; each car plays its own clip.
 * Parts find each other by id as "#id", so an id and its references must change together.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.Battlefields;

/// <summary>What moves along x behind a battle: trucks on a road, a marching column, a goods train.</summary>
/// <param name="from">Where all of it enters and leaves, out of sight.</param>
public sealed class Traffic(float from, float to, float roadZ, float footpathZ, float railsZ)
{
    /// <summary>
    /// The engine counts as a car, so six wagons follow it, two of each load. Twelve nodes make
    /// eleven steps.
    /// </summary>
    private const int Cars = 7, PathNodes = 12;
    /// <summary>
    /// Both the model's length and the distance between cars. Changing it moves the couplings, the
    /// start positions and the shadow bounds together.
    /// </summary>
    private const float CarLength = 4.6f;

    /// <summary>How far from the road's middle trucks drive, on the right. Nobody needs to give way.</summary>
    private const float Lane = 0.95f;

    /// <summary>
    /// A load's index is part of its wagon's model name, which Train writes and Car reads.
    /// </summary>
    private static readonly Paint[] loads = [Paint.Rust, Paint.Steel, Paint.Wood];

    /// <summary>It must be a child of the scene's root: there it finds the shadow.</summary>
    public JsonObject Build(ModelWriter model) => new()
    {
        ["name"] = "traffic",
        ["components"] = new JsonArray(new JsonObject
        {
            ["type"] = "QorTrackPathManager",
            ["id"] = "traffic",
            ["AutoInfo"] = new JsonArray(Keep("trucks", alive: 4), Keep("column", alive: 2)),
        }),
        ["children"] = new JsonArray(
            Kind("trucks", Lanes(), longestPause: 9, Vehicle("u_truck", priority: 1), Vehicle("u_tanker", priority: 2)),
            Footpath("column", longestPause: 6, Column()),
            Train(model)),
    };

    /// <summary>
    /// The kind must equal the name given to Kind or Footpath, which becomes the TrackType.
    /// </summary>
    private static JsonObject Keep(string kind, int alive) => new() { ["type"] = kind, ["num"] = 1, ["check_count"] = alive };

    /// <summary>
    /// Twice the width of 1.1 reaches 1.1 to each side. From a lane at 0.95 that is 0.15 past the
    /// road's middle, while an oncoming truck begins at 0.95 - 0.55 = 0.4. A wider truck needs a
    /// wider Lane.
    /// </summary>
    private static JsonObject Vehicle(string template, int priority)
    {
        // It looks ahead twice as wide, which must not reach into the other lane.
        JsonObject look = Look(template, speed: 6, size: new(1.1f, 1.8f, 3.5f));
        look["Priority"] = priority;
        return look;
    }

    private static JsonObject Column()
    {
        // One recruit's look stands for the whole team; the settings below are added only here, so
        // trucks stay single.
        JsonObject look = Look("u_recruit", speed: 3.4f, size: new(0.4f, 1.7f, 1.6f));
        (look["IsTeam"], look["TeamSpace"], look["Size"]) = (true, 1.5f, 0.9f);
        return look;
    }

    /// <summary>
    /// What trucks and recruits share. The layer that they are on is also the one that they check,
    /// so that they notice each other. The fades are fractions of the path, not seconds.
    /// </summary>
    private static JsonObject Look(string template, float speed, Vector3 size) => new()
    {
        ["AssetName"] = template,
        ["Speed"] = speed,
        ["ColliderSize"] = ModelWriter.Numbers(size),
        ["LayerName"] = "tracker",
        ["CheckLayer"] = new JsonArray("tracker"),
        ["Anims"] = new JsonArray("idle", "run"),
        ["EnableFadeInOut"] = true,
        ["Start2FadeInPercent"] = 0.03f,
        ["FadeOutPercent2End"] = 0.97f,
    };

    /// <summary>
    /// A JSON node can have only one parent, so the way and the looks must be new objects at each
    /// call; one that is already in a tree makes this throw.
    /// </summary>
    private static JsonObject Kind(string name, JsonObject way, float longestPause, params JsonNode[] looks)
    {
        var info = new JsonObject
        {
            ["TrackType"] = name,
            ["MaxStartTime"] = longestPause,
            ["AssetInfos"] = new JsonArray(looks),
            ["ActionInfos"] = new JsonArray(way),
        };
        return new() { ["name"] = name, ["components"] = new JsonArray(new JsonObject { ["type"] = "QorTrackerData", ["Info"] = info }) };
    }

    /// <summary>Both ways along a path of nodes.</summary>
    private JsonObject Footpath(string name, float longestPause, JsonNode look)
    {
        // The ids are column0 to column11 for "column", so they can't clash with the path's own
        // id, which has no number.
        string[] nodes = [.. Enumerable.Range(0, PathNodes).Select(i => name + i)];
        // This points to the QorTrackPath component that is added below under the same id.
        var way = new JsonObject { ["Sequence"] = new JsonObject { ["Path"] = "#" + name } };
        JsonObject kind = Kind(name, way, longestPause, look);
        kind["components"]!.AsArray().Add(new JsonObject { ["type"] = "QorTrackPath", ["id"] = name, ["nodeTrf"] = ModelWriter.References(nodes) });
        // The float divisor keeps the division from rounding down to 0. From 0 to 110 the nodes
        // stand at 0, 10, 20 and so on, the last exactly at the end.
        kind["children"] = new JsonArray([.. nodes.Select((id, i) => (JsonNode)new JsonObject
        {
            ["name"] = id, ["id"] = id, ["position"] = ModelWriter.Numbers(Maths.Lerp(from, to, i / (PathNodes - 1f)), 0, footpathZ),
        })]);
        return kind;
    }

    /// <summary>A path of its own in each direction, by its control points: one more at either end than it has nodes.</summary>
    private JsonObject Lanes()
    {
        // The length includes the extra step at either end. From 0 to 110 the step is 10 and the
        // length 130, for 14 points from -10 to 120.
        float step = (to - from) / (PathNodes - 1), length = to - from + 2 * step;
        JsonNode[] thither = [.. Enumerable.Range(-1, PathNodes + 2).Select(i => (JsonNode)ModelWriter.Numbers(from + i * step, 0, roadZ - Lane))];
        // Counted down from the far end, so the points are in driving order: 120 first and -10
        // last in that example.
        JsonNode[] back = [.. Enumerable.Range(-1, PathNodes + 2).Select(i => (JsonNode)ModelWriter.Numbers(to - i * step, 0, roadZ + Lane))];
        return new()
        {
            ["PointPaths"] = new JsonArray(thither),
            ["PathLength"] = length,
            ["PointReversedPaths"] = new JsonArray(back),
            ["ReversedPathLength"] = length,
        };
    }

    private JsonObject Train(ModelWriter model)
    {
        // The names must match those that Car copies. Cars share these models, so seven cars need
        // only four.
        model.Add("engine", Engine);
        foreach ((int i, Paint load) in loads.Index())
            model.Add($"wagon{i}", s => Wagon(s, load));
        // In driving order, engine first. Car gives these ids to the clip players, which the
        // controller's references need.
        string[] cars = [.. Enumerable.Range(0, Cars).Select(static i => $"car{i}")];
        return new()
        {
            ["name"] = "train",
            // Of the shadow's casters, units are there at every quality that has one.
            ["layer"] = "units",
            ["components"] = new JsonArray(new JsonObject
            {
                ["type"] = "QorTrainGroupController",
                ["Anims"] = ModelWriter.References(cars),
                ["MinDelay"] = 4,
                ["MaxDelay"] = 22,
            }),
            ["children"] = new JsonArray([.. cars.Select((id, i) => Car(model, id, i))]),
        };
    }

    private JsonNode Car(ModelWriter model, string id, int number)
    {
        // Each car starts one length behind the one before, and all go equally far in the same
        // time, so the gaps hold. From 0 to 100 the way is 132.2: the last car goes from -27.6 to
        // 104.6, a full length past the end.
        Vector3 start = new(from - number * CarLength, 0.2f, railsZ), way = new(to - from + Cars * CarLength, 0, 0);
        // Wagons take the loads in turn: car1 gets wagon1, car2 wagon2, car3 wagon0.
        JsonObject body = model.Copy("body", number == 0 ? "engine" : $"wagon{number % loads.Length}");
        // Steam rises from the top of the funnel, which Engine places at 1.6 and makes 0.6 high.
        if (number == 0)
            body["children"] = new JsonArray(new JsonObject { ["from"] = "level/steam", ["position"] = ModelWriter.Numbers(1.4f, 2.2f, 0) });
        JsonObject car = model.Mover(id, new ClipBuilder(id, 26, ClipWrap.Once).Move("", (0, start), (26, start + way)).Build(), body);
        // The clip doesn't play on its own, so the car needs its start position now, or it would
        // wait in view at the origin.
        car["position"] = ModelWriter.Numbers(start);
        // This relies on Mover putting the clip's player first among the components.
        JsonNode player = car["components"]![0]!;
        (player["id"], player["playsOnEnable"]) = (id, false);
        // The reference is to the manager's id in Build. The bound takes half of CarLength, as it
        // reaches to both sides of the middle.
        car["components"]!.AsArray().Add(new JsonObject
        {
            ["type"] = "QorRefrushProjShadow",
            ["mgr"] = "#traffic",
            ["bound"] = ModelWriter.Numbers(0, 0.8f, 0, CarLength / 2, 0.8f, 0.8f),
        });
        return car;
    }

    private static void Chassis(Sculptor s)
    {
        // The floor ends 0.2 short at either end, but the thin beam has the full length, so the
        // beams of neighbouring cars meet as couplings.
        s.Box(Paint.Iron, new(0, 0.4f, 0), new(CarLength - 0.4f, 0.2f, 1.45f)).Box(Paint.Iron, new(0, 0.42f, 0), new(CarLength, 0.12f, 0.2f));
        // One tube across the whole width serves as both wheels of an axle. Its radius equals its
        // height, so it just touches the rails at 0.
        foreach (float x in (ReadOnlySpan<float>)[-1.5f, -0.8f, 0.8f, 1.5f])
            s.Tube(Paint.Iron, new(x, 0.3f, -0.66f), new(x, 0.3f, 0.66f), 0.3f, 8, Paint.DarkSteel);
    }

    private static void Engine(Sculptor s)
    {
        Chassis(s);
        // The front is at +x, the way the train goes. The boiler starts at -0.7, inside the cab
        // that ends at -0.65, so no gap shows between them.
        s.Tube(Paint.DarkFir.Color, new(-0.7f, 1.15f, 0), new(1.9f, 1.15f, 0), 0.58f, 8, Paint.Iron)
            .Column(Paint.Iron, new(1.4f, 1.6f, 0), 0.17f, 0.6f, 6, 0.26f).Dome(Paint.Gold, new(0.4f, 1.68f, 0), 0.24f, 6, 2)
            .Box(Paint.DarkFir.Color, new(-1.35f, 0.6f, 0), new(1.4f, 1.35f, 1.4f))
            .Box(Paint.Iron, new(-1.35f, 1.95f, 0), new(1.65f, 0.16f, 1.6f), 0.1f)
            .Row(Paint.LitGlass, new(-2, 0.6f, -0.7f), new(-0.7f, 0.6f, -0.7f), 2, new(0.42f, 0.42f), 0.7f);
    }

    private static void Wagon(Sculptor s, Paint load)
    {
        Chassis(s);
        // A load without a branch of its own, such as rust, becomes a closed van of boards. Its
        // walls end at 0.6 + 1.15 = 1.75, where the roof begins.
        if (load == Paint.Steel)
            s.Tube(load, new(-1.9f, 1.2f, 0), new(1.9f, 1.2f, 0), 0.66f, 8).Column(Paint.DarkSteel, new(0, 1.8f, 0), 0.25f, 0.2f, 6);
        else if (load == Paint.Wood)
            s.At(new(-1.2f, 0.6f, 0.2f), 0, Litter.Crates).At(new(1.2f, 0.6f, -0.2f), 180, Litter.Crates);
        else
            s.Box(load with { Surface = Surface.Boards }, new(0, 0.6f, 0), new(4, 1.15f, 1.4f))
                .Gable(Paint.DarkSteel, load, new(0, 1.75f, 0), new(4.15f, 0.25f, 1.55f));
    }
}
