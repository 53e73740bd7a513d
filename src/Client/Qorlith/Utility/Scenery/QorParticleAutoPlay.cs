namespace Qorlith;

/// <summary>Starts an effect that is part of a scene, where no view would.</summary>
public class QorParticleAutoPlay : Component
{
    public QorParticleController? particle;

    protected override void OnStart()
    {
        if (particle != null)
            particle.Active();
    }
}
