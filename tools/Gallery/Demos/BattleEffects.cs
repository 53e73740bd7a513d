/*
 * Plays the effects of a battle in four rows and replaces them all every Round seconds. OnCreate
 * sets up the light, the view, the ground and the pool manager, which must exist before the first
 * OnUpdate asks for its Instance. OnUpdate then destroys what is in playing, and Play fetches each
 * effect anew and adds it to that list for the next round.
 */
using Qorlith;

namespace Gallery.Demos;

/// <summary>The effects of battles side by side, played over and over, as large as a battle's camera shows them.</summary>
public sealed class BattleEffects : Demo
{
    private const float Round = 2.5f;

    /// <summary>From the front to the back.</summary>
    private static readonly string[][] rows =
    [
        ["MuzzleFlash", "MuzzleRocket", "MuzzleCannon", "HitPoint", "HitBlast", "HitFire", "Bornsmoke", "DeadDust"],
        ["buff_cover", "buff_burn", "buff_slow", "buff_stun", "heal", "rpg", "shell", "Fire"],
        ["boom_rpg", "boom_shell", "boom_mine", "TankBoom"],
        ["BuildBoom", "barrage_blast", "BaseBoom"],
    ];

    private readonly List<SceneObject> playing = [];
    /// <summary>
    /// Starts at a full round, so that the first update already plays the effects instead of
    /// waiting 2.5 seconds.
    /// </summary>
    private float sinceStart = Round;

    public override int FramesToScreenshot => 8;

    protected override void OnCreate()
    {
        AddSun(0.8f);
        LookAt(new(0, 0, 9), 34, down: 46);
        Show("ground", Primitives.Plane(), default, Paint("Lit", new(0.56f, 0.68f, 0.33f))).Owner.LocalScale = Vector3.One * 120;
        new SceneObject("pools").Add<QorObjPoolMgr>();
    }

    protected override void OnUpdate()
    {
        sinceStart += Clock.Delta;
        if (sinceStart < Round)
            return;
        sinceStart = 0;
        playing.ForEach(QorObjPoolMgr.Instance.RealDestroy);
        playing.Clear();
        foreach ((int row, string[] names) in rows.Index())
        {
            // Each row spreads over 28 units, centred on zero: eight names stand 3.5 apart from
            // -12.25 to 12.25. The depth grows faster than the row number, 0, 3.2, 8.8 and 16.8,
            // which leaves the larger effects more room.
            foreach ((int column, string name) in names.Index())
                Play(name, new((column + 0.5f) * 28 / names.Length - 14, row < 2 ? 1 : 0, row * (2 + row * 1.2f)));
        }
    }

    private void Play(string name, Vector3 position)
    {
        SceneObject effect = ResourceLibrary.instance.GetEffectInstanceFromPool(name)!;
        (effect.Position, effect.Forward) = (position, Vector3.Right);
        // No skill moves it here.
        effect.Get<QorSkillIns>()?.Enabled = false;
        playing.Add(effect);
    }
}
