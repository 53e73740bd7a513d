/*
 * Writes the meshes, materials, effects and march line texture that the map shows, and two sets
 * that list the effects by path. Make adds the two meshes first, and then has each list of effects
 * built and passed to AddSet, which writes the effects and their set. Building a shield or an aura
 * also writes its material, so the files and the names of finished materials are shared in fields.
 * Effects refer to meshes and materials by path, so a name must agree wherever it is used.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>What shows a tile's state, what plays when a march arrives, and the texture of march lines.</summary>
public sealed class MapEffectsRecipe : Recipe
{
    /// <summary>A flat disc of radius 1, whose texture coordinates run from -1 to 1.</summary>
    public const string Disc = Folder + "disc";

    private const string Folder = "WorldTerrain/effects/";
    /// <summary>
    /// The leading # is required, because Solid cuts off the first character to make a file name.
    /// </summary>
    private const string Blue = "#48b4ff", Gold = "#ffd04a", Red = "#ff3c28", Orange = "#ff9a2e", Green = "#5cf08a", Violet = "#c060ff";

    /// <summary>From the centre of a footprint's first tile to the centre of two or three tiles.</summary>
    private const float TwoTiles = 8, ThreeTiles = 16;

    private readonly ContentFiles made = new();
    /// <summary>
    /// Paths of the materials written so far, so that effects with the same mesh and colour share
    /// one file.
    /// </summary>
    private readonly HashSet<string> materials = [];

    public override ContentFiles Make()
    {
        var writer = new ModelWriter(made, Folder);
        // The radius is 1 because Solid uses the wanted radius as the scale.
        writer.Add("dome", static s => s.Dome(Paint.White, default, 1, 28, 8, 0.92f));
        writer.Thing("disc", DiscMesh());
        made.Add("WorldTerrain/march-line", ".png", Chevrons().ToPng());
        AddSet("tile", "WorldMapBuildEffect", TileEffects());
        AddSet("timed", "WorldMapEffect", TimedEffects());
        return made;
    }

    /// <summary>
    /// Gives the tile effects in the order in which the set lists them: 28 entries from 19 effects.
    /// An entry put in between moves all later ones to another place. Not static, since Shield and
    /// Aura write materials.
    /// </summary>
    private JsonObject[] TileEffects()
    {
        // The gate effects are held in variables so that their repeats in the list are the same
        // object, which AddSet writes once.
        JsonObject occupiedGate = Effect("gate-occupied", TwoTiles, Aura(Red, 18), Sparks.Motes(Red, 12));
        JsonObject repairedGate = Effect("gate-repaired", TwoTiles, Aura(Green, 18), Sparks.Motes(Green, 12));
        JsonObject brokenGate = Effect("gate-broken", TwoTiles, [Sparks.Smoke(new(-7, 10, 0), 1.2f), .. Sparks.Fire(new(7, 4, -1), 1)]);
        return
        [
            Effect("home-shield", 0, Shield(Blue, 11.5f)),
            Effect("home-smoking", 0, Sparks.Smoke(new(1, 5, 0), 1), Sparks.Smoke(new(-3.5f, 3, -2), 0.7f)),
            Effect("home-burning", 0, [.. Sparks.Fire(new(0.5f, 6, -1), 1), .. Sparks.Fire(new(-4, 3, -2.5f), 0.7f)]),
            Effect("monster-enraged", TwoTiles, Aura(Red, 16), Sparks.Motes(Orange, 10)),
            Effect("fort-shield", ThreeTiles, Shield(Blue, 29)),
            Effect("fort-contested", ThreeTiles, Aura(Orange, 31)),
            Effect("fort-bonus", 0, Aura(Gold, 11)),
            Effect("government-shield", ThreeTiles, Shield(Gold, 31)),
            Effect("turret-shield", TwoTiles, Shield(Gold, 17)),
            Effect("nemesis-near", 0, Aura(Violet, 12.5f), Sparks.Motes(Violet, 7)),
            Effect("fortress-shield", ThreeTiles, Shield(Blue, 30)),
            // Strongholds cover three tiles and arena buildings two: between them it fits both.
            Effect("stronghold-shield", (TwoTiles + ThreeTiles) / 2, Shield(Blue, 26)),
            Effect("stronghold-bonus", 0, Aura(Green, 9.8f)),
            Effect("center-occupied", 0, Aura(Red, 26), Sparks.Motes(Red, 18)),
            Effect("center-repaired", 0, Aura(Green, 26), Sparks.Motes(Green, 18)),
            occupiedGate, repairedGate, occupiedGate, repairedGate, occupiedGate, repairedGate, occupiedGate, repairedGate,
            brokenGate, brokenGate, brokenGate, brokenGate,
            // For scripts that must name an effect and want none.
            Effect("none", 0),
        ];
    }

    /// <summary>
    /// Gives 15 entries from 8 effects, where again the repeats are the same object and the order
    /// is kept in the set.
    /// </summary>
    private static JsonObject[] TimedEffects()
    {
        JsonObject largeAttack = Effect("attack-large", 0, Sparks.Barrage(13, 2));
        JsonObject mediumAttack = Effect("attack-medium", TwoTiles, Sparks.Barrage(8, 1.6f));
        JsonObject largeGarrison = Effect("garrison-large", 0, Sparks.Beacon(Blue, 24));
        JsonObject mediumGarrison = Effect("garrison-medium", TwoTiles, Sparks.Beacon(Blue, 16));
        JsonObject reward = Effect("reward", 0, Sparks.Beacon(Gold, 9));
        return
        [
            Effect("attack", 0, Sparks.Barrage(4, 1.25f)), largeAttack, reward, largeAttack, mediumAttack,
            Effect("garrison", 0, Sparks.Beacon(Blue, 14)), Effect("relief", 0, Sparks.Beacon(Green, 9)), mediumAttack,
            largeGarrison, largeGarrison, mediumGarrison, largeGarrison, mediumGarrison, reward, largeAttack,
        ];
    }

    private void AddSet(string name, string component, JsonObject[] effects)
    {
        // Distinct compares JSON objects by reference, not by content. Two effects built
        // separately under one name would therefore both be added.
        foreach (JsonObject effect in effects.Distinct())
            made.Add(Folder + effect["name"], ".json", effect.ToJsonString());
        // The set holds paths and not the effects themselves. A JSON node can have one parent
        // only, so putting a repeated effect into the array a second time would throw.
        var set = new JsonObject
        {
            ["type"] = component,
            ["id"] = "effects",
            ["Objects"] = new JsonArray([.. effects.Select(static effect => (JsonNode)(Folder + effect["name"]))]),
        };
        made.Add(Folder + name, ".json", new JsonObject { ["name"] = name + " effects", ["components"] = new JsonArray(set) }.ToJsonString());
    }

    /// <param name="shift">Along x and z, from the tile that it is shown on to the middle of the building.</param>
    private static JsonObject Effect(string name, float shift, params JsonNode[] parts) => new()
    {
        ["name"] = name,
        ["children"] = new JsonArray(ModelWriter.Group("center", new(shift, 0, shift), default, parts)),
    };

    private JsonObject Shield(string color, float radius) => Solid("dome", "Shield", color, radius, sortingOrder: 6);

    private JsonObject Aura(string color, float radius) => Solid("disc", "Aura", color, radius, sortingOrder: 0);

    /// <summary>
    /// Makes the node for one unit mesh scaled to the radius, and writes its material when it is
    /// first needed. A blue shield, for example, uses "dome-48b4ff" in the effects folder.
    /// </summary>
    private JsonObject Solid(string mesh, string shader, string color, float radius, int sortingOrder)
    {
        string material = $"{Folder}{mesh}-{color[1..]}";
        // Add returns false for a name that is already in the set, which skips the second file.
        if (materials.Add(material))
            made.Add(material, ".json", new JsonObject { ["shader"] = "tarsk/Terrain/" + shader, ["_Color"] = color }.ToJsonString());
        var renderer = new JsonObject { ["type"] = "MeshRenderer", ["mesh"] = Folder + mesh, ["sharedMaterial"] = material, ["sortingOrder"] = sortingOrder };
        return new() { ["name"] = mesh, ["position"] = ModelWriter.Numbers(0, -0.4f, 0), ["scale"] = radius, ["components"] = new JsonArray(renderer) };
    }

    /// <summary>
    /// Makes a disc whose texture coordinates equal its x and z, so that a shader can tell the
    /// distance from the centre. With 20 sides and corners at 1.02, the middle of a side is at 1.02
    /// * cos 9, about 1.007, so the whole unit circle is covered.
    /// </summary>
    private static Mesh DiscMesh()
    {
        Mesh disc = new Sculptor().Lathe(Paint.White, default, 20, new(1.02f, 0), new(0, 0)).Finish("disc");
        for (int i = 0; i < disc.Uvs.Count; i++)
            disc.Uvs[i] = new(disc.Positions[i].X, disc.Positions[i].Z);
        return disc;
    }

    /// <summary>A white arrowhead with a dark edge, which keeps a green line readable over grass.</summary>
    private static Pictures.Canvas Chevrons()
    {
        const int Width = 64, Height = 32;
        var canvas = new Pictures.Canvas(Width, Height);
        for (int i = 0; i < Width * Height; i++)
        {
            (int y, int x) = Math.DivRem(i, Width);
            // The distance from the middle row, from 0.5 to 15.5, which makes the upper and lower
            // halves mirror each other.
            float across = MathF.Abs(y + 0.5f - Height / 2f);
            // How far a pixel is inside the arrowhead, negative outside. The band |x + 1.1 *
            // across - 40| < 15 moves left away from the middle row, so the tip points to +x. The
            // factor 0.67 is about 1 / sqrt(1 + 1.1 * 1.1) and turns a distance along x into one
            // square to the slanted edge.
            float inside = MathF.Min((15 - MathF.Abs(x + across * 1.1f - 40)) * 0.67f, 14 - across);
            // Up to 2 pixels inside the edge the shade stays at 0.22, which is the dark border;
            // from 3 on it is white.
            float shade = 0.22f + 0.78f * Math.Clamp(inside - 2, 0, 1);
            // Opacity fades in from 1 pixel outside the edge to the edge itself, and the border
            // reaches about 0.65 where the white is opaque.
            canvas[x, y] = new(shade, shade, shade, Math.Clamp(inside + 1, 0, 1) * (0.55f + 0.45f * shade));
        }
        return canvas;
    }
}
