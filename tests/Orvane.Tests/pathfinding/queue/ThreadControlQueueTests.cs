/*
 * Checks the queue that hands paths to search threads and can hold them all back while graphs
 * change. It is made for one receiver, so AllReceiversBlocked turns on that receiver alone. A
 * receiver is parked only once it asks a blocked queue for a path, not when Block is called.
 */
namespace Orvane.Tests.PathFinding;

public class ThreadControlQueueTests
{
    private readonly ThreadControlQueue queue = new(1);
    private readonly Path path = new ABPath();

    [Fact]
    public void AReceiverThatAsksInVainCountsAsParkedOnce()
    {
        queue.Block();
        Assert.False(queue.AllReceiversBlocked);

        Assert.Null(queue.PopNoBlock(false));
        // The argument says that the receiver was already counted as parked, so asking again must
        // not count it twice.
        Assert.Null(queue.PopNoBlock(true));
        Assert.True(queue.AllReceiversBlocked);

        queue.Push(path);
        queue.Unblock();
        // Getting a path ends the parking, so the next Block has to wait for the receiver again.
        Assert.Same(path, queue.PopNoBlock(true));
        queue.Block();
        Assert.False(queue.AllReceiversBlocked);
    }

    [Fact]
    public void AClosedQueueCountsEachReceiverOnceAndTakesNothing()
    {
        queue.Block();
        queue.PopNoBlock(false);
        queue.TerminateReceivers();

        Assert.Throws<QueueTerminationException>(() => queue.PopNoBlock(true));
        Assert.True(queue.AllReceiversBlocked);
        Assert.False(queue.Push(path) || queue.PushFront(path));
        // The receiver was already counted out when its last request threw, so signing it off
        // again is an error.
        Assert.Throws<InvalidOperationException>(queue.ReceiverTerminated);
    }

    [Fact]
    public void APathWakesAWaitingThreadUnlessTheQueueIsBlocked()
    {
        Path? taken = null;
        var receiver = new Thread(() => taken = queue.Pop());
        receiver.Start();
        queue.Block();
        // Only when the thread is known to be parked does the push below show that a blocked queue
        // wakes nobody.
        Assert.True(SpinWait.SpinUntil(() => queue.AllReceiversBlocked, 10_000));

        queue.Push(path);
        Assert.False(receiver.Join(20));
        queue.Unblock();

        // Join also makes the thread's write to the variable visible here.
        Assert.True(receiver.Join(10_000));
        Assert.Same(path, taken);
    }

    [Fact]
    public void UrgentPathsComeFirst()
    {
        Path urgent = new ABPath(), last = new ABPath();
        queue.Push(path);
        queue.PushFront(urgent);
        queue.Push(last);

        Assert.Equal([urgent, path, last], new[] { queue.Pop(), queue.Pop(), queue.Pop() });
        Assert.True(queue.IsEmpty);
    }
}
