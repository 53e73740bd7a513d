/*
 * Builds the map models of guild and city buildings from fixed measurements. A building's method
 * names its model and scale, lays the yard and paths, and sculpts the masonry into the model's
 * body with the chained helpers of Masonry. Flags, guns and other moving parts go through the
 * model instead, because they need a pivot and a bone. Heights are stacked by hand, so when one
 * changes, whatever stands on it has to move too. Stronghold and Fortress give an open and a
 * closed model from one plan.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>Pictures 400 to 409: what guilds build and fight over. A closed one is grey and flies no flags.</summary>
public static class Landmarks
{
    /// <summary>The scales of what covers two and three tiles each way.</summary>
    private const float TwoTiles = 1.4f, ThreeTiles = 1.55f;

    /// <summary>
    /// The models are built anew at each read, so a caller that needs them twice should keep the
    /// array.
    /// </summary>
    public static MapModel[] All =>
    [
        GuildHall(), Fort(), Government(), Turret(), Stronghold(isOpen: true), Stronghold(isOpen: false),
        Fortress(isOpen: true), Fortress(isOpen: false), WorldCity(), TrainingField(),
    ];

    public static MapModel GuildHall()
    {
        MapModel model = new MapModel("guild-hall", TwoTiles).Yard(Paint.PlasterShade, 10).Patch(Paint.Stone, 1, -6, 3, 7.6f);
        Sculptor s = model.Body.Hall(Paint.Plaster, Paint.BlueRoof, new(1, 0, 3.4f), new(12, 5.2f, 6));
        s.Hall(Paint.Plaster, Paint.BlueRoof, new(-5.6f, 0, -0.6f), new(4, 3.7f, 9));
        s.SquareTower(Paint.White, Paint.BlueRoof, new(1, 0, 0), 3.8f, 10.5f).Gatehouse(Paint.White, Paint.BlueRoof, Paint.DarkWood, new(1, 0, -2), 3.2f, 3);
        // The tower's front is at z = -1.9, half its width of 3.8, so the banner at -1.95 hangs
        // just clear of it. Its lower end, 7.9 - 3.2 = 4.7, stays above the gatehouse roof, which
        // ends at 4.2.
        s.Banner(Paint.Blue, new(1, 7.9f, -1.95f), 1.8f, 3.2f).RoundTower(Paint.Stone, Paint.BlueRoof, new(7, 0, 0.6f), 1.5f, 6.4f);
        s.Tree(Paint.Leaf, 7.2f, -6.6f, 1.5f).Tree(Paint.YellowLeaf, 7.6f, -3.8f).Tree(Paint.Leaf, -7, -7.4f).Tree(Paint.Leaf, -7.4f, 7, 1.6f);
        // The hipped roof rises 0.85 * 3.8 = 3.23 above the tower's 10.5, to 13.73. The pole
        // starts a little lower, at 13.4, so that it is rooted in the tiles.
        return model.Flag(new(1, 13.4f, 0), 2.4f, Paint.Gold, 1.2f).Flag(new(-1.6f, 0, -7.6f), 4.2f, Paint.Blue).Flag(new(3.6f, 0, -7.6f), 4.2f, Paint.Blue);
    }

    private static MapModel Fort()
    {
        Paint earthwork = Paint.Sand * 0.9f;
        MapModel model = new MapModel("fort", ThreeTiles).Yard(Paint.Earth * 1.15f, 14.2f).Patch(Paint.Stone, 0, -12, 3.2f, 4.2f);
        Sculptor s = model.Body.Box(earthwork, default, new(19.5f, 2.4f, 19.5f), 0.9f, Paint.PlasterShade);
        // The corners have a height of 0, so the whole wall is lifted by 2.4 to stand on the
        // earthwork. At 8.5 from the middle it keeps within the earthwork's half width of 9.75.
        s.At(new(0, 2.4f, 0), 0, s => s.Enclosure(earthwork, Masonry.Corners(8.5f), 0.5f, 0.7f));
        s.Gatehouse(earthwork, Paint.Olive, Paint.Iron, new(0, 0, -9.4f), 4.4f, 3.4f);
        foreach ((int i, Vector3 corner) in Masonry.Corners(8.9f).Index())
        {
            s.At(corner, 45, s => s.Box(earthwork, default, new(6.6f, 3.3f, 6.6f), 0.9f, Paint.Stone));
            // A cannon points along -z, and 45 + i * 90 follows the order of Masonry.Corners, so
            // that every gun looks outwards: 45 degrees at (-x, -z), 135 at (-x, +z). The model
            // stores the lambda and runs it when the rig is built. This works because a foreach
            // variable is new in each round; a counter of a for loop would have reached its end by
            // then.
            model.Moving(corner + Vector3.Up * 3.3f, Swing.Sway(new(0, 30, 0), 1, i * 0.3f),
                s => s.At(default, 45 + i * 90, static s => s.Cannon(Paint.Olive, default, 1.6f)));
        }
        s.Hall(Paint.Brick, Paint.DarkOlive * 1.2f, new(-4.6f, 2.4f, 1), new(3.6f, 2.3f, 8)).Crate(new(-2, 2.4f, -5), 1.2f, 20).Crate(new(-3.4f, 2.4f, -5.4f), 1, 0);
        s.Hall(Paint.Brick, Paint.DarkOlive * 1.2f, new(3.4f, 2.4f, -4.4f), new(5.6f, 2.3f, 3));
        model.Add(new City.Buildings.Radar(), new(2.6f, 2.4f, 2.8f), 1.3f);
        return model.Flag(new(-1, 2.4f, -2), 8, Paint.Red, 1.7f);
    }

    private static MapModel Government()
    {
        MapModel model = new MapModel("government", ThreeTiles).Yard(Paint.Plaster, 14.4f, 10).Patch(Paint.Red, 0, -9.6f, 2.6f, 9);
        Sculptor s = model.Body;
        // Three slabs of 0.4 make the stairs, 25, 24 and 23 wide. The top one ends at 1.2, which
        // is the floor height for the main block, the columns and the wings.
        for (int step = 0; step < 3; step++)
            s.Box(Paint.Stone * (1.05f + step * 0.05f), new(0, step * 0.4f, 3), new(25 - step, 0.4f, 16 - step * 1.2f));
        s.Box(Paint.White, new(0, 1.2f, 4), new(9.6f, 7, 9.6f)).Box(Paint.Plaster, new(0, 8.2f, 4), new(10.2f, 0.5f, 10.2f));
        s.Windows(Paint.Glass, new(0, 1.2f, 4), 9.6f, 9.6f, 5.6f, 1.3f).Box(Paint.DarkWood, new(0, 1.2f, -0.8f), new(2, 3, 0.3f));
        // The six columns run from x = -3.75 to 3.75, evenly about the middle. They end at 1.2 +
        // 4.6 = 5.8, where the beam of the porch lies.
        for (int i = 0; i < 6; i++)
            s.Column(Paint.White, new(-3.75f + i * 1.5f, 1.2f, -3), 0.38f, 4.6f, 6);
        // The gable's long side of 9.4 runs along z, so a quarter turn lays it across the front,
        // over the columns.
        s.Box(Paint.White, new(0, 5.8f, -2.1f), new(9, 0.5f, 3)).At(new(0, 6.3f, -2.1f), 90, static s => s.Gable(Paint.TealRoof, Paint.Plaster, default, new(3.2f, 1.7f, 9.4f)));
        s.Column(Paint.Glass, new(0, 8.7f, 4), 3.1f, 2.4f, 12).Column(Paint.White, new(0, 11.1f, 4), 3.9f, 0.5f, 12);
        // The pillars stand in front of the glass drum, 3.4 against 3.1 from its axis, and share
        // its height: both end at 11.1, under the slab that carries the dome.
        foreach (Vector3 pillar in Masonry.Circle(12, 3.4f))
            s.Box(Paint.White, pillar + new Vector3(0, 8.7f, 4), new(0.6f, 2.4f, 0.6f));
        s.Dome(Paint.Gold * 1.05f, new(0, 11.6f, 4), 3.6f, 12, 4, 3.9f).Column(Paint.White, new(0, 15.3f, 4), 0.7f, 1.1f, 6);
        foreach (int side in Solids.BothSides)
        {
            s.Hall(Paint.White, Paint.TealRoof, new(side * 8, 1.2f, 4), new(6.4f, 5.2f, 8.6f));
            model.Patch(Paint.Grass, side * 7.6f, -9.2f, 9.6f, 6.6f).Flag(new(side * 2.6f, 0, -12), 5, Paint.Blue, 1.1f);
            // The water is a disc 0.04 thick that lies on top of the solid basin at 0.5, since
            // inside the basin it would be hidden.
            s.Column(Paint.White, new(side * 6.6f, 0, -9.2f), 2, 0.5f, 10).Column(Paint.Blue * 1.3f, new(side * 6.6f, 0.5f, -9.2f), 1.65f, 0.04f, 10)
                .Column(Paint.White, new(side * 6.6f, 0.5f, -9.2f), 0.2f, 1.2f, 6, 0.6f).Tree(Paint.Leaf, side * 11, -7.4f).Tree(Paint.Leaf, side * 11, -11);
        }
        // The pole stands on the lantern above the dome, which ends at 15.3 + 1.1 = 16.4.
        return model.Flag(new(0, 16.4f, 4), 2.4f, Paint.Blue, 1.3f);
    }

    private static MapModel Turret()
    {
        MapModel model = new MapModel("turret", TwoTiles).Yard(Paint.Stone, 9.8f, 2);
        Sculptor s = model.Body.Column(Paint.Stone, default, 7, 2.2f, 8, 6.2f, Paint.PlasterShade).Column(Paint.DarkSteel, new(0, 2.2f, 0), 4.2f, 1.6f, 12, 3.7f);
        s.Column(Paint.Gold, new(0, 3.8f, 0), 3.85f, 0.3f, 12);
        // Without a first angle the four points lie on the axes, at the front, left, back and
        // right, and not on the diagonals as with Masonry.Corners.
        foreach (Vector3 corner in Masonry.Circle(4, 7))
            s.RoundTower(Paint.Stone, Paint.TealRoof, corner, 1.15f, 3.2f);
        // The pivot is the top of the gold ring, 3.8 + 0.3, and everything inside is measured from
        // there. The turn of -20 is built into the shape and the sway of 28 comes on top, so the
        // barrels range from -48 to 8 degrees.
        return model.Moving(new(0, 4.1f, 0), Swing.Sway(new(0, 28, 0), 1), static s => s.At(default, -20, static s =>
        {
            s.Box(Paint.Steel, default, new(5.8f, 3, 6.4f), 0.8f, Paint.TealRoof).Dome(Paint.Steel, new(1, 3, 1), 0.9f, 8, 2);
            foreach (int side in Solids.BothSides)
            {
                s.Tube(Paint.DarkSteel, new(side * 1.1f, 1.3f, -2), new(side * 1.1f, 2.2f, -4.6f), 0.75f, 8)
                    .Tube(Paint.Iron, new(side * 1.1f, 2.2f, -4.6f), new(side * 1.1f, 3.6f, -8.6f), 0.45f, 8)
                    .Tube(Paint.Gold, new(side * 1.1f, 3.5f, -8.3f), new(side * 1.1f, 3.8f, -9.1f), 0.6f, 8, Paint.Ink);
            }
        }));
    }

    private static MapModel Stronghold(bool isOpen)
    {
        Paint stone = isOpen ? Paint.PlasterShade * 1.05f : Paint.Rock, roof = isOpen ? Paint.Fir * 1.25f : Paint.GreyRoof;
        MapModel model = new MapModel(isOpen ? "stronghold" : "stronghold-closed", ThreeTiles).Yard(isOpen ? Paint.Sand : Paint.DarkStone, 13.8f, 2);
        // Starting at 30 degrees puts a flat side of the hexagon to the front, not a corner. Its
        // wall lies at z = -11.2 * cos 30, about -9.7, which is where the gatehouse stands.
        Vector3[] ring = Masonry.Circle(6, 11.2f, 30);
        Sculptor s = model.Body.Enclosure(stone, ring, 3, 1.2f);
        foreach (Vector3 corner in ring)
            s.RoundTower(stone, roof, corner, 1.6f, 4.8f);
        s.Gatehouse(stone, roof, isOpen ? Paint.Ink : Paint.DarkWood, new(0, 0, -9.8f), 4.6f, 4.2f);
        // The platform of the wide tower is sunk 0.35 below its rim, to 5.65. The upper tower
        // starts at 5.6 so that no gap shows beneath it.
        s.RoundTower(stone, null, new(0.6f, 0, 0.6f), 4.2f, 6).RoundTower(stone, roof, new(0.6f, 5.6f, 0.6f), 2.5f, 5.4f);
        s.Hall(stone * 1.05f, roof, new(-6, 0, 1), new(3, 3.6f, 5)).Hall(stone * 1.05f, roof, new(4, 0, -5.4f), new(4.4f, 3.4f, 2.8f));
        // The corner towers peak at 4.8 + 2.1 * 1.6 = 8.16, so poles that start at 7.9 are rooted
        // in their roofs. ring[1] is the tower on the left and ring[5] the one to the right of the
        // gate.
        if (isOpen)
            return model.Flag(new(0.6f, 15.8f, 0.6f), 2.6f, Paint.Gold, 1.5f).Flag(ring[1] + Vector3.Up * 7.9f, 2, Paint.Gold).Flag(ring[5] + Vector3.Up * 7.9f, 2, Paint.Gold);
        Barricade(s, new(0, 0, -11));
        return model;
    }

    private static MapModel Fortress(bool isOpen)
    {
        Paint stone = isOpen ? Paint.DarkStone * 1.15f : Paint.Rock * 0.9f, roof = isOpen ? Paint.RedRoof : Paint.GreyRoof;
        MapModel model = new MapModel(isOpen ? "fortress" : "fortress-closed", ThreeTiles).Yard(isOpen ? Paint.Stone : Paint.DarkStone, 14, 10);
        Sculptor s = model.Body.Enclosure(stone, Masonry.Corners(10.8f), 3.4f, 1.4f);
        foreach (Vector3 corner in Masonry.Corners(10.8f))
            s.SquareTower(stone, roof, corner, 3.6f, 5.6f);
        s.Gatehouse(stone, roof, isOpen ? Paint.Ink : Paint.DarkWood, new(0, 0, -11), 5.4f, 5).SquareTower(stone, null, new(-10.8f, 0, 0), 3, 4.8f);
        s.SquareTower(stone * 1.08f, null, new(1, 0, 1), 9.6f, 7.6f).SquareTower(stone * 1.15f, roof, new(1, 7.6f, 1), 4.8f, 5.2f);
        // The keep is centred on (1, 1), so its corner turrets are shifted by the same amount. At
        // 4.9 they straddle corners that lie at 4.8.
        foreach (Vector3 corner in Masonry.Corners(4.9f))
            s.RoundTower(stone * 1.08f, roof, corner + new Vector3(1, 0, 1), 1.3f, 9);
        if (!isOpen)
        {
            Barricade(s, new(0, 0, -12.2f));
            return model;
        }
        foreach (int side in Solids.BothSides)
        {
            // The front wall's outer face is at -10.8 - 0.7 = -11.5, and the cloth hangs 0.05
            // before it. A quarter turn about the origin carries the second banner from the front
            // to the -x side, which the camera sees too.
            s.Banner(Paint.Red, new(side * 5.8f, 3.3f, -11.55f), 1.5f, 2.7f).At(default, 90, s => s.Banner(Paint.Red, new(side * 5.4f, 3.3f, -11.55f), 1.5f, 2.7f));
            // The opposite signs choose two corners that face each other across the yard: (10.8,
            // -10.8) and (-10.8, 10.8).
            model.Flag(new(side * 10.8f, 8.4f, side * -10.8f), 2.2f, Paint.Red, 1.1f);
        }
        return model.Flag(new(1, 16.6f, 1), 2.6f, Paint.Red, 1.5f);
    }

    /// <summary>
    /// Crosses two beams before a closed gate. Their upper ends are 0.05 to either side in z, so
    /// that their faces don't coincide where they cross.
    /// </summary>
    private static void Barricade(Sculptor s, Vector3 foot)
    {
        foreach (int side in Solids.BothSides)
            s.Beam(Paint.Gold, foot + new Vector3(side * 1.8f, 0.2f, 0), foot + new Vector3(-side * 1.8f, 3, side * 0.05f), 0.45f);
    }

    private static MapModel WorldCity()
    {
        MapModel model = new MapModel("world-city", ThreeTiles).Yard(Paint.PlasterShade, 14.4f, 2.6f);
        // Half a step of 22.5 degrees turns a flat side to the front, at z = -13 * cos 22.5, about
        // -12, for the gatehouse to stand in.
        Vector3[] ring = Masonry.Circle(8, 13, 22.5f);
        Sculptor s = model.Body.Enclosure(Paint.Stone, ring, 1.7f).Gatehouse(Paint.Stone, Paint.RedRoof, Paint.DarkWood, new(0, 0, -12), 3.6f, 3);
        foreach (Vector3 corner in ring)
            s.RoundTower(Paint.Stone, Paint.RedRoof, corner, 1, 3);
        // Plots come every 30 degrees from 15 on, which leaves the line from the gate to the
        // castle free. The number given to a house depends on i alone, so it stays the same from
        // run to run.
        foreach ((int i, Vector3 plot) in Masonry.Circle(12, 9, 15).Index())
            s.At(plot, i % 2 * 90, new City.Buildings.House(i * 7 + 1).Build);
        s.Hall(Paint.White, Paint.TealRoof, new(1, 0, 2), new(5, 6.6f, 8));
        // A column that narrows to 0 is a spire. Its tip is at 9 + 4.4 = 13.4, and the flags below
        // start at 13 on the same x, -1.3 and 3.3.
        foreach (int side in Solids.BothSides)
            s.SquareTower(Paint.White, null, new(1 + side * 2.3f, 0, -2.4f), 2.3f, 9).Column(Paint.TealRoof, new(1 + side * 2.3f, 9, -2.4f), 1.1f, 4.4f, 6, 0);
        s.Gatehouse(Paint.White, Paint.TealRoof, Paint.DarkWood, new(1, 0, -2.8f), 2.6f, 4.6f);
        s.Tree(Paint.Leaf, -4.4f, -3.2f, 1.5f).Tree(Paint.YellowLeaf, -4.6f, 2.4f, 1.7f);
        return model.Flag(new(-1.3f, 13, -2.4f), 1.8f, Paint.Gold).Flag(new(3.3f, 13, -2.4f), 1.8f, Paint.Gold);
    }

    private static MapModel TrainingField()
    {
        MapModel model = new MapModel("training-field").Yard(Paint.Brick * 1.05f, 6.9f, 3.5f).Patch(Paint.Sand, 0, 0, 9.4f, 9.4f);
        Sculptor s = model.Body.Hall(Paint.Plaster, Paint.Olive, new(3.2f, 0, 3.2f), new(4, 2.4f, 3.4f));
        foreach (Vector3 foot in (Vector3[])[new(-3.8f, 0, 3.6f), new(-0.9f, 0, 3.9f), new(4.2f, 0, -1.4f)])
            s.At(foot, 30, Target);
        for (int i = 0; i < 3; i++)
            s.At(new(-2.6f + i * 2.2f, 0, -2.6f), 0, static s => s.Box(Paint.Wood, default, new(0.3f, 0.8f, 2.8f)).Box(Paint.White, new(0, 0.8f, 0), new(0.4f, 0.25f, 3)));
        return model.Flag(new(-4.6f, 0, 0.4f), 6, Paint.Green, 1.2f);
    }

    private static void Target(Sculptor s)
    {
        s.Beam(Paint.DarkWood, default, new(0, 2, 0.1f), 0.3f);
        // Each smaller disc reaches further forward, to z = -0.2, -0.26 and -0.32, so that it
        // shows before the larger one. The radii are 1.3, 0.87 and 0.44.
        for (int ring = 0; ring < 3; ring++)
            s.Tube(ring == 1 ? Paint.White : Paint.Red, new(0, 2.3f, 0), new(0, 2.35f + ring * 0.02f, -0.2f - ring * 0.06f), 1.3f - ring * 0.43f, 10);
    }
}
