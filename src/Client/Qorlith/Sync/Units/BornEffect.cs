namespace Qorlith;

/// <summary>Shows a view's born effect once, after the view has been in its born state for long enough.</summary>
internal sealed class BornEffect(QorUnit unit, QorSkillAsset? effect)
{
    private float waited;
    private bool wasShown;

    public void Update(float dt)
    {
        if (wasShown || effect is null)
            return;
        if (waited < unit.mBornStartTime)
        {
            waited += dt;
            return;
        }
        wasShown = true;
        effect.Owner.Position = unit.Owner.Position;
        effect.Owner.Active = true;
        effect.Particle?.Active();
    }

    public void Hide() => effect?.Owner.Active = false;

    public void Release() => Pooled.Return(ref effect);
}
