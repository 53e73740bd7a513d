/*
 * Gives view tests a small world: templates and table rows written as text, a camera, and the
 * managers that turn messages into units and skills. The constructor writes the content first,
 * then makes the managers, loads the tables and hands the skill manager its shared emitters, so a
 * test starts with everything in place. The helpers build the messages that a simulation would
 * send and pass them straight to the managers, and Frames, Seconds and Hold let time go by. Units
 * and skills are addressed by index, and a new one takes the current count as its index.
 */
using ContentTool.Tables;
using Orvane.Unit;
using static Orvane.OrvDefineDisMsgEnum;

namespace Client.Tests;

/// <summary>The views' managers over a few tiny templates. The test plays the simulation, and sends the messages itself.</summary>
public abstract class ViewTest : ClientTest
{
    /// <summary>
    /// Ids of rows in Tables. Turret and Obstacle are rows of the defence table and the others of
    /// the unit table, while NoRow is in neither. Broken has a prefab without a QorUnit.
    /// </summary>
    protected const int Soldier = 1, Mine = 2, Turret = 3, Obstacle = 4, Broken = 5, NoRow = 99;
    protected const float Delta = 1 / 30f;

    /// <summary>
    /// Used twice within one template, so {0} is replaced by a different number each time to keep
    /// the ids apart. It needs Replace: string.Format would stumble over the braces of the JSON.
    /// </summary>
    private const string Bar = """ "components": [{ "type": "Sprite", "id": "fill{0}" }, { "type": "ProgressBar", "foreground": "#fill{0}" }] """;

    private static readonly string[] loops = ["idle", "run", "standby", "collection", "landing01"];
    /// <summary>
    /// The list a clip is in decides how it wraps, not its name: attack_loop plays once. A clip
    /// added to either list gets its file and its entry in the model by itself.
    /// </summary>
    private static readonly string[] oneShots = ["attack_loop", "hurt", "die01", "die02", "die", "landing02", "born"];

    protected ViewTest()
    {
        // Comes before everything else, because the managers, the tables' prefabs and the Effect
        // calls below load from this content.
        Content([.. WidgetShaders, .. Templates(), .. Effects()]);
        GameSetting.instance.option.mQualityLevel = 1;
        GameSetting.instance.option.mSoundSetting = true;
        Eye = new SceneObject("camera") { Position = new(0, 1, -10) }.Add<Camera>();
        Eye.IsMain = true;
        foreach (Type manager in (Type[])[typeof(QorObjPoolMgr), typeof(QorUnitMBMgr), typeof(AudioManager), typeof(GUIMgr)])
            new SceneObject(manager.Name).Add(manager);
        new SceneObject("units").Add<QorUnitMgr>();
        new SceneObject("skills").Add<QorSkillMgr>();
        Units.Initialize(Tables());
        // Set before the first frame, so that no skill meets a manager without its emitters. The
        // marks are asked for twice, once for explosions and once for hits.
        Skills.BulletEmitter = Effect("bullets").Get<QorBulletEmitter>();
        Skills.TrailCanvas = Effect("canvas").Get<QorTrailCanvas>();
        Skills.BoomResidualEmitter = Effect("marks").Get<QorBloodEmitter>();
        Skills.ButtleBeatenEmitter = Effect("marks").Get<QorBloodEmitter>();
        Frames();
    }

    protected Camera Eye { get; }

    /// <summary>
    /// Usable only once the constructor has added the managers. The same holds for Skills.
    /// </summary>
    protected static QorUnitMgr Units => QorUnitMgr.Instance;

    protected static QorSkillMgr Skills => QorSkillMgr.Instance;

    protected static SceneObject Effect(string name) => ResourceLibrary.instance.GetEffectInstance(name)!;

    /// <summary>
    /// Rounds because the division isn't exact: 0.9 seconds are meant to be 27 frames, and cutting
    /// off a 26.9999 would lose one.
    /// </summary>
    protected static void Seconds(float seconds) => Frames(Maths.Round(seconds / Delta));

    /// <summary>
    /// Looks at the direct parent only: an instance counts as pooled when it hangs right below the
    /// pool manager.
    /// </summary>
    protected static bool IsPooled(SceneObject instance) => instance.Parent == QorObjPoolMgr.Instance.Owner;

    /// <summary>How many instances of an effect have ever been made.</summary>
    protected static int Made(string effect) => ResourceLibrary.instance.GetEffectPool(effect)!.CacheCount;

