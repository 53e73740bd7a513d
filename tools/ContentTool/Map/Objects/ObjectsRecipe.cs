/*
 * Builds the files behind the map's skinned batches: for each model a mesh, a template and any
 * clips, and for each group one batch that lists them. Make runs AddBatch per group, which runs
 * AddModel per model and gets the mesh back, so that the batch can be sized by its largest
 * members. The helpers all write into one shared collection, which Make returns at the end.
 * Batches and templates refer to other files by path, and to parts of the same template by "#" and
 * an id, so both ends of such a pair must change together.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>Everything that the map's skinned batches draw: a template, a mesh and clips for each model, and the batches.</summary>
public sealed class ObjectsRecipe : Recipe
{
    private const string Folder = "WorldTerrain/objects/", Material = "WorldTerrain/paint";

    /// <summary>As the map's line setting has it.</summary>
    private const float FlightHeight = 8;

    /// <summary>
    /// Filled by the helpers and never emptied, so an instance is meant for a single Make.
    /// </summary>
    private readonly ContentFiles made = new();

    public override ContentFiles Make()
    {
        AddBatch("homes", Homes.All);
        AddBatch("fields", Fields.All);
        AddBatch("monsters", Monsters.All);
        AddBatch("landmarks", Landmarks.All);
        AddBatch("arena", ArenaBuildings.All);
        AddBatch("vehicles", Aircraft.All, areVehicles: true);
        AddPreview(Landmarks.GuildHall());
        return made;
    }

    /// <summary>
    /// Makes a new array on each call because a JsonNode can have only one parent; AddBatch
    /// therefore calls it twice for the same ids.
    /// </summary>
    private static JsonArray Ids(IEnumerable<string> ids) => [.. ids.Select(static id => (JsonNode)id)];

    /// <summary>
    /// Needs at least one model, since Max throws on an empty sequence. The flag also reaches
    /// AddModel, where it lowers the shadow and adds a tap area.
    /// </summary>
    private void AddBatch(string name, MapModel[] models, bool areVehicles = false)
    {
        // The array runs AddModel once per model, here; a lazy sequence would build and write the
        // models again for each Max below.
        Mesh[] meshes = [.. models.Select(model => AddModel(model, areVehicles))];
        // The three maxima are independent: meshes with 300 positions and 900 indices, and with
        // 500 and 600, give 500 and 900. TCount counts indices, not triangles.
        var batch = new JsonObject
        {
            ["type"] = "SkinMeshCombine",
            ["id"] = "batch",
            ["LayerName"] = areVehicles ? "units" : "constructs",
            ["Details"] = new JsonObject
            {
                ["ComSize"] = areVehicles ? 8 : 4,
                ["CacheSize"] = 16,
                ["PoolSize"] = areVehicles ? 128 : 64,
                ["VCount"] = meshes.Max(static mesh => mesh.Positions.Count),
                ["TCount"] = meshes.Max(static mesh => mesh.Indices.Count),
                ["BCount"] = meshes.Max(static mesh => mesh.BindPoses.Count),
            },
            ["SourceMap"] = new JsonObject
            {
                ["SMPerfabs"] = Ids(models.Select(static model => Folder + model.Name)),
                ["Meshs"] = Ids(models.Select(static model => Folder + model.Name)),
                ["Mat"] = Material,
            },
        };
        made.Add($"WorldTerrain/batches/{name}", ".json", new JsonObject { ["name"] = name, ["components"] = new JsonArray(batch) }.ToJsonString());
    }

    private Mesh AddModel(MapModel model, bool isVehicle)
    {
        // Mesh, skeleton, clips and bone list all come from this one rig, so their bones agree.
        Rig rig = model.BuildRig();
        Mesh mesh = model.BuildMesh(rig);
        var writer = new ModelWriter(made, Folder);
        writer.Thing(model.Name, mesh);

        var info = new JsonObject { ["type"] = "SMCInfo", ["smr"] = "#skin", ["LowShadow"] = "#shadow", ["AnimationBones"] = "#model" };
        info["IsAnimationLoop"] = model.Wanders;
        // Heading and scale apply to the figure alone; the shadow and the tap area are its
        // siblings and inherit neither.
        var figure = new JsonObject
        {
            // By this name the map starts each one's clip at a moment of its own.
            ["name"] = model.IsCreature ? "panjun" : "model",
            ["id"] = "model",
            ["rotation"] = ModelWriter.Numbers(0, model.Heading, 0),
            ["scale"] = model.Scale,
            ["children"] = new JsonArray(rig.Skeleton()),
        };
        // The pattern also rejects null. A model without motions gets neither a player nor the
        // reference to it, which would point at nothing.
        if (model.BuildMotions() is { Length: > 0 } motions)
        {
            figure["components"] = new JsonArray(Player(model, rig.Animate(motions)));
            info["anim"] = "#clips";
        }
        var skin = new JsonObject
        {
            ["type"] = "SkinnedRenderer",
            ["id"] = "skin",
            ["enabled"] = false,
            ["bones"] = Ids(rig.Bones.Select(static bone => "#" + bone)),
        };
        // The mesh's bounds are unscaled, so the siblings of the figure need the scale multiplied
        // in.
        Vector3 size = mesh.Bounds.Size * model.Scale;
        var children = new JsonArray(figure, LowShadow(size, isVehicle));
        if (isVehicle)
            children.Add(TapArea(size));
        writer.Save(model.Name, new() { ["name"] = model.Name, ["components"] = new JsonArray(info, skin), ["children"] = children });
        return mesh;
    }

    /// <summary>
    /// Stores each clip as a file of its own and returns the player that maps clip names to those
    /// files. Names must differ within a model, as they serve as key and as the end of the id.
    /// </summary>
    private JsonObject Player(MapModel model, IEnumerable<Clip> clips)
    {
        var ids = new JsonObject();
        foreach (Clip clip in clips)
        {
            var file = new MemoryStream();
            ClipFile.Write(file, clip);
            string id = $"{Folder}{model.Name}-{clip.Name}";
            made.Add(id, ".clip", file.ToArray());
            ids[clip.Name] = id;
        }
        return new() { ["type"] = "ClipPlayer", ["id"] = "clips", ["enabled"] = false, ["default"] = MapModel.Idle, ["clips"] = ids };
    }

    /// <summary>
    /// An aircraft's shadow sits 8 below its origin, to reach the ground from flight height. A size
    /// of 6 by 10 gives a scale of 3 by 5.
    /// </summary>
    private static JsonObject LowShadow(Vector3 size, bool isVehicle) => new()
    {
        ["name"] = "shadow",
        ["id"] = "shadow",
        ["active"] = false,
        ["position"] = ModelWriter.Numbers(0, isVehicle ? -FlightHeight : 0, 0),
        ["scale"] = ModelWriter.Numbers(size.X * 0.5f, 1, size.Z * 0.5f),
        ["components"] = new JsonArray(new JsonObject
        {
            ["type"] = "MeshRenderer",
            ["mesh"] = MapEffectsRecipe.Disc,
            ["sharedMaterial"] = "WorldTerrain/low-shadow",
        }),
    };

    /// <summary>
    /// Each side is at least 7, so small aircraft stay easy to hit: 4, 3, 9 becomes 7, 7, 9.
    /// </summary>
    private static JsonObject TapArea(Vector3 size) => new()
    {
        ["name"] = "collider",
        ["position"] = ModelWriter.Numbers(0, 1.5f, 0),
        ["components"] = new JsonArray(new JsonObject { ["type"] = "BoxCollider", ["size"] = ModelWriter.Numbers(Vector3.Max(size, Vector3.One * 7)) }),
    };

    /// <summary>The model without bones and at its full size, for the preview of a guild building.</summary>
    private void AddPreview(MapModel model)
    {
        // No figure node scales this mesh, so the scale goes into its vertices, and the bounds are
        // computed after that.
        var still = new Mesh();
        still.Append(model.BuildMesh(model.BuildRig()), Matrix.FromTransform(default, Quaternion.Identity, Vector3.One * model.Scale));
        still.ComputeBounds();
        new ModelWriter(made, Folder).Thing(model.Name + "-still", still);
    }
}
