using System.Text.Json.Nodes;
using ContentTool.City;
using ContentTool.Levels;
using ContentTool.Models;
using Engine;
using Orvane;

namespace ContentTool.Battlefields;

/// <summary>
/// The plan of a battle's scene, seen from above. The fight runs along x in a lane that stays open and level; woods grow by
/// themselves wherever else there is room.
/// </summary>
/// <param name="id">Of the scene's template, such as "level/ch01/scene/lv01_scene".</param>
/// <param name="arena">Where units can be.</param>
/// <param name="lane">The part of it where they fight and may be deployed.</param>
public sealed class Battlefield(string id, Rect arena, Rect lane, Climate climate)
{
    public const float WaterLevel = -0.3f;

    /// <summary>How far the camera sees beyond the field's ends in a very wide window, and before and behind the lane's middle.</summary>
    private const float Side = 27, Front = 15, Back = 23;

    private readonly List<Prop> props = [];
    private readonly List<Road> tracks = [], streets = [], rivers = [], clearings = [];

    public string Id => id;
    public Rect Field => arena;
    public Rect Lane => lane;
    public Climate Climate => climate;

    /// <summary>All that has ground.</summary>
    public Rect Land { get; init; } = new(arena.X - Side, lane.Center.Y - Front, arena.Width + Side * 2, Front + Back);

    /// <summary>Where the camera begins.</summary>
    public Vector3 Eye { get; init; } = new(arena.X + 13, 22, lane.Center.Y - 22);

    /// <summary>Of the camera, in degrees.</summary>
    public Vector3 EyeRotation { get; init; } = new(46, 0, 0);

    /// <summary>The size of props and plants, for a field whose figures are smaller than usual.</summary>
    public float Scale { get; init; } = 1;

    public bool HasFireLine { get; init; } = true;

    public bool HasWater => rivers.Count > 0;
    public IReadOnlyList<Prop> Props => props;
    public IReadOnlyList<Road> Streets => streets;

    /// <summary>Further children of the scene: what moves, burns or is switched.</summary>
    public List<Func<ModelWriter, JsonObject>> Objects { get; } = [];

    /// <summary>The scene of a level, with bare ground wherever that puts a building.</summary>
    public static Battlefield For(LevelPlan level, string chapter, float laneFrom, float laneTo, Climate climate)
    {
        Rect[] spaces = [.. level.Document.LevelSpaces.Select(static space => ToRect(space.RootRect))];
        Rect field = spaces[0], lane = new(field.X, laneFrom, field.Width, laneTo - laneFrom);
        var plan = new Battlefield($"level/{chapter}/scene/{level.Document.levelSceneName}", field, lane, climate);
        foreach (Rect plot in spaces.Skip(1))
        {
            float thickness = Math.Min(plot.Width, plot.Height);
            Vector2 half = new Vector2(plot.Width - thickness + 0.01f, plot.Height - thickness) / 2;
            plan.tracks.Add(new(thickness * 1.5f + 1.4f, plot.Center - half, plot.Center + half));
        }
        return plan;
    }

    /// <summary>A way of bare earth.</summary>
    public Battlefield Track(float width, params Vector2[] points) => Add(tracks, Road.Through(width, points));

    /// <summary>A round patch of bare earth.</summary>
    public Battlefield Yard(float x, float z, float radius) => Add(tracks, new(radius * 2, new(x, z), new(x + 0.01f, z)));

    /// <summary>A paved road.</summary>
    public Battlefield Street(float width, params Vector2[] points) => Add(streets, Road.Through(width, points));

    public Battlefield River(float width, params Vector2[] points) => Add(rivers, Road.Through(width, points));

    /// <summary>A strip where nothing grows.</summary>
    public Battlefield Clearing(float width, Vector2 from, Vector2 to) => Add(clearings, new(width, from, to));

    /// <inheritdoc cref="Prop" path="/param"/>
    public Battlefield Put(float x, float z, float turn, float room, Action<Sculptor> build)
    {
        props.Add(new(new(x, z), turn, room, build));
        return this;
    }

    public Battlefield Crater(float x, float z, float radius) =>
        Yard(x, z, radius * 1.45f).Put(x, z, x * 70, radius, s => Litter.Crater(s, radius, climate.Dirt));

    /// <summary>A template, such as a fire or an animal.</summary>
    public Battlefield Show(string template, Vector3 at, float turn = 0)
    {
        Objects.Add(_ => new()
        {
            ["from"] = template,
            ["position"] = ModelWriter.Numbers(at),
            ["rotation"] = ModelWriter.Numbers(0, turn, 0)
        });
        return this;
    }

    // Signed distances, negative inside.
    public float ToDirt(Vector2 at) => Nearest(tracks, at);
    public float ToStreet(Vector2 at) => Nearest(streets, at);
    public float ToWater(Vector2 at) => Nearest(rivers, at);
    public float ToLane(Vector2 at) =>
        Math.Max(Math.Abs(at.Y - lane.Center.Y) - lane.Height / 2, Math.Abs(at.X - lane.Center.X) - lane.Width / 2);

    /// <summary>How far it is to anything that a plant must keep away from.</summary>
    public float RoomAt(Vector2 at)
    {
        float room = Math.Min(Math.Min(ToDirt(at), ToStreet(at)), Math.Min(ToWater(at) - 0.4f, Nearest(clearings, at)));
        return props.Aggregate(room, (least, prop) => Math.Min(least, (prop.At - at).Length - prop.Room));
    }

    /// <summary>The land is level but for the beds of rivers.</summary>
    public float HeightAt(Vector2 at) => -1.3f * Easing.EaseInOut.At(Math.Clamp((0.8f - ToWater(at)) / 2.6f, 0, 1));

    private static Rect ToRect(OrvQuadRect rect) => new((float)rect.mMinX, (float)rect.mMinY, (float)rect.mWidth, (float)rect.mHeight);

    private static float Nearest(List<Road> roads, Vector2 at)
    {
        float least = float.MaxValue;
        foreach (Road road in roads)
            least = Math.Min(least, road.DistanceTo(at));
        return least;
    }

    private Battlefield Add(List<Road> roads, Road road)
    {
        roads.Add(road);
        return this;
    }
}