    /// <summary>
    /// Compares the distance, not each axis: being off by 0.01 on two axes is about 0.014 and fails
    /// with the usual tolerance. A distance equal to the tolerance passes.
    /// </summary>
    protected static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.01f) =>
        Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"Expected {expected}, was {actual}.");

    /// <summary>Appends a unit, and places it at the origin, facing along z.</summary>
    protected static QorUnit AddUnit(int row = Soldier, string tag = "", int team = 1)
    {
        // The next free index is the current count, and the message also carries the count as it
        // will be afterwards. With two units present the new one gets index 2 and the message says
        // 3.
        int index = Units.UnitCount;
        // The type has to agree with the table that holds the row, since Turret and Obstacle are
        // defence rows.
        var type = row is Turret or Obstacle ? OrvUnitType.SUT_BUILD : OrvUnitType.SUT_SOLDIER;
        var msg = new OrvCreateUnitMsg { UnitCount = index + 1 };
        msg.AddCommands.Add(new() { InsID = index, TableID = row, unitType = (int)type, TeamID = team, unitTag = tag, guideTarget = tag == "guide" });
        Units.DisposeCreateUnitMsg(SDDM_CREATE_UNIT_MSG, msg);
        // The position is left at its default, the origin. Without this message the unit would
        // have no state from the simulation yet.
        Send(new OrvUnitMsg { mUID = index, isImmediately = true, Dir = Vector3.Forward, AdvancedAnimState = -1 });
        return Units.GetUnit(index)!;
    }

    protected static void RemoveUnits(params int[] indices)
    {
        // Here too the count is the one after the change: removing 0 and 2 from three units sends
        // 1. The indices must exist and be distinct, or the count is wrong.
        var msg = new OrvCreateUnitMsg { UnitCount = Units.UnitCount - indices.Length };
        msg.SubCommands.AddRange(indices.Select(static index => new OrvCreateUnitMsg.Command { InsID = index }));
        Units.DisposeCreateUnitMsg(SDDM_CREATE_UNIT_MSG, msg);
    }

    /// <summary>A message for the first unit.</summary>
    protected static OrvUnitMsg State(OrvUnitAnimState basic = OrvUnitAnimState.SUAS_IDLE, OrvUnitAnimState advanced = OrvUnitAnimState.SUAS_None) =>
        new() { AnimState = (int)basic, AdvancedAnimState = (int)advanced, Dir = Vector3.Forward, HP = 50, maxHP = 100 };

    protected static void Send(OrvUnitMsg msg) => Units.DisposeUnitMsg(SDDM_UNIT_MSG, msg);

    protected static void Send(OrvSKillMsg msg) => Skills.DisposeSkillMsg(SDDM_SKILL_MSG, msg);

    /// <summary>Sends a message in each frame, as a battle does.</summary>
    protected static void Hold(OrvUnitMsg msg, float seconds)
    {
        // Sends before each frame, so that the frame already works with the message. Half a second
        // makes 15 messages, and zero seconds send none.
        for (int i = 0; i < Maths.Round(seconds / Delta); i++)
        {
            Send(msg);
            Frames();
        }
    }

    protected static IQorSkillInterface? AddSkill(string asset, float subjoinTime = 0)
    {
        // Same rule as for units: the count becomes the index, and the message tells the count
        // after the change. The result may be null, so callers have to expect that.
        int index = Skills.SkillCount;
        var msg = new OrvCreateSkillMsg { SkillCount = index + 1 };
        msg.AddCommands.Add(new() { InsID = index, assetName = asset, SubjoinTime = subjoinTime });
        Skills.DisposeCreateSkillMsg(SDDM_CREATE_SKILL_MSG, msg);
        return Skills.GetSkill(index);
    }

    protected static void RemoveSkills(params int[] indices)
    {
        // As in RemoveUnits, each index must exist and be given once, because the new count is
        // worked out from how many are given.
        var msg = new OrvCreateSkillMsg { SkillCount = Skills.SkillCount - indices.Length };
        msg.SubCommands.AddRange(indices.Select(static index => new OrvCreateSkillMsg.Command { InsID = index }));
        Skills.DisposeCreateSkillMsg(SDDM_CREATE_SKILL_MSG, msg);
    }

    private static OrvTableMgr Tables()
    {
        // The rows differ on purpose: one bar size has two numbers, one has a single number, and
        // Broken and the defence rows have none. The sound row's id is the mUnitSfxTableId of the
        // soldier template.
        TableSet rows = new TableSet()
            .Add(
                new OrvUnitData { id = Soldier, _unitPrefab = "soldier", _unitHpPath = "bar", _unitHpSize = "120;16" },
                new OrvUnitData { id = Mine, _unitType = 300, _unitPrefab = "soldier", _unitHpPath = "bar", _unitHpSize = "120" },
                new OrvUnitData { id = Broken, _unitPrefab = "parachute_01" })
            .Add(
                new OrvUnitDefenseData { id = Turret, _unitDefensePrefab = "turret", _unitDefenseHpPath = "bar" },
                new OrvUnitDefenseData { id = Obstacle, _unitDefensePrefab = "SceneObstacle_rock" })
            .Add(new OrvUnitSfxData { id = 1, _UnitSfxIdle = "NA", _UnitSfxRun = "step", _UnitSfxAttack = "shot;0.5", _UnitSfxDie01 = "boom" });
        return rows.AddEmptyOnes().Load();
    }

    /// <summary>Every clip lasts a second.</summary>
    private static IEnumerable<(string, string)> Templates()
    {
        foreach (string clip in loops.Concat(oneShots))
        {
            string wrap = loops.Contains(clip) ? "loop" : "once";
            // The leg moves from x = 0 to 1 in the clip's second, so its position tells how far a
            // clip has played. The track finds its object by name, so the model needs a child
            // called leg.
            yield return ($"clips/{clip}.json", $$"""{ "length": 1, "wrap": "{{wrap}}", "tracks": { "leg": { "position": [[0, [0, 0, 0]], [1, [1, 0, 0]]] } } }""");
        }
        // These are the names that the sound row in Tables uses, so a name changed there must
        // change here as well.
        foreach (string sound in (string[])["step", "shot", "boom"])
            yield return ($"sound/sfx/unit/{sound}.ogg", "");
        string clips = string.Join(", ", loops.Concat(oneShots).Select(static clip => $"\"{clip}\": \"clips/{clip}\""));
        yield return ("sound/prefab/unit_sfx.json", """{ "components": [{ "type": "SoundSource" }] }""");
        yield return ("paint.json", """{ "shader": "Widget" }""");
        // The muzzle is a child of the chest, so whatever moves the chest takes the muzzle along.
        // Both are found by id, the leg by its name.
        yield return ("model.json", $$"""
            { "name": "model", "components": [
                { "type": "ClipPlayer", "clips": { {{clips}} } }, { "type": "SkinnedRenderer", "sharedMaterial": "paint" },
                { "type": "QorBakeTagBones", "tagBones": ["#muzzle"], "mixingTagBones": ["#chest"] }],
              "children": [{ "name": "leg" }, { "name": "chest", "id": "chest", "children": [{ "id": "muzzle", "position": [0, 1, 1] }] }] }
            """);
        // One effect, flash, serves for firing, for hits and for death, so Made("flash") counts
        // all three together. A test that wants to tell them apart has to compare the count before
        // and after.
        yield return ("obj/units/soldier.json", """
            { "name": "soldier", "components": [{ "type": "QorBakeObject", "id": "driver" }, {
                "type": "QorUnit", "_modelPrefab": "model", "bakeObj": "#driver", "mUnitSfxTableId": 1, "step": 2,
                "rifleFireName": "flash", "showRifleFireTime": 0.3, "buttleOffset": 0.5, "targetAix": "ATA_Y", "oppositeTargetAix": true,
                "eff_PointHurtName": "flash", "eff_DeadEffectName": "flash",
                "deadFlyInfo": { "enable": true, "minFlySpeed": 2, "maxFlySpeed": 3, "secondStageNormalTime": 0.5,
                                 "firstStageAnimSpeed": 1, "secondStageAnimSpeed": 1, "thirdStageAnimSpeed": 1 },
                "landingInfo": { "landingDis": -4, "landingHeight": 6, "landingTime": 2, "touchLandTime": 0.5 } }],
              "children": [{ "name": "shadow" }, { "name": "hp", "position": [0, 2, 0] }, { "name": "unit_cd" }] }
            """);
        // A turret is a soldier under another path, with the same model, sounds and effects.
        yield return ("obj/defense/turret.json", """{ "from": "obj/units/soldier" }""");
        // Only the model, without a driver or a QorUnit. That is enough for a parachute, and it is
        // what makes the row Broken fail as a unit.
        yield return ("obj/units/parachute_01.json", """{ "from": "model", "name": "parachute" }""");
        // The two sliders differ only in the number put into Bar, which gives them fill1 and
        // fill2. The tween is off at first, so it runs only after something enables it.
        yield return ("prefabs/hud/bar.json", $$"""
            { "name": "bar", "components": [{ "type": "UnitHud" }], "children": [{
              "name": "hud frame", "components": [{ "type": "Sprite" }, { "type": "AlphaTween", "from": 0, "to": 1, "enabled": false }],
              "children": [{ "name": "hp slider", {{Bar.Replace("{0}", "1")}} }, { "name": "hp sub slider", {{Bar.Replace("{0}", "2")}} }] }] }
            """);
        yield return ("prefabs/hud/barRed.json", """{ "from": "prefabs/hud/bar", "name": "barRed" }""");
        yield return ("prefabs/hud/UnitCD.json", """
            { "name": "UnitCD", "children": [{ "name": "cd frame", "children": [{ "name": "cd_time", "components": [{ "type": "Sprite" }] }] }] }
            """);
    }

    private static IEnumerable<(string, string)> Effects()
    {
        // A single particle in one burst, with no steady rate: the effect is over within a
        // fraction of a second, so tests can soon see it end.
        yield return ("effect/flash.json", """
            { "name": "flash", "components": [
              { "type": "QorSkillAsset" }, { "type": "QorParticleController", "pSystem": "#emitter", "destroyWhenInvalid": true },
              { "type": "ParticleEmitter", "id": "emitter", "loops": false, "duration": 0.1, "rate": 0, "bursts": [[0, 1]], "startLifetime": 0.2 }] }
            """);
        foreach (string name in (string[])["Bornsmoke", "Fire", "blast"])
            yield return ($"effect/{name}.json", $$"""{ "from": "effect/flash", "name": "{{name}}" }""");
        // Emission is off, so a particle in here has been put there by the bullet emitter.
        yield return ("effect/bullets.json", """
            { "components": [{ "type": "QorBulletEmitter", "pSystem": "#emitter" }, { "type": "ParticleEmitter", "id": "emitter", "emits": false }] }
            """);
        // Marks don't move and last 9 seconds, longer than a short test, so they can be counted at
        // leisure. World space keeps them in place whatever their owner does.
        yield return ("effect/marks.json", """
            { "position": [0, 0.1, 0], "components": [
              { "type": "QorBloodEmitter" }, { "type": "ParticleEmitter", "emits": false, "worldSpace": true, "startSpeed": 0, "startLifetime": 9 }] }
            """);
        // The image is inactive because it only serves as the trailImage that the canvas refers
        // to.
        yield return ("effect/canvas.json", """
            { "rotation": [90, 0, 90], "components": [{ "type": "Panel" }, { "type": "QorTrailCanvas", "trailImage": "#image" }],
              "children": [{ "active": false, "components": [{ "type": "TextureWidget", "id": "image", "pivot": "bottomLeft", "height": 0.2 }] }] }
            """);
        yield return ("effect/bullet.json", """{ "components": [{ "type": "QorSkillIns", "delayDestroy": 1, "bulletSize": [0.1, 0.5, 1] }] }""");
        // One of the two ids belongs to an object and the other to a component, so hiding has to
        // cope with both.
        yield return ("effect/look.json", """
            { "components": [{ "type": "QorSkillAsset", "immHideWhenDestroys": ["#body", "#smoke"] }],
              "children": [{ "name": "body", "id": "body" }, { "components": [{ "type": "ParticleEmitter", "id": "smoke" }] }] }
            """);
        // The id view is not used within this template, but missile changes the component through
        // it.
        yield return ("effect/rocket.json", """
            { "name": "rocket", "components": [
              { "type": "QorSkillIns", "id": "view", "skillAssetPerfab": "effect/look", "delayDestroy": 1, "trail": "#trail", "sfxTableId": 1 },
              { "type": "Trail", "id": "trail" }] }
            """);
        yield return ("effect/shell.json", """{ "components": [{ "type": "QorSkillIns", "isParabola": true, "parabolaHight": 3 }] }""");
        // Overrides two settings of the rocket's view by its id. Everything else, such as the look
        // and the trail, follows the rocket.
        yield return ("effect/missile.json", """
            { "from": "effect/rocket", "name": "missile", "set": { "#view.enableSyncPos": false, "#view.displayBoomResidual": true } }
            """);
        // Refers to blast and missile by name, so both have to stay among these effects.
        yield return ("effect/strike.json", """
            { "components": [
                { "type": "QorSkillIns", "isShake": true, "shakeDelay": 0.5, "rangeTip": { "showTime": 1, "rangeColor": "#ff0000" } },
                { "type": "QorMissileController", "flyHight": 4, "flyDis": 10, "flyTime": 1, "boomName": "blast", "missileName": "missile" }],
              "children": [{ "name": "range", "components": [{ "type": "QorAttackRangeTip", "rangeRenderer": "#marker" }],
                "children": [{ "name": "marker", "components": [{ "type": "MeshRenderer", "id": "marker", "sharedMaterial": "paint" }] }] }] }
            """);
    }
}
