using System.Text.Json.Nodes;
using ContentTool.Models;

namespace ContentTool.Troops;

/// <summary>
/// A vehicle or tower with a gun, on the bones "body", "mount", "turret" and "barrel". Clips leave the turret alone, since the
/// aim turns it; they throw the mount below it.
/// </summary>
public abstract class Machine : Figure
{
    private const float Shot = 0.3f;

    /// <summary>Seconds until one that drops in touches the ground.</summary>
    private const float Drop = 0.33f;

    public override Motion[] Motions
    {
        get
        {
            Pose rest = Pose.Rest;
            Pose recoiling = Rocking(-1).Move("barrel", 0, 0, -0.35f);
            Motion dying = Motion.Once("die01", 1.1f, Destruction);
            return
            [
                Motion.Cycle("idle", 0.3f, rest, Rocking(0.05f)),
                Motion.Cycle("standby", 0.3f, rest, Rocking(0.05f)),
                Running,
                Motion.Once("attack_loop", 0.7f, (0, rest), (Shot, rest), (0.4f, recoiling), (0.7f, Rocking(0.4f)), (1, rest)),
                Motion.Once("reload", 0.8f, (0, rest), (0.4f, rest.Rotate("barrel", -9)), (1, rest)),
                Motion.Once("hurt", 0.3f, (0, rest), (0.3f, Rocking(-0.5f)), (1, rest)),
                Motion.Once("stun", 1, (0, rest), (0.3f, Rocking(0.5f).Rotate("barrel", 12)), (0.7f, Rocking(-0.5f).Rotate("barrel", 12)),
                    (1, rest)),
                Motion.Once("born", 0.9f,
                    (0, rest.Move("body", 0, 3, 0)), (0.2f, rest.Move("body", 0, 2, 0)), (0.4f, rest.Scale("body", 1.08f, 0.8f, 1.08f)),
                    (0.6f, Rocking(-1).Move("body", 0, 0.18f, 0)), (0.8f, Rocking(0.5f)), (1, rest)),
                Motion.Cycle("show", 4, rest.Rotate("mount", 0, -25), rest.Rotate("mount", 0, 25).Rotate("barrel", -12)),
                dying,
                dying with { Name = "die02" },
            ];
        }
    }

    protected virtual Motion Running => Motion.Cycle("run", 1, Pose.Rest);

    /// <summary>By how many degrees a shot rocks it.</summary>
    protected virtual float Sway => 0;

    /// <summary>The mount is blown off and comes down beside the body.</summary>
    protected abstract (float At, Pose Pose)[] Destruction { get; }

    public override void Describe(JsonObject unit)
    {
        unit["ShowRifleFireTime"] = Shot;
        unit["mBornStartTime"] = Drop;
        unit["Eff_BornEffectName"] = "TankDust";
        unit["Eff_DeadEffectName"] = "TankBoom";
        unit["WaitDeadAnimTime"] = 4;
        unit["DeadFadeTime"] = Height;
    }

    protected Pose Rocking(float by) => Pose.Rest.Rotate("body", by * Sway);
}
