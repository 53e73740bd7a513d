/*
 * Makes the battle's models and collects them in one ContentFiles. Make first adds the troops that
 * both sides have under a common naming scheme, then the single units, scenery and buildings, then
 * the red looks for duels, and last a few plain models through a writer of their own. Both writers
 * are given the same ContentFiles, which Make returns.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Troops;

/// <summary>The units and buildings of battles, under the names that the tables give them.</summary>
public sealed class TroopsRecipe : Recipe
{
    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        var figures = new FigureWriter(made);
        AddSide(figures, "u_", Livery.Blue);
        AddSide(figures, "u_enemy_", Livery.Red);
        // The rocket soldiers are added here and not in AddSide because their names don't share an
        // ending: u_rocket_soldier against u_enemy_rocket.
        figures
            .AddUnit("u_rocket_soldier", new Soldier(Kit.Launcher, Livery.Blue))
            .AddUnit("u_enemy_rocket", new Soldier(Kit.Launcher, Livery.Red))
            .AddUnit("u_tower_gun", new Tower(Livery.Blue, hasCannon: false))
            .AddUnit("u_tower_cannon", new Tower(Livery.Blue, hasCannon: true))
            .AddUnit("u_mine", new Mine(Livery.Red))
            .AddUnit("u_truck", new Truck(Livery.Olive, isTanker: false))
            .AddUnit("u_tanker", new Truck(Livery.Olive, isTanker: true))
            .AddUnit("u_recruit", new Soldier(Kit.Rifle, Livery.Olive))
            .AddModel("parachute_01", new Parachute())
            .AddScenery("cow", new Cow())
            .AddBuilding("d_sandbags", new Sandbags())
            .AddBuilding("d_wall", new Wall())
            .AddBuilding("d_turret", new GunTurret(Livery.Red))
            .AddBuilding("d_player_base", new Bunker(Livery.Blue))
            .AddBuilding("d_enemy_base", new Bunker(Livery.Red));
        // Pairs names that the calls above have added. The tank gets a model of its own instead,
        // since u_enemy_tank is heavy and would not match the player's light one.
        AddTwinsForDuels(figures);
        new ModelWriter(made, "obj/models/")
            .Add("lamp", static s => s.Lathe(Paint.Orange, default, 6, new(0, 0), new(0.17f, 0.1f), new(0.17f, 0.26f), new(0, 0.36f)))
            .Add("lamp_post", static s => s.Column(Paint.White, default, 0.08f, 1.5f, 5).Column(Paint.Iron, new(0, 1.45f, 0), 0.18f, 0.1f, 6))
            .Thing("blob", Blob());
        return made;
    }

    /// <summary>
    /// The prefix and the livery have to agree, as the livery also decides the tank's build: red
    /// ones are heavy, in both sizes.
    /// </summary>
    private static void AddSide(FigureWriter figures, string prefix, Livery livery) => figures
        .AddUnit(prefix + "rifleman", new Soldier(Kit.Rifle, livery))
        .AddUnit(prefix + "sniper", new Soldier(Kit.Sniper, livery))
        .AddUnit(prefix + "medic", new Soldier(Kit.Medic, livery))
        .AddUnit(prefix + "flamer", new Soldier(Kit.Flamethrower, livery))
        .AddUnit(prefix + "paratrooper", new Soldier(Kit.Paratrooper, livery))
        .AddUnit(prefix + "engineer", new Soldier(Kit.Engineer, livery))
        .AddUnit(prefix + "tank", new Tank(livery, isHeavy: livery == Livery.Red))
        .AddUnit(prefix + "small_tank", new Tank(livery, isHeavy: livery == Livery.Red, isSmall: true));

    /// <summary>Both sides of a duel have the player's rows; this is how the opponent's look.</summary>
    private static void AddTwinsForDuels(FigureWriter figures) => figures
        .AddRedTwin(FigureWriter.Units, "u_rifleman", "u_enemy_rifleman")
        .AddRedTwin(FigureWriter.Units, "u_rocket_soldier", "u_enemy_rocket")
        .AddRedTwin(FigureWriter.Units, "u_medic", "u_enemy_medic")
        .AddUnit("u_tankRed", new Tank(Livery.Red, isHeavy: false))
        .AddRedTwin(FigureWriter.Buildings, "d_player_base", "d_enemy_base");

    /// <summary>A disc, 1 across, that fades towards its edge.</summary>
    private static Mesh Blob()
    {
        // Three flat rings, at radius 0.5, 0.3 and 0. The middle one is there to give the fade a
        // place to start.
        Mesh mesh = new Sculptor().Lathe(Paint.White, default, 12, new(0.5f, 0), new(0.3f, 0), new(0, 0)).Finish("blob");
        // The limit of 0.4 falls between the rings: the rim at 0.5 becomes transparent, the rest
        // stays opaque, and blending between the vertices makes the fade from 0.3 outwards.
        for (int i = 0; i < mesh.Colors.Count; i++)
            mesh.Colors[i] = Color.White.WithAlpha(mesh.Positions[i].Length > 0.4f ? 0 : 1);
        return mesh;
    }
}
