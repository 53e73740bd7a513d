/*
 * Turns the plan that a subclass supplies into the files of a scene: materials, ground map, meshes
 * and the JSON tree that refers to them. Make runs the steps in a fixed order, because the scenery
 * must exist before the light can be baked, and the light before the ground's map can be drawn.
 * All methods write to the same ContentFiles, under names that begin with the plan's id. What
 * differs between battles comes from the Battlefield alone.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.Battlefields;

/// <summary>Makes a battle's scene from its plan: ground and scenery with baked lighting, light, camera and fire line.</summary>
public abstract class BattlefieldRecipe : Recipe
{
    /// <summary>Scenery and ground are culled in squares of this size.</summary>
    private const float PieceSize = 5;

    /// <summary>
    /// Set on the painted material only; those of the ground and the water name no queue.
    /// </summary>
    private const int QueueBeforeGround = 1900;

    /// <summary>How far from the field's ends the camera stops.</summary>
    private const float CameraMargin = 12;

    /// <summary>
    /// In degrees. The baked light, the scene's sun and the LightDir of its entity all take this
    /// one value, so that shadows agree.
    /// </summary>
    private static readonly Vector3 sunRotation = new(50, 48, 0);

    public sealed override ContentFiles Make()
    {
        Battlefield plan = Plan();
        var made = new ContentFiles();
        // The scene is a file and its parts lie in a folder of the same name:
        // "level/ch01/scene/slg01_scene.json" beside "level/ch01/scene/slg01_scene/paint.json".
        string folder = plan.Id + "/";
        var model = new ModelWriter(made, folder);
        JsonObject paint = Material("Painted");
        paint["queue"] = QueueBeforeGround;
        made.Add(folder + "paint", ".json", paint.ToJsonString());

        Mesh scenery = Scenery(plan);
        // Given as centre and half sizes. Land of (-34, -13, 68, 46) has its centre at x 0 and z
        // 10, and reaches 34 and 23 to the sides and 6 up and down.
        var area = new BoundingBox(new(plan.Land.Center.X, 0, plan.Land.Center.Y), new(plan.Land.Width / 2, 6, plan.Land.Height / 2));
        var light = new LightBaker(Quaternion.FromEuler(sunRotation) * Vector3.Forward, area, [scenery]);
        // Must happen before the mesh is divided into pieces below, or they would lack the
        // shading.
        light.Shade(scenery);

        // Ground is an iterator, so its files are added only while this list is being filled. The
        // plan's own objects are made here too, with the same model writer.
        JsonArray children =
        [
            Sun(plan), Camera(plan), .. Ground(plan, light, made, model),
            model.Thing("scenery", MeshPieces.Divide(scenery, PieceSize)),
            .. plan.Objects.Select(make => make(model)),
        ];
        // Hangs at height 10 over the middle of the lane.
        if (plan.HasFireLine)
            children.Add(new JsonObject
            {
                ["from"] = "level/fireline",
                ["position"] = ModelWriter.Numbers(plan.Lane.Center.X, 10, plan.Lane.Center.Y)
            });
        var scene = new JsonObject
        {
            ["name"] = Path.GetFileName(plan.Id),
            ["components"] = new JsonArray(Entity(plan)),
            ["children"] = children
        };
        made.Add(plan.Id, ".json", scene.ToJsonString());
        return made;
    }

    /// <summary>
    /// Called once, at the start of Make. It must return a finished plan, because everything else
    /// is derived from it.
    /// </summary>
    protected abstract Battlefield Plan();

    private static Mesh Scenery(Battlefield plan)
    {
        var s = new Sculptor();
        // The plan's second coordinate becomes z. Props stand at height 0 even over a river bed,
        // so a bridge lies level with the banks.
        foreach (Prop prop in plan.Props)
            s.At(new(prop.At.X, 0, prop.At.Y), new Vector3(0, prop.Turn, 0), plan.Scale, prop.Build);
        foreach (City.Road street in plan.Streets)
            Country.Markings(s, street);
        new Growth(plan).Build(s);
        return s.Mesh;
    }

    /// <summary>
    /// Yields the land and, if there is a river, the water, and adds the files that they refer to
    /// on the way.
    /// </summary>
    private static IEnumerable<JsonObject> Ground(Battlefield plan, LightBaker light, ContentFiles made, ModelWriter model)
    {
        var ground = new FieldGround(plan);
        JsonObject material = Material("Field Ground");
        material["_MainTex"] = plan.Id + "/map";
        // Where the land lies in the world, as x, z, width and depth, the same rectangle that the
        // map is drawn for.
        material["_Area"] = ModelWriter.Numbers(plan.Land.X, plan.Land.Y, plan.Land.Width, plan.Land.Height);
        material["_Dirt"] = ModelWriter.Numbers(plan.Climate.Dirt.R, plan.Climate.Dirt.G, plan.Climate.Dirt.B, 1);
        made.Add(plan.Id + "/map", ".png", ground.Map(light).ToPng());
        made.Add(plan.Id + "/ground", ".json", material.ToJsonString());

        JsonObject land = model.Thing("ground", MeshPieces.Divide(ground.Land(), PieceSize), "ground");
        land["layer"] = "ground";
        // Covers the field, not all the land, so a ray that meets the scenery outside the field
        // finds no ground there.
        land["components"]!.AsArray().Add(Collider(plan.Field, top: 0));
        // Nobody is deployed above the ground, so what a ray meets first beside the lane is a little higher.
        Rect field = plan.Field, lane = plan.Lane;
        // Two strips fill what the field has before and behind the lane. Their tops are at 0.05
        // against 0 for the ground, so a ray from above meets them first. If lane and field are
        // the same, they have no depth.
        land["children"] = new JsonArray(
            Verge("near verge", new(field.X, field.Y, field.Width, lane.Y - field.Y)),
            Verge("far verge", new(field.X, lane.Top, field.Width, field.Top - lane.Top)));
        yield return land;
        // Without a river neither the material nor the object is made.
        if (!plan.HasWater)
            yield break;
        made.Add(plan.Id + "/water", ".json", Material("Sea").ToJsonString());
        yield return model.Thing("water", ground.Water(), "water");

        static JsonObject Verge(string name, Rect area) =>
            new() { ["name"] = name, ["components"] = new JsonArray(Collider(area, top: 0.05f)) };
    }

    /// <summary>
    /// Returns a new object each time: callers add keys of their own, and a JSON node can have only
    /// one parent.
    /// </summary>
    private static JsonObject Material(string shader) => new() { ["shader"] = shader, ["_GrainTex"] = "textures/grain" };

    /// <summary>
    /// The box is 1 thick and hangs below its top: with top 0.05 the centre is at -0.45 and the
    /// underside at -0.95.
    /// </summary>
    private static JsonObject Collider(Rect area, float top) => new()
    {
        ["type"] = "BoxCollider",
        ["center"] = ModelWriter.Numbers(area.Center.X, top - 0.5f, area.Center.Y),
        ["size"] = ModelWriter.Numbers(area.Width, 1, area.Height),
    };

    /// <summary>
    /// The camera's range follows from the plan. A field from -17 to 16 lets it move between x -5
    /// and 4, so a field must be wider than 24 to leave a range at all. An eye at height 16.4 may
    /// go from about 9 to 18.9.
    /// </summary>
    private static JsonObject Entity(Battlefield plan) => new()
    {
        ["type"] = "SceneEntity",
        ["ambientLight"] = plan.Climate.Sky,
        ["ambientMode"] = "flat",
        ["enableFog"] = true,
        ["fogColor"] = plan.Climate.Air,
        ["fogStart"] = 34,
        ["fogEnd"] = 150,
        ["LightDir"] = ModelWriter.Numbers(sunRotation),
        ["ShadowStrength"] = 0.029f,
        ["SupportYIgnore"] = false,
        ["minCameraX"] = plan.Field.X + CameraMargin,
        ["maxCameraX"] = plan.Field.Right - CameraMargin,
        ["minCameraY"] = plan.Eye.Y * 0.55f,
        ["maxCameraY"] = plan.Eye.Y * 1.15f,
    };

    private static JsonObject Sun(Battlefield plan) => new()
    {
        ["name"] = "sun",
        ["rotation"] = ModelWriter.Numbers(sunRotation),
        ["components"] = new JsonArray(new JsonObject { ["type"] = "Sun", ["color"] = plan.Climate.Sun, ["intensity"] = 0.78f }),
    };

    /// <summary>
    /// The far plane at 160 lies behind the end of the fog at 150, so land has faded fully before
    /// it is cut off. Keep that order when changing either number.
    /// </summary>
    private static JsonObject Camera(Battlefield plan) => new()
    {
        ["name"] = "Main Camera",
        ["position"] = ModelWriter.Numbers(plan.Eye),
        ["rotation"] = ModelWriter.Numbers(plan.EyeRotation),
        ["components"] = new JsonArray(
            new JsonObject { ["type"] = "Camera", ["isMain"] = true, ["fieldOfView"] = 34, ["near"] = 2, ["far"] = 160 },
            // The default colour grading is too bright for sunlit ground: flashes must stand out from it.
            new JsonObject
            {
                ["type"] = "QorPostEffect",
                ["Color_Brightness"] = 0.98f,
                ["Color_Contrast"] = 1.07f,
                ["Color_Saturate"] = 0.2f
            }),
    };
}
