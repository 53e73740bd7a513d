using Qorlith;

/// <summary>The emitters that all units of a battle share: bullets, blood, scorch marks, the glow of hits, trails and corpses.</summary>
internal sealed class BattleEffects
{
    private const string Glow = "ButtleBeatenglow";

    private readonly SceneObject bullets, blood, residue, corpses;
    private readonly SceneObject? glow, trails;

    private BattleEffects(SceneObject[] templates)
    {
        SceneObject[] copies = Array.ConvertAll(templates, static template => template.Instantiate());
        (bullets, blood, residue, corpses) = (copies[0], copies[1], copies[2], copies[3]);
        glow = ResourceLibrary.instance.GetEffectInstance(Glow);
        trails = ResourceLibrary.instance.GetEffectInstance("TrailCanvas");
        QorDeadMgr dead = BattleViews.Make<QorDeadMgr>();
        dead.CorpseEffect = corpses.Get<QorCorpseEffect>();
        corpses.Parent = dead.Owner;
    }

    /// <param name="residue">The template of the scorch marks.</param>
    /// <returns>Null when a template is missing; nothing has been made then. A battle can do without trails.</returns>
    public static BattleEffects? Load(string residue, bool needsGlow)
    {
        string[] names = ["BullteEmitter", "BloodcEmitter", residue, "CorpseEffect"];
        string[] needed = needsGlow ? [.. names, Glow] : names;
        if (needed.FirstOrDefault(static name => ResourceLibrary.instance.GetEffectPrefab(name) == null) is { } missing)
        {
            LoadSteps.ReportMissing($"effect \"{missing}\"");
            return null;
        }
        return new BattleEffects(Array.ConvertAll(names, static name => ResourceLibrary.instance.GetEffectPrefab(name)!));
    }

    public void HandTo(QorSkillMgr skills)
    {
        skills.BulletEmitter = bullets.Get<QorBulletEmitter>();
        skills.BoolEmitter = blood.Get<QorBloodEmitter>();
        skills.BoomResidualEmitter = residue.Get<QorBloodEmitter>();
        skills.ButtleBeatenEmitter = glow?.Get<QorBloodEmitter>();
        skills.TrailCanvas = trails?.Get<QorTrailCanvas>();
    }

    public void Destroy()
    {
        trails?.Get<QorTrailCanvas>()?.Clear();
        foreach (SceneObject? effect in (ReadOnlySpan<SceneObject?>)[bullets, blood, residue, corpses, glow, trails])
            effect?.Destroy();
    }
}
