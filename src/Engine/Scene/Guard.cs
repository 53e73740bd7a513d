namespace Engine;

/// <summary>Calls game code: an exception there is logged and aborts only that call.</summary>
internal static class Guard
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
}
