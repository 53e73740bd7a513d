namespace Qorlith;

/// <summary>A view's syncers, called in the order in which they were added. One that is added during a pass waits for the next.</summary>
public class QorSyncontroller<T>
{
    private readonly List<QorSynchronizer<T>> mSyncers = [];

    public void AddSyncer(QorSynchronizer<T> syncer) => mSyncers.Add(syncer);

    public void SyncMsg(T msg) => ForEach(msg, static (syncer, msg) => syncer.Sync(msg));

    public void UpdateSync(float _dt) => ForEach(_dt, static (syncer, dt) => syncer.Update(dt));

    public void OnDestroy() => ForEach(0, static (syncer, _) => syncer.OnDestroy());

    public void OnReset() => ForEach(0, static (syncer, _) => syncer.OnReset());

    public void Command(string cmd) => ForEach(cmd, static (syncer, cmd) => syncer.Command(cmd));

    /// <summary>The syncers are not notified.</summary>
    public void Clear() => mSyncers.Clear();

    private void ForEach<TArgument>(TArgument argument, Action<QorSynchronizer<T>, TArgument> call)
    {
        for (int i = 0, count = mSyncers.Count; i < count && i < mSyncers.Count; i++)
            call(mSyncers[i], argument);
    }
}
