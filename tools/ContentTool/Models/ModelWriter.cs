using System.Text.Json.Nodes;
using Engine;

namespace ContentTool.Models;

/// <summary>Puts models together as templates: their meshes and clips go into files beside them.</summary>
/// <param name="folder">Ends with "/". The material "paint" in it is that of all models.</param>
public sealed class ModelWriter(ContentFiles files, string folder)
{
    /// <summary>An object with a mesh renderer.</summary>
    public JsonObject Thing(string name, Mesh mesh, string material = "paint")
    {
        var file = new MemoryStream();
        MeshFile.Write(file, mesh);
        files.Add(folder + name, ".mesh", file.ToArray());
        return Copy(name, name, material);
    }

    /// <summary>A mesh that several objects share.</summary>
    public ModelWriter Add(string name, Action<Sculptor> build)
    {
        var s = new Sculptor();
        build(s);
        Thing(name, s.Finish(name));
        return this;
    }

    /// <summary>An instance of it, with a transform of its own.</summary>
    public JsonObject Copy(string name, string mesh, string material = "paint") => new()
    {
        ["name"] = name,
        ["components"] = new JsonArray(new JsonObject { ["type"] = "MeshRenderer", ["mesh"] = folder + mesh, ["sharedMaterial"] = folder + material }),
    };

    /// <summary>An object that a clip animates, with its children.</summary>
    public JsonObject Mover(string name, Clip clip, params JsonNode[] below)
    {
        var file = new MemoryStream();
        ClipFile.Write(file, clip);
        files.Add(folder + clip.Name, ".clip", file.ToArray());
        return Mover(name, clip.Name, below);
    }

    /// <inheritdoc cref="Mover(string, Clip, JsonNode[])"/>
    public JsonObject Mover(string name, string clip, params JsonNode[] below) => new()
    {
        ["name"] = name,
        ["components"] = new JsonArray(new JsonObject { ["type"] = "ClipPlayer", ["default"] = "move", ["clips"] = new JsonObject { ["move"] = folder + clip } }),
        ["children"] = new JsonArray(below),
    };

    /// <summary>An empty object that groups its children.</summary>
    public static JsonObject Group(string name, Vector3 at, Vector3 turn, params JsonNode[] below) =>
        new() { ["name"] = name, ["position"] = Numbers(at), ["rotation"] = Numbers(turn), ["children"] = new JsonArray(below) };

    /// <summary>The component that rotates an object between two angles in degrees, in a loop or ping-pong.</summary>
    public static JsonObject Turning(Vector3 from, Vector3 to, float seconds, bool comesBack) => new()
    {
        ["type"] = "RotationTween",
        ["from"] = Numbers(from),
        ["to"] = Numbers(to),
        ["duration"] = seconds,
        ["repeat"] = comesBack ? "PingPong" : "Loop",
        ["easing"] = comesBack ? "EaseInOut" : "Linear",
    };

    public static JsonArray Numbers(Vector3 v) => Numbers(v.X, v.Y, v.Z);

    public static JsonArray Numbers(params float[] numbers) => [.. numbers.Select(static number => (JsonNode)MathF.Round(number, 3))];

    /// <summary>A list of objects or components of the same template, by their ids.</summary>
    public static JsonArray References(IEnumerable<string> ids) => [.. ids.Select(static id => (JsonNode)("#" + id))];

    public void Save(string name, JsonObject template) => files.Add(folder + name, ".json", template.ToJsonString());
}
