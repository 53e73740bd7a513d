/*
 * Sets up a parade in OnCreate: Row lines up named models centred on x = 0, and nine copies of one
 * soldier each loop another clip. Add loads and places the models for both and returns the
 * ClipPlayer, which only the clip loop uses. Startup.Prepare runs before any model is loaded.
 */
namespace Gallery.Demos;

/// <summary>The models of battles on parade: a row for each side, and a soldier and a tank in each of their clips.</summary>
public sealed class Troops : Demo
{
    private static readonly string[] blue = ["u_rifleman", "u_rocket_soldier", "u_medic", "u_flamer", "u_paratrooper", "u_engineer"];
    private static readonly string[] red = ["u_enemy_rifleman", "u_enemy_rocket", "u_enemy_medic", "u_enemy_flamer", "u_recruit", "u_mine"];
    private static readonly string[] clips = ["run", "attack_loop", "reload", "stun", "collection", "show", "landing", "die01", "die02"];

    /// <summary>
    /// At the 1/30 s frames of a screenshot run, this lets the clips play for about 0.87 s.
    /// </summary>
    public override int FramesToScreenshot => 26;

    protected override void OnCreate()
    {
        Startup.Prepare();
        AddSun(0.8f);
        LookAt(new(0, 0, 4), 27, down: 40);
        Show("ground", Primitives.Plane(), default, Paint("Lit", new(0.56f, 0.68f, 0.33f))).Owner.LocalScale = Vector3.One * 80;
        Row([.. blue, .. red], z: 0, spacing: 1.8f);
        Row(["u_tank", "u_enemy_tank", "u_truck", "u_tanker", "d_turret", "d_sandbags"], z: 4, spacing: 4.3f);
        Row(["d_player_base", "u_tower_gun", "u_tower_cannon", "d_wall", "d_enemy_base"], z: 11, spacing: 6);
        foreach ((int i, string clip) in clips.Index())
        {
            // Subtracting 4 centres nine clips; it has to follow the array's length.
            ClipPlayer player = Add("u_rifleman", new((i - 4) * 2.2f, 0, -3));
            player.Play(clip);
            player.State(clip)!.Wrap = ClipWrap.Loop;
        }
    }

    private static void Row(string[] names, float z, float spacing)
    {
        // Dividing by 2f keeps the half step of an even count: 12 names at 1.8 run from -9.9 to
        // 9.9.
        foreach ((int i, string name) in names.Index())
            Add(name, new((i - (names.Length - 1) / 2f) * spacing, 0, z));
    }

    private static ClipPlayer Add(string name, Vector3 position)
    {
        SceneObject model = Game.Content.Load<SceneObject>("obj/models/" + name)!.Instantiate();
        (model.Position, model.Euler) = (position, new(0, 115, 0));
        return model.Get<ClipPlayer>()!;
    }
}
