namespace Qorlith;

/// <summary>Keeps the latest corpses on the field, merged into one mesh for each material, with blood below them.</summary>
public class QorDeadMgr : QorSingletonBehaviour<QorDeadMgr>
{
    private const float BloodHeight = 0.25f, BloodScatter = 0.3f;

    /// <summary>A stain is renewed before it has faded.</summary>
    private const float BloodSeconds = 4, BloodRenewalSeconds = 3;

    public QorCorpseEffect? CorpseEffect;

    /// <summary>So many stay besides the newest.</summary>
    public int MaxCount = 40;

    private readonly Queue<(MergedMesh Group, Vector3 Position)> corpses = [];
    private readonly Dictionary<string, MergedMesh> groups = [];
    private bool hasChanged;
    private float sinceBlood;

    public override bool IsAutoInit() => true;

    /// <summary>Lays a unit's still mesh where the unit stands.</summary>
    public void MakeCorpse(QorBakeObject source)
    {
        if (source is not { BakeMesh: { } mesh, BakeMaterial: { } material })
            return;
        // The oldest of all is the first of its group.
        if (corpses.Count > MaxCount)
            corpses.Dequeue().Group.Parts.RemoveAt(0);
        if (!groups.TryGetValue(material.Name, out MergedMesh? group))
            groups.Add(material.Name, group = new(material.Name, CorpseMaterialFor(material), source.Owner.Layer, Owner));
        group.Parts.Add((mesh, source.Owner.LocalToWorld));
        Vector3 position = source.Owner.Position + new Vector3(Scatter(), 0, Scatter());
        corpses.Enqueue((group, position));
        hasChanged = true;
        ShowBlood(position);

        static float Scatter() => GameRandom.Range(-BloodScatter, BloodScatter);
    }

    public void ShowBlood(Vector3 pos) =>
        CorpseEffect?.Psystem?.Emit(new ParticleOverrides { Position = pos with { Y = BloodHeight }, Lifetime = BloodSeconds }, 1);

    protected override void OnLateUpdate()
    {
        if (hasChanged)
        {
            foreach (MergedMesh group in groups.Values)
                group.Rebuild();
            hasChanged = false;
        }
        sinceBlood += GameTime.deltaTime;
        if (sinceBlood < BloodRenewalSeconds)
            return;
        sinceBlood = 0;
        foreach ((_, Vector3 position) in corpses)
            ShowBlood(position);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        foreach (MergedMesh group in groups.Values)
            group.Destroy();
        groups.Clear();
        corpses.Clear();
    }

    private Material CorpseMaterialFor(Material living)
    {
        Material material = (CorpseEffect?.CorpseMaterial ?? living).Copy();
        material.MainTexture = living.MainTexture;
        return material;
    }
}
