/*
 * Builds the city's traffic: small meshes for vehicles, walkers, ships and gulls, and groups that
 * carry them around ellipses. Build first adds the meshes to the model by name, then yields one
 * group per round, each with two movers half a lap apart on one clip from Route. Meshes must face
 * positive z, since Route turns that side towards the way ahead.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;

namespace ContentTool.City;

/// <summary>What drives, walks, sails and flies in the city, always on the same rounds.</summary>
public static class Traffic
{
    /// <summary>
    /// How far a lane is from the middle of the road; both radii of a ring grow or shrink by it.
    /// </summary>
    private const float Lane = 0.62f;

    /// <summary>
    /// The count decides how many car meshes exist. The rounds ask for car0 to car4, so a color can
    /// be swapped freely but not removed alone.
    /// </summary>
    private static readonly Paint[] colors = [Paint.Red, Paint.Gold, Paint.Blue, Paint.White, Paint.Olive];

    public static IEnumerable<JsonNode> Build(ModelWriter model)
    {
        var center = new Vector3(CityPlan.Middle.X, 0, CityPlan.Middle.Y);
        // The lambda reads i when it runs, so it relies on Add calling it before the loop goes on.
        for (int i = 0; i < colors.Length; i++)
            model.Add($"car{i}", s => Car(s, colors[i]));
        model.Add("truck", Truck);
        model.Add("walker", static s => Walker(s, Paint.Blue)).Add("walker2", static s => Walker(s, Paint.Orange));
        // The wing has two faces with opposite corner order, one seen from above and one from
        // below. It starts at x = 0, which is its hinge.
        model.Add("ship", Ship).Add("gull", Gull).Add("wing", static s =>
            s.Face(Paint.White, new(0, 0, -0.12f), new(0, 0, 0.14f), new(0.62f, 0.04f, 0)).Face(Paint.White, new(0, 0, 0.14f), new(0, 0, -0.12f), new(0.62f, 0.04f, 0)));

        var toRight = new Vector2(Lane, Lane);
        // Positive seconds run counterclockwise, where a driver's right is the outer side, so the
        // lane is added. The next round runs clockwise and subtracts it, which keeps oncoming cars
        // 1.24 apart.
        yield return Round("outer", center, Route.Around("outer", CityPlan.OuterRing + toRight, 62), "truck", "car0");
        yield return Round("outer2", center, Route.Around("outer2", CityPlan.OuterRing - toRight, -55), "car1", "car2");
        yield return Round("inner", center, Route.Around("inner", CityPlan.InnerRing + toRight, 24), "car3", "car4");
        // The road is 3 wide, so 1.9 from its middle puts the walkers 0.4 inside its inner edge.
        yield return Round("walk", center, Route.Around("walk", CityPlan.InnerRing - new Vector2(1.9f, 1.9f), 58), "walker", "walker2");
        // Centered on the market's position in CityPlan; the two must be moved together.
        yield return Round("market", new(-9.8f, 0, -15), Route.Around("market", new(2.2f, 2.1f), -17), "walker2", "walker");
        yield return Round("sea", new(0, CityPlan.Sea, -57), Route.Around("sea", new(56, 6.5f), 150), "ship", "ship");
        yield return Round("birds", new(10, 9, -42), Route.Around("birds", new(11, 5), -19), "gull", "gull");

        // Rounds look the same from both sides, so two can go where one does.
        JsonNode Round(string name, Vector3 at, Clip clip, string first, string second) => ModelWriter.Group(name + " round", at, default,
            model.Mover("first", clip, One(first)), ModelWriter.Group("beyond", default, new(0, 180, 0), model.Mover("second", clip.Name, One(second))));

        JsonObject One(string mesh)
        {
            JsonObject obj = model.Copy(mesh, mesh);
            if (mesh == "gull")
                obj["children"] = new JsonArray(Wing(0), Wing(180));
            return obj;
        }

        // The same mesh serves both sides: a turn of 180 degrees about y points it the other way.
        JsonObject Wing(int side)
        {
            JsonObject wing = model.Copy("wing", "wing");
            // The side is in both angles, since the animation sets the whole rotation; without it
            // both wings would lie on one side.
            wing["components"]!.AsArray().Add(ModelWriter.Turning(new(0, side, -22), new(0, side, 28), 0.28f, comesBack: true));
            return wing;
        }
    }

    private static void Car(Sculptor s, Paint color)
    {
        // Wheels stand on y = 0, so the group's height is the height of the road.
        Wheels(s, 0.42f, 0.55f, -0.55f);
        s.Box(color, new(0, 0.2f, 0), new(0.86f, 0.36f, 1.85f), 0.06f).Box(Paint.Glass, new(0, 0.56f, -0.1f), new(0.74f, 0.3f, 1), 0.13f, color);
        s.Box(Paint.LitGlass, new(0, 0.32f, 0.91f), new(0.7f, 0.1f, 0.04f)).Box(Paint.Red, new(0, 0.32f, -0.91f), new(0.7f, 0.08f, 0.04f));
    }

    private static void Truck(Sculptor s)
    {
        Wheels(s, 0.46f, 1.05f, -0.95f);
        s.Box(Paint.DarkOlive, new(0, 0.25f, 0), new(0.9f, 0.2f, 3)).Box(Paint.Olive, new(0, 0.45f, 1.05f), new(0.95f, 0.75f, 0.85f), 0.06f)
            .Box(Paint.Glass, new(0, 0.8f, 1.44f), new(0.75f, 0.3f, 0.05f));
        // The cover's outline is drawn along x, and the turn lays it along the truck: 1.9 long and
        // 1 wide.
        s.At(new(0, 0.45f, -0.5f), 90, static s => s.Extrude(
            Paint.PlasterShade, Paint.PlasterShade * 0.85f, default, 1,
            new(-0.95f, 0), new(-0.95f, 0.75f), new(-0.8f, 0.95f), new(0.8f, 0.95f), new(0.95f, 0.75f), new(0.95f, 0)));
    }

    private static void Wheels(Sculptor s, float side, float front, float back)
    {
        foreach (float z in (ReadOnlySpan<float>)[front, back])
            s.Box(Paint.Iron, new(-side, 0, z), new(0.16f, 0.36f, 0.4f)).Box(Paint.Iron, new(side, 0, z), new(0.16f, 0.36f, 0.4f));
    }

    private static void Walker(Sculptor s, Paint coat) =>
        s.Box(Paint.Iron, default, new(0.2f, 0.3f, 0.14f)).Box(coat, new(0, 0.28f, 0), new(0.3f, 0.38f, 0.2f), 0.04f)
            .Dome(new Color(0.95f, 0.74f, 0.56f), new(0, 0.66f, 0), 0.12f, 6, 2, 0.22f);

    /// <summary>
    /// The origin is at the waterline, with the hull reaching 0.3 below, so a ship is placed at
    /// CityPlan.Sea. Scenery uses it too, for the one at the quay.
    /// </summary>
    public static void Ship(Sculptor s)
    {
        s.At(default, 90, static s => s.Extrude(Paint.Red, Paint.Red, new(0, -0.3f, 0), 1.7f, new(-2.7f, 0), new(-3.2f, 1), new(3.6f, 1.1f), new(2.7f, 0)));
        s.Box(Paint.Wood, new(0, 0.72f, 0.1f), new(1.5f, 0.06f, 5.6f)).Box(Paint.White, new(0, 0.75f, -1.6f), new(1.2f, 1.1f, 1.5f))
            .Box(Paint.White, new(0, 1.85f, -1.5f), new(1, 0.6f, 0.9f));
        s.Box(Paint.Glass, new(0, 2, -1.03f), new(0.85f, 0.3f, 0.05f)).Column(Paint.Orange, new(0, 1.85f, -2.1f), 0.22f, 0.9f, 8, null, Paint.Iron);
        foreach ((float z, Paint color) in (ReadOnlySpan<(float, Paint)>)[(0.1f, Paint.Blue), (1.25f, Paint.Orange), (2.3f, Paint.TealRoof)])
            s.Box(color, new(0, 0.75f, z), new(1.2f, 0.6f, 0.95f));
    }

    /// <summary>
    /// A lathe shape stands along y, so it is tipped by 90 degrees to lie along the flight. The
    /// shift of -0.35 brings the origin, where the wings are hinged, near the middle of the body.
    /// </summary>
    private static void Gull(Sculptor s) =>
        s.At(default, new Vector3(90, 0, 0), 1, static s => s.Lathe(Paint.White, new(0, -0.35f, 0), 5, new(0, 0), new(0.11f, 0.3f), new(0.08f, 0.6f), new(0, 0.75f)));
}
