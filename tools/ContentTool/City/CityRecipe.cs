/*
 * Builds the content files of the home city by sculpting its buildings and scenery, baking light
 * into them and writing one model tree. Buildings that are not tapped join the scenery mesh, while
 * each tapped one is sculpted twice: around its own origin for its object, and in world space to
 * cast and receive shadows. All casters must exist before the baker is made, and baking must end
 * before colors are copied or the scenery is divided. CityPlan supplies the places, and Scenery
 * and Traffic add what belongs to no building.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.City;

/// <summary>
/// The home city as a template: an object with a collider for each building that the player can tap, and everything else in a
/// few large meshes. Static geometry has baked lighting.
/// </summary>
public sealed class CityRecipe : Recipe
{
    /// <summary>
    /// Joined directly to file names, so it must keep its slash: "maincity/" and "map" give
    /// "maincity/map".
    /// </summary>
    private const string Folder = "maincity/";

    /// <summary>Scenery and ground are culled in squares of this size.</summary>
    private const float PieceSize = 10;

    /// <summary>Must match the sun of the city's template.</summary>
    private static readonly Vector3 sunlight = Quaternion.FromEuler(new(47, 38, 0)) * Vector3.Forward;

    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        var model = new ModelWriter(made, Folder);
        var scenery = new Sculptor();
        foreach (PlacedBuilding place in CityPlan.Buildings.Where(static place => !place.Building.IsTapped))
            scenery.At(place.Foot, place.Turn, place.Building.Build);
        Scenery.Build(scenery);
        (PlacedBuilding Place, Mesh Mesh, Mesh InCity)[] tapped = [.. CityPlan.Buildings.Where(static place => place.Building.IsTapped).Select(Sculpt)];

        // These are in world space, as one building can shade another; the local meshes are of no
        // use to the baker.
        Mesh[] casters = [scenery.Mesh, .. tapped.Select(static building => building.InCity)];
        var light = new LightBaker(sunlight, new(new(0, 0, 26), new(104, 8, 74)), casters);
        // Each call gets a different mesh, so shading must write to nothing but its own mesh.
        Parallel.ForEach(casters, light.Shade);
        AddGround(made, light);

        var city = new JsonArray
        {
            model.Thing("land", MeshPieces.Divide(CityGround.Land(), PieceSize), "ground"),
            model.Thing("sea", CityGround.Sea(), "sea"),
            model.Thing("scenery", MeshPieces.Divide(scenery.Mesh, PieceSize)),
        };
        foreach ((PlacedBuilding place, Mesh mesh, Mesh inCity) in tapped)
        {
            // The colors are matched to vertices by index alone, so both meshes must keep the same
            // vertices in the same order.
            mesh.Colors.Clear();
            mesh.Colors.AddRange(inCity.Colors);
            city.Add(Tapped(model, place, mesh));
        }
        foreach (PlacedBuilding place in CityPlan.Buildings.Where(static place => !place.Building.IsTapped))
        {
            // The still part of such a building is already in the scenery, so a building with
            // nothing lively gets no group.
            if (Lively(model, place.Building) is { Length: > 0 } parts)
                city.Add(ModelWriter.Group(place.Building.Name, place.Foot, new(0, place.Turn, 0), parts));
        }
        // Traffic.Build is an iterator: its meshes are added to the model only once this loop
        // runs, which must be before Save.
        foreach (JsonNode moving in Traffic.Build(model))
            city.Add(moving);
        model.Save("model", new JsonObject { ["name"] = "maincity", ["layer"] = "constructs", ["children"] = city });
        return made;
    }

    private static void AddGround(ContentFiles made, LightBaker light)
    {
        Rect area = CityGround.MapArea;
        made.Add(Folder + "map", ".png", CityGround.Map(light).ToPng());
        // Names the picture added just above, without its extension; rename both together.
        made.Add(Folder + "ground", ".json", new JsonObject
        {
            ["shader"] = "City Ground",
            ["_MainTex"] = Folder + "map",
            ["_GrainTex"] = "textures/grain",
            ["_Area"] = ModelWriter.Numbers(area.X, area.Y, area.Width, area.Height),
        }.ToJsonString());
    }

    private static JsonObject Tapped(ModelWriter model, PlacedBuilding place, Mesh mesh)
    {
        JsonObject obj = model.Thing(place.Building.Name, mesh);
        obj["position"] = ModelWriter.Numbers(place.Foot);
        obj["rotation"] = ModelWriter.Numbers(0, place.Turn, 0);
        // Taken from the local mesh, so the box turns with the object. Moving parts are not in
        // that mesh and do not widen it.
        BoundingBox box = mesh.Bounds;
        obj["components"]!.AsArray().Add(new JsonObject
        {
            ["type"] = "BoxCollider",
            ["center"] = ModelWriter.Numbers(box.Center),
            ["size"] = ModelWriter.Numbers(box.Size),
        });
        obj["children"] = new JsonArray(Lively(model, place.Building));
        return obj;
    }

    /// <summary>All that is animated: a building's rotating parts, its smoke and water.</summary>
    private static JsonNode[] Lively(ModelWriter model, Building building) =>
    [
        .. building.MovingParts.Select(part => Moving(model, part)),
        .. building.Effects.Select(static effect => new JsonObject { ["from"] = effect.Template, ["position"] = ModelWriter.Numbers(effect.At) }),
    ];

    private static JsonNode Moving(ModelWriter model, MovingPart part)
    {
        // Sculpted around its own origin, which becomes the pivot when the object is put at
        // part.At.
        var s = new Sculptor();
        part.Build(s);
        JsonObject obj = model.Thing(part.Name, s.Finish(part.Name));
        obj["position"] = ModelWriter.Numbers(part.At);
        obj["components"]!.AsArray().Add(ModelWriter.Turning(part.From, part.To, part.Seconds, part.ComesBack));
        return obj;
    }

    /// <summary>As a mesh of its own, and as it stands in the city, where it casts and receives shadows.</summary>
    private static (PlacedBuilding, Mesh, Mesh) Sculpt(PlacedBuilding place)
    {
        var s = new Sculptor();
        place.Building.Build(s);
        var inCity = new Mesh();
        // Must be the same foot and turn that Tapped writes, or the baked shadows would not fit
        // where the building stands.
        inCity.Append(s.Mesh, Matrix.FromTransform(place.Foot, Quaternion.FromEuler(new(0, place.Turn, 0)), Vector3.One));
        return (place, s.Finish(place.Building.Name), inCity);
    }
}
