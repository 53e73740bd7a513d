namespace Engine;

/// <summary>Calls game code: an exception there is logged and aborts only that call.</summary>
public static class Guard
{
    public static void Call<T>(T target, Action<T> call)
    {
        try
        {
            call(target);
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
    }

    /// <summary>Raises a delegate, or none. An exception in one subscriber keeps it from no other, and the caller goes on.</summary>
    /// <param name="call">Static, so that it allocates nothing.</param>
    public static void Raise<TDelegate, T>(TDelegate? subscribers, T arguments, Action<TDelegate, T> call) where TDelegate : Delegate
    {
        foreach (TDelegate subscriber in Delegate.EnumerateInvocationList(subscribers))
            Call((subscriber, arguments, call), static raised => raised.call(raised.subscriber, raised.arguments));
    }
}
