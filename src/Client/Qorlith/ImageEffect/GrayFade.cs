namespace Qorlith;

/// <summary>Takes an amount of grey to 1 or to 0 in real time, so that slow motion doesn't hold it up.</summary>
internal struct GrayFade
{
    private float startTime, seconds, target;
    private bool isRunning;

    /// <returns>The amount at which it begins.</returns>
    public float Start(bool toGray, float time)
    {
        (startTime, seconds, target, isRunning) = (GameTime.realTime, time, toGray ? 1 : 0, true);
        return 1 - target;
    }

    /// <summary>Each frame closes a growing part of what is left.</summary>
    public void Advance(ref float amount)
    {
        if (!isRunning)
            return;
        float elapsed = GameTime.realTime - startTime;
        isRunning = elapsed < seconds;
        amount = isRunning ? QorPostEffect.easeInQuad(amount, target, elapsed / seconds) : target;
    }
}
