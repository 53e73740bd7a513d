namespace Qorlith;

/// <summary>Throws a jet of particles from the world-space emitter beside it, which burn out just at the target.</summary>
public class QorFlamethrower : Component
{
    /// <summary>A jet has <see cref="DisRate"/> particles for every <see cref="DisUnit"/> of its length.</summary>
    public float DisUnit = 0.25f;

    /// <inheritdoc cref="DisUnit"/>
    public int DisRate = 100;

    /// <summary>They come in batches of one second, of so many each.</summary>
    public int Rate = 10;

    private ParticleOverrides mEmitParams;
    private bool mNeedUpdateEmitting;
    private int mTotalCount, mCurPCount;

    // The current batch: how far it is, its size, and how many of it are out.
    private float mEmitTime;
    private int mCurRate, mCurp;

    private ParticleEmitter? PSystem => field ??= Get<ParticleEmitter>();

    /// <summary>From now on only <see cref="Active"/> makes particles.</summary>
    public void init()
    {
        if (PSystem is not { } emitter)
            return;
        (emitter.Loops, emitter.Emits) = (false, false);
        (mEmitParams.Color, mEmitParams.Size) = (emitter.StartColor, emitter.StartSize);
    }

    public void Active(Vector3 target, float speed)
    {
        (mCurPCount, mEmitTime, mCurp, mCurRate, mNeedUpdateEmitting) = (0, 0, 0, Rate, true);
        Vector3 way = target - Owner.Position;
        float lifetime = speed > 0 ? way.Length / speed : 0;
        (mEmitParams.Position, mEmitParams.Velocity, mEmitParams.Lifetime) = (Owner.Position, way.Normalized * speed, lifetime);
        PSystem?.Sheet.Cycles = (int)lifetime;
        Owner.Forward = way;
        mTotalCount = DisRate * (int)(way.Length / DisUnit);
    }

    public void StopEmit() => mNeedUpdateEmitting = false;

    protected override void OnUpdate()
    {
        if (!mNeedUpdateEmitting || PSystem is not { } emitter)
            return;
        mEmitTime += GameTime.deltaTime;
        int due = (int)(MathF.Min(mEmitTime, 1) * mCurRate);
        emitter.Emit(mEmitParams, due - mCurp);
        mCurp = due;
        if (mEmitTime >= 1)
            EndBatch();
    }

    private void EndBatch()
    {
        if (mCurPCount == mTotalCount)
            StopEmit();
        else if (mCurPCount + mCurp < mTotalCount)
            (mCurPCount, mCurRate) = (mCurPCount + mCurp, Rate);
        else
            (mCurPCount, mCurRate) = (mTotalCount, mTotalCount - mCurPCount);
        (mEmitTime, mCurp) = (0, 0);
    }
}
