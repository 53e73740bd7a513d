/*
 * Builds the JSON nodes of particle effects: smoke, fire, rising lights, explosions and ground
 * rings. The public methods choose shape, colours and timing, and each of their emitters ends in
 * Emitter, which adds the material, draw order and start values and wraps the result in a named
 * node. Smoke, Fire and Motes emit at a steady rate, while Barrage and Beacon start from Bursts,
 * which fires at set times and does not loop. Emitter changes the settings it receives and makes
 * them part of its node, so every call needs a settings object of its own.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>The particles of the map's effects. They use the common materials in the common order, so each kind is one draw call.</summary>
public static class Sparks
{
    /// <summary>
    /// The position plus one becomes the sorting order, from 1 for smoke to 5 for glow. A material
    /// that is not listed would get 0, ahead of them all.
    /// </summary>
    private static readonly string[] materialOrder = ["smoke", "dot", "flame", "ring", "glow"];

    /// <summary>
    /// Rate times lifetime gives about 15 puffs at once, whatever the size. The first and last
    /// colours have zero alpha, so puffs fade in and out instead of popping.
    /// </summary>
    public static JsonObject Smoke(Vector3 at, float size) => Emitter("smoke", at, "#96908c", lifetime: 3, 4 * size, 5 * size, new()
    {
        ["rate"] = 5,
        ["shape"] = Cone(0.8f * size, 10),
        ["acceleration"] = ModelWriter.Numbers(0.9f, 0, -0.6f),
        ["sizeOverLife"] = Growth(0.4f, 1.6f),
        ["colorsOverLife"] = new JsonArray("#80808000", "#a0a0a0e0", "#e0e0e090", "#ffffff00"),
    });

    /// <summary>
    /// The smoke starts 2.5 sizes above the flames, where they have begun to shrink and redden.
    /// </summary>
    public static JsonNode[] Fire(Vector3 at, float size) =>
    [
        Smoke(at + Vector3.Up * 2.5f * size, size),
        Emitter("flame", at, "#ffffff", lifetime: 0.8f, 4.5f * size, 4.6f * size, new()
        {
            ["rate"] = 20,
            ["shape"] = Cone(1.4f * size, 6),
            ["sizeOverLife"] = Growth(1, 0.4f),
            ["colorsOverLife"] = new JsonArray("#ffc86000", "#ff9a30e0", "#ff6018d0", "#e0381090", "#a0201000"),
        }),
    ];

    /// <summary>Lights that rise from a whole area.</summary>
    public static JsonObject Motes(string color, float radius) => Emitter("dot", Vector3.Up, color, lifetime: 2.2f, 6, 0.8f, new()
    {
        ["rate"] = radius,
        ["shape"] = Cone(radius, 0),
        ["colorsOverLife"] = new JsonArray("#ffffff00", "#ffffffff", "#ffffffc0", "#ffffff00"),
    });

    /// <summary>Shells that hit three places in turn, twice each.</summary>
    public static JsonNode[] Barrage(float spread, float size) =>
        [.. Masonry.Circle(3, spread, 45).SelectMany((place, i) => Blasts(place + Vector3.Up * 4.5f * size, size, i * 0.35f, 1.2f + i * 0.4f))];

    /// <summary>Rings that run outwards over the ground, and lights above them.</summary>
    public static JsonNode[] Beacon(string color, float radius)
    {
        JsonObject rings = Bursts(2, 0, 0.6f, 1.2f, 1.8f);
        // A fixed facing and a quarter turn about x lay the rings flat. They have no speed, so
        // only their growth carries them outwards: radius 5 gives a size of 14, reached from 7.
        rings["facing"] = "fixed";
        rings["startRotation"] = ModelWriter.Numbers(90, 0, 0);
        rings["shape"] = Cone(0, 0);
        rings["sizeOverLife"] = Growth(0.5f, 1);
        rings["colorsOverLife"] = new JsonArray("#ffffff00", "#ffffffff", "#ffffff00");
        // The cast cuts off the fraction: a radius of 6.8 gives 6 lights per burst, and one below
        // 1 gives none.
        JsonObject lights = Bursts((int)radius, 0, 0.5f, 1, 1.5f);
        lights["shape"] = Cone(radius * 0.8f, 0);
        lights["colorsOverLife"] = new JsonArray("#ffffff00", "#ffffffff", "#ffffff00");
        return [Emitter("ring", Vector3.Up * 0.4f, color, 1.5f, 0, radius * 2.8f, rings), Emitter("dot", Vector3.Up, color, 1.8f, 10, 1, lights)];
    }

    /// <summary>
    /// One explosion as four emitters that share the same burst times. Barrage passes two times per
    /// place: 0 and 1.2, then 0.35 and 1.6, then 0.7 and 2.
    /// </summary>
    private static JsonNode[] Blasts(Vector3 at, float size, params float[] times)
    {
        JsonObject smoke = Flying(8, 2.2f, "#ffa050ff", "#8a7a70f0", "#b0aca8a0", "#ffffff00");
        smoke["acceleration"] = ModelWriter.Numbers(0, 5, 0);
        smoke["sizeOverLife"] = Growth(0.6f, 1.6f);
        JsonObject debris = Flying(12, 1, "#fff4d0ff", "#ffc050ff", "#ff601000");
        debris["gravity"] = 2;
        return
        [
            Emitter("smoke", at, "#c8c0b8", 1.9f, 7 * size, 4.4f * size, smoke),
            Emitter("dot", at, "#ffffff", 0.8f, 20 * size, 0.5f * size, debris),
            Emitter("flame", at, "#ffffff", 0.55f, 10 * size, 5.5f * size, Flying(9, 4, "#fff0c0ff", "#ffb040ff", "#ff6018c0", "#c0301000")),
            Emitter("glow", at, "#ffd890", 0.3f, 0, 20 * size, Flying(1, 0, "#ffffffff", "#ff803000")),
        ];

        // Takes size and times from the enclosing method and returns a fresh object, so smoke and
        // debris can add their own keys before Emitter takes it over.
        JsonObject Flying(int count, float drag, params string[] colors)
        {
            JsonObject settings = Bursts(count, times);
            settings["drag"] = drag;
            settings["speedSpread"] = 0.5f;
            settings["shape"] = Cone(0.6f * size, 75);
            settings["colorsOverLife"] = new JsonArray([.. colors.Select(static color => (JsonNode)color)]);
            return settings;
        }
    }

    /// <summary>
    /// The rate is 0, so particles come from the bursts alone, each a pair of time and count. Times
    /// should stay below the duration of 3; the latest used here is 2.
    /// </summary>
    private static JsonObject Bursts(int count, params float[] times) => new()
    {
        ["loops"] = false,
        ["duration"] = 3,
        ["rate"] = 0,
        ["bursts"] = new JsonArray([.. times.Select(time => ModelWriter.Numbers(time, count))]),
    };

    private static JsonObject Cone(float radius, float angle) => new() { ["kind"] = "cone", ["radius"] = radius, ["angle"] = angle };

    /// <summary>
    /// Two keys, at the start and the end of a particle's life, with factors on its start size:
    /// Growth(0.4, 1.6) takes a size of 5 from 2 to 8.
    /// </summary>
    private static JsonArray Growth(float from, float to) => [ModelWriter.Numbers(0, from), ModelWriter.Numbers(1, to)];

    private static JsonObject Emitter(string material, Vector3 at, string color, float lifetime, float speed, float size, JsonObject settings)
    {
        // The settings arrive filled, so an insert is needed to put the type first. It throws if
        // the key exists, which rules out using one object twice.
        settings.Insert(0, "type", "ParticleEmitter");
        settings["sharedMaterial"] = "effects/" + material;
        settings["sortingOrder"] = Array.IndexOf(materialOrder, material) + 1;
        settings["startColor"] = color;
        settings["startLifetime"] = lifetime;
        settings["startSpeed"] = speed;
        settings["startSize"] = size;
        // These two draw from a sheet of four pictures. With no cycles and a random first frame,
        // neighbouring particles differ, and the spreads vary them further.
        if (material is "smoke" or "flame")
        {
            settings["sheet"] = new JsonObject { ["columns"] = 2, ["rows"] = 2, ["cycles"] = 0, ["randomStartFrame"] = true };
            settings["sizeSpread"] = 0.3f;
            settings["lifetimeSpread"] = 0.25f;
            settings["rotationSpread"] = 20;
        }
        return new() { ["name"] = material, ["position"] = ModelWriter.Numbers(at), ["components"] = new JsonArray(settings) };
    }
}
