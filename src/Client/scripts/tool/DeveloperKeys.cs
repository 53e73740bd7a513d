/// <summary>Letter keys with which developers try things out.</summary>
internal static class DeveloperKeys
{
    /// <summary>Never in builds for players, and never for a letter that is typed into a text field.</summary>
    public static bool WasPressed(Key key) =>
        Game.Input.Pressed.Contains(key) && GameEnviroment.NETWORK_ENV != GameEnviroment.EEnviroment.eDist && !UiEvents.IsTyping;
}
