using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.City;

/// <summary>
/// The home city as a template: an object with a collider for each building that the player can tap, and everything else in a
/// few large meshes. What doesn't move has its shade baked in.
/// </summary>
public sealed class CityRecipe : Recipe
{
    private const string Folder = "maincity/", Paint = Folder + "paint";

    /// <summary>Meshes of scenery are cut into squares of this size, so that those out of view cost nothing.</summary>
    private const float PieceSize = 40;

    /// <summary>As the sun of the city's template has it.</summary>
    private static readonly Vector3 sunlight = Quaternion.FromEuler(new(47, 38, 0)) * Vector3.Forward;

    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        var scenery = new Sculptor();
        var tapped = new List<(PlacedBuilding Place, Mesh Mesh, Mesh InCity)>();
        foreach (PlacedBuilding place in CityPlan.Buildings)
        {
            if (place.Building is Buildings.House house)
                scenery.At(new(place.At.X, 0, place.At.Y), place.Turn, house.Build);
            else
                tapped.Add(Model(place));
        }
        Scenery.Build(scenery);
        Mesh[] casters = [scenery.Mesh, .. tapped.Select(static building => building.InCity)];
        var light = new LightBaker(sunlight, new(new(0, 0, 4), new(66, 8, 56)), casters);
        Parallel.ForEach(casters, light.Shade);

        var city = new JsonArray { Thing("land", CityGround.Land(), "ground"), Thing("sea", CityGround.Sea(), "sea") };
        made.Add(Folder + "map", ".png", CityGround.Map(light).ToPng());
        int number = 0;
        foreach (Mesh piece in MeshPieces.Cut(scenery.Mesh, PieceSize))
            city.Add(Thing($"scenery{++number}", piece, "paint"));
        foreach ((PlacedBuilding place, Mesh mesh, Mesh inCity) in tapped)
        {
            mesh.Colours.Clear();
            mesh.Colours.AddRange(inCity.Colours);
            city.Add(Tapped(place, mesh));
        }
        made.Add(Folder + "model", ".json", new JsonObject { ["name"] = "maincity", ["layer"] = "constructs", ["children"] = city }.ToJsonString());
        return made;

        JsonObject Thing(string name, Mesh mesh, string material)
        {
            AddMesh(name, mesh);
            var renderer = new JsonObject { ["type"] = "MeshRenderer", ["mesh"] = Folder + name, ["sharedMaterial"] = Folder + material };
            return new JsonObject { ["name"] = name, ["parts"] = new JsonArray { renderer } };
        }

        JsonObject Tapped(PlacedBuilding place, Mesh mesh)
        {
            JsonObject thing = Thing(place.Building.Name, mesh, "paint");
            thing["at"] = Numbers(place.At.X, 0, place.At.Y);
            thing["turn"] = Numbers(0, place.Turn, 0);
            Box box = mesh.Bounds;
            thing["parts"]!.AsArray().Add(new JsonObject { ["type"] = "BoxCollider", ["center"] = Numbers(box.Center), ["size"] = Numbers(box.Size) });
            thing["children"] = new JsonArray([.. place.Building.MovingParts.Select(Moving)]);
            return thing;
        }

        JsonNode Moving(MovingPart part)
        {
            var s = new Sculptor();
            part.Build(s);
            JsonObject thing = Thing(part.Name, s.Finish(part.Name), "paint");
            thing["at"] = Numbers(part.At);
            thing["parts"]!.AsArray().Add(new JsonObject
            {
                ["type"] = "RotationTween", ["from"] = Numbers(part.From), ["to"] = Numbers(part.To), ["duration"] = part.Seconds,
                ["repeat"] = part.ComesBack ? "BackAndForth" : "Loop", ["easing"] = part.ComesBack ? "SlowInOut" : "Linear",
            });
            return thing;
        }

        void AddMesh(string name, Mesh mesh)
        {
            var file = new MemoryStream();
            MeshFile.Write(file, mesh);
            made.Add(Folder + name, ".mesh", file.ToArray());
        }
    }

    private static (PlacedBuilding, Mesh, Mesh) Model(PlacedBuilding place)
    {
        var s = new Sculptor();
        place.Building.Build(s);
        var inCity = new Mesh();
        inCity.Append(s.Mesh, Matrix.Place(new(place.At.X, 0, place.At.Y), Quaternion.FromEuler(new(0, place.Turn, 0)), Vector3.One));
        return (place, s.Finish(place.Building.Name), inCity);
    }

    private static JsonArray Numbers(Vector3 v) => Numbers(v.X, v.Y, v.Z);

    private static JsonArray Numbers(params float[] numbers) => [.. numbers.Select(static number => (JsonNode)MathF.Round(number, 3))];
}
