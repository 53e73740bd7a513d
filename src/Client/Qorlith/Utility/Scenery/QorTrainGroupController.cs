namespace Qorlith;

/// <summary>Plays a group of animations together, such as a train's cars, again and again with random pauses.</summary>
public class QorTrainGroupController : Component
{
    /// <summary>The pause begins when the last of them has ended.</summary>
    public ClipPlayer[] Anims = [];

    public float MinDelay, MaxDelay;

    /// <summary>The length of the current pause, in seconds.</summary>
    public float Delay;

    private float mDelay;

    protected override void OnStart() => BeginPause();

    protected override void OnUpdate()
    {
        if (Anims.Length == 0 || Anims[^1].IsPlaying)
            return;
        if (mDelay < Delay)
        {
            mDelay += GameTime.deltaTime;
            return;
        }
        foreach (ClipPlayer player in Anims)
            player.Play();
        BeginPause();
    }

    private void BeginPause() => (Delay, mDelay) = (GameRandom.Range(MinDelay, MaxDelay), 0);
}
