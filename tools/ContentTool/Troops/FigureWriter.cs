/*
 * Turns figures into content files. Each Add method but AddRedTwin builds the figure's rig and
 * passes it to Model, which writes the mesh, has Player write the clips, and returns the JSON of
 * the model; the caller then adds to that JSON and stores it. Units and buildings also get a
 * template, which refers to the model by its path. The writer remembers which families have their
 * clips, so figures that share them should go through the same instance. The Add methods return
 * the writer, for chaining.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>Writes a figure's mesh, clips and model, and the template by which a battle shows it.</summary>
public sealed class FigureWriter(ContentFiles files)
{
    /// <summary>
    /// The folders of the templates. AddRedTwin takes one of them as its folder, so they end in a
    /// slash.
    /// </summary>
    public const string Units = "obj/units/", Buildings = "obj/defense/";

    private const string Models = "obj/models/", Material = Models + "paint", SmoothMaterial = Models + "smooth";

    private readonly ModelWriter writer = new(files, Models);
    /// <summary>
    /// Families whose clips are already written. Later figures of a family only refer to those
    /// files, so their motions must have the same names and suit the same bones.
    /// </summary>
    private readonly HashSet<string> animated = [];

    public FigureWriter AddUnit(string name, Figure figure)
    {
        // Built once and used twice, for the skinned mesh and for the frozen one, so both come
        // from the same shapes.
        Rig rig = figure.Build();
        writer.Save(name, Model(name, figure, rig, "units"));
        // Corpses are made of it.
        writer.Thing(name + "_baked", rig.Freeze(figure.Fallen));
        JsonObject template = Template(name, figure, "units", Models + name + "_baked");
        // A unit's shadow goes on the template, beside the model, whereas a building's goes into
        // the model itself.
        template["children"]!.AsArray().Add(Shadow(figure));
        files.Add(Units + name, ".json", template.ToJsonString());
        return this;
    }

    public FigureWriter AddBuilding(string name, Structure building)
    {
        JsonObject model = Model(name, building, building.Build(), "constructs");
        model["children"]!.AsArray().Add(Shadow(building));
        // "#shadow" and "#skin" are the ids set in Shadow and in Model. The shadow has to be a
        // child of this same model for the first to be found here.
        model["components"]!.AsArray().Add(new JsonObject { ["type"] = "QorBuild", ["ShadowPlane"] = "#shadow", ["mesh"] = "#skin" });
        writer.Save(name, model);
        // A building has no frozen mesh of its own: its ordinary mesh serves as the baked one.
        files.Add(Buildings + name, ".json", Template(name, building, "constructs", Models + name).ToJsonString());
        return this;
    }

    /// <summary>A model that is shown as it is, with no view around it.</summary>
    public FigureWriter AddModel(string name, Figure figure)
    {
        // Stored under the units' folder, where a template would otherwise be, while its mesh and
        // clips still go to the models' folder.
        files.Add(Units + name, ".json", Model(name, figure, figure.Build(), "units").ToJsonString());
        return this;
    }

    /// <summary>A model for a scene, which plays its clips at random.</summary>
    public FigureWriter AddScenery(string name, Figure figure)
    {
        JsonObject model = Model(name, figure, figure.Build(), "Default");
        // Model sets no id on the root, and the random player below finds its target by this one.
        model["id"] = "model";
        model["children"]!.AsArray().Add(Shadow(figure));
        model["components"]!.AsArray().Add(new JsonObject
        {
            ["type"] = "QorAnimRandomPlayer",
            ["Anim"] = "#model",
            ["Anims"] = new JsonArray([.. figure.Motions.Select(static motion => (JsonNode)motion.Name)]),
        });
        writer.Save(name, model);
        return this;
    }

    /// <summary>Names the template that stands for another when it is a duel's opponent's.</summary>
    public FigureWriter AddRedTwin(string folder, string name, string twin)
    {
        // Holds nothing but a reference: for the name "a" and the twin "b" in Units it writes
        // obj/units/aRed, which points to obj/units/b.
        files.Add($"{folder}{name}Red", ".json", new JsonObject { ["from"] = folder + twin }.ToJsonString());
        return this;
    }

    /// <summary>
    /// Sets what units and buildings have in common. The height is capped, so that a figure of 4
    /// gets 1.5 and not 2.4, while one of 0.5 gets 0.3.
    /// </summary>
    private static JsonObject Template(string name, Figure figure, string layer, string bakedMesh)
    {
        var unit = new JsonObject
        {
            ["type"] = "QorUnit",
            ["_modelPrefab"] = Models + name,
            ["BakeObj"] = "#driver",
            ["SoliderHight"] = Math.Min(figure.Height * 0.6f, 1.5f),
            ["TargetAix"] = "ATA_Y",
            ["OppositeTargetAix"] = true,
            ["RifleFireName"] = "MuzzleFlash",
            ["ButtleOffset"] = 0.2f,
            ["Eff_PointHurtName"] = "HitPoint",
            ["Eff_DiffacHurtName"] = "HitBlast",
            ["EFf_FireHurtName"] = "HitFire",
        };
        // Comes after the defaults, so that a figure can replace them, as a soldier does with
        // RifleFireName.
        figure.Describe(unit);
        return new()
        {
            ["name"] = name,
            ["layer"] = layer,
            ["components"] = new JsonArray(
                unit,
                new JsonObject { ["type"] = "QorBakeObject", ["id"] = "driver", ["BakeMesh"] = bakedMesh },
                new JsonObject { ["type"] = "MeshRenderer", ["sharedMaterial"] = Material }),
            ["children"] = new JsonArray(
                ModelWriter.Group("hp", new(0, figure.Height + 0.45f, 0), default),
                ModelWriter.Group("unit_cd", new(0, figure.Height + 1.2f, 0), default)),
        };
    }

    /// <summary>A blob shadow, for qualities without projected ones. It must not cast a shadow itself.</summary>
    private static JsonObject Shadow(Figure figure) => new()
    {
        ["name"] = "shadow",
        ["id"] = "shadow",
        ["layer"] = "Default",
        ["position"] = ModelWriter.Numbers(0, 0.03f, 0),
        ["scale"] = ModelWriter.Numbers(figure.Footprint.X, 1, figure.Footprint.Y),
        ["components"] = new JsonArray(new JsonObject
        {
            ["type"] = "MeshRenderer",
            ["mesh"] = Models + "blob",
            ["sharedMaterial"] = Models + "blob"
        }),
    };

    /// <summary>
    /// Does more than return JSON: it also writes the mesh under the given name and, through
    /// Player, the clips. The name must therefore be unique among the models.
    /// </summary>
    private JsonObject Model(string name, Figure figure, Rig rig, string layer)
    {
        Mesh skin = rig.Skin();
        writer.Thing(name, skin);
        var renderer = new JsonObject
        {
            ["type"] = "SkinnedRenderer",
            ["id"] = "skin",
            ["mesh"] = Models + name,
            ["sharedMaterial"] = Sculptor.HasPatterns(skin) ? Material : SmoothMaterial,
            ["bones"] = ModelWriter.References(rig.Bones),
            ["localBounds"] = Bounds(skin.Bounds),
        };
        // Either list stays empty when the rig has no bone of that name; a cow has neither.
        var tags = new JsonObject
        {
            ["type"] = "QorBakeTagBones",
            ["TagBones"] = ModelWriter.References(rig.Bones.Where(static bone => bone == Figure.Muzzle)),
            ["MixingTagBones"] = ModelWriter.References(rig.Bones.Where(static bone => bone == Figure.Turret)),
        };
        return new()
        {
            ["name"] = name,
            ["layer"] = layer,
            ["components"] = new JsonArray(Player(figure, rig), tags),
            ["children"] = new JsonArray(new JsonObject { ["name"] = "skin", ["components"] = new JsonArray(renderer) }, rig.Skeleton()),
        };
    }

    private JsonObject Player(Figure figure, Rig rig)
    {
        // The first motion becomes the default, so a figure needs at least one, and their order
        // matters.
        Motion[] motions = figure.Motions;
        string folder = $"{Models}{figure.Family}/";
        if (animated.Add(figure.Family))
        {
            foreach (Clip clip in rig.Animate(motions))
            {
                var file = new MemoryStream();
                ClipFile.Write(file, clip);
                files.Add(folder + clip.Name, ".clip", file.ToArray());
            }
        }
        // Lists the clips even if another figure of the family wrote them. The paths are built
        // from the family, not from the figure's name.
        var clips = new JsonObject(motions.Select(motion => KeyValuePair.Create(motion.Name, (JsonNode?)(folder + motion.Name))));
        return new() { ["type"] = "ClipPlayer", ["default"] = motions[0].Name, ["clips"] = clips };
    }

    /// <summary>With room for falling and flying.</summary>
    private static JsonArray Bounds(BoundingBox atRest)
    {
        // The centre comes first, then half the size. Adding one to each half makes a box 2 wide 4
        // wide.
        Vector3 middle = atRest.Center, half = atRest.HalfExtents + Vector3.One;
        return ModelWriter.Numbers(middle.X, middle.Y, middle.Z, half.X, half.Y, half.Z);
    }
}
