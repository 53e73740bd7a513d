namespace Qorlith;

/// <summary>Draws a battle's units together, one batch for each model template.</summary>
public class QorUnitMBMgr : QorSingletonBehaviour<QorUnitMBMgr>
{
    private readonly Dictionary<string, MBUnit> mMBUnits = [];

    public override bool IsAutoInit() => true;

    /// <param name="unit">The source from which views copy their model. Its name is the batch's key.</param>
    public void RegisterUnit(SceneObject? unit)
    {
        if (unit != null && !mMBUnits.ContainsKey(unit.Name) && unit.GetInChildren<SkinnedRenderer>(includeInactive: true) is { } renderer)
            mMBUnits.Add(unit.Name, new MBUnit(renderer, Owner));
    }

    /// <summary>A view whose model isn't registered keeps being drawn on its own.</summary>
    public void AddUnit(QorUnit unit)
    {
        if (unit.SMRenderer is { } renderer)
            BatchOf(unit)?.SkinCombiner.Add(renderer);
    }

    public void DeleteUnit(QorUnit unit)
    {
        if (unit.SMRenderer is { } renderer)
            BatchOf(unit)?.SkinCombiner.Remove(renderer);
    }

    internal MBUnit? BatchOf(QorUnit unit) =>
        unit.BattleModelPrefab is { } model ? mMBUnits.GetValueOrDefault(model.Name.Replace("(Clone)", "", StringComparison.Ordinal)) : null;

    public class MBUnit(Renderer renderer, SceneObject parent) : QorBatchUnit(renderer, parent)
    {
        private float updateTime;

        /// <summary>Around all members, as of the last refresh. Drawing doesn't need it: each member is culled on its own.</summary>
        public BoundingBox Bounds { get; private set; }

        /// <summary>Called in every frame, it refreshes <see cref="Bounds"/> once a second.</summary>
        public void UpdateBounds()
        {
            updateTime += GameTime.deltaTime;
            if (updateTime >= 1)
                (updateTime, Bounds) = (0, SkinCombiner.WorldBounds);
        }
    }
}
