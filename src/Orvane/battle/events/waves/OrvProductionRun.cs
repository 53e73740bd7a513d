namespace Orvane;

/// <summary>Lets the units of one production point come.</summary>
/// <param name="createUnit">Makes a unit of a row where the point is.</param>
public class OrvProductionRun(OrvDProductionSet.ProductionPoint mPoint, Action<int> createUnit)
{
    private readonly List<WaveRun> mWaves = [.. mPoint.Waves.Select(wave => new WaveRun(wave, createUnit))];
    private int mCurLoopTime;

    /// <summary>All waves have come, and it hasn't been restarted.</summary>
    private bool mOneTimeDone;

    private float mCurNWaveTime;
    private int mCurWaveIndex;
    private WaveRun? mCurWave;

    /// <summary>False at the point's end.</summary>
    public bool Update(float _dt)
    {
        // Still updated after the end: the last pause passes once more.
        if (mCurWave is not null && mOneTimeDone)
        {
            if (WaitNextWave(mCurWave, _dt))
                return true;
            mOneTimeDone = false;
        }
        if (UpdatePoint(_dt))
            return true;
        mOneTimeDone = true;
        mCurLoopTime++;
        if (mPoint.LoopTime != 0 && mCurLoopTime >= mPoint.LoopTime)
            return false;
        ResetPoint();
        return true;
    }

    private void ResetPoint()
    {
        (mCurWave, mCurNWaveTime, mCurWaveIndex, mOneTimeDone) = (null, 0, 0, false);
        foreach (WaveRun wave in mWaves)
            wave.Reset();
    }

    private bool UpdatePoint(float _dt)
    {
        if (mCurWave is null && !NextWave())
            return false;
        if (mCurWave!.Update(_dt) || WaitNextWave(mCurWave, _dt))
            return true;
        mCurNWaveTime = 0;
        return NextWave();
    }

    private bool NextWave()
    {
        if (mCurWaveIndex >= mWaves.Count)
            return false;
        mCurWave = mWaves[mCurWaveIndex++];
        return true;
    }

    private bool WaitNextWave(WaveRun wave, float _dt)
    {
        mCurNWaveTime += _dt;
        return mCurNWaveTime < wave.NextWaveTime;
    }

    /// <summary>Units one after the other. The last one is followed by the same interval as the others.</summary>
    private sealed class WaveRun(OrvDProductionSet.Wave mWave, Action<int> createUnit)
    {
        /// <summary>Seconds since the last unit; below 0 before the first.</summary>
        private float mCurIntervalTime = -1;

        private int mCurIndex;

        public float NextWaveTime => mWave.NextWaveTime;

        public void Reset() => (mCurIntervalTime, mCurIndex) = (-1, 0);

        /// <summary>False when all units have come.</summary>
        public bool Update(float _dt)
        {
            if (mCurIntervalTime >= 0)
            {
                mCurIntervalTime += _dt;
                if (mCurIntervalTime < mWave.Interval)
                    return true;
            }
            if (mCurIndex >= mWave.UnitIDs.Count)
                return false;
            createUnit(mWave.UnitIDs[mCurIndex++]);
            mCurIntervalTime = 0;
            return true;
        }
    }
}
