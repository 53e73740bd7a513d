namespace Engine;

/// <summary>Calls what belongs to the game: an exception there is logged and ends only that call.</summary>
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
