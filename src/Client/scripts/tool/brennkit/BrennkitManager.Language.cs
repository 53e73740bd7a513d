using System.Globalization;
using Language = TextManager.LANGUAGE;

/// <summary>Which of the game's languages a player gets who hasn't chosen one.</summary>
public partial class BrennkitManager
{
    /// <summary>The table's row for players whose own language isn't open.</summary>
    private const int DefaultLanguageRow = 201;

    /// <summary>The machine's language if this build offers it, else the build's default.</summary>
    public Language GetSystemLanguage()
    {
        OrvTableMgr? settings = Main.Instance?.TableMgr;
        var usual = (Language)(ToLanguage(settings?.GetGlobalData(DefaultLanguageRow)?.value) ?? 0);
        Log.Info("The default language is: " + usual);
        SystemLanguage system = Game.Machine.Language;
        if (!TextManager.SysTolocalMap.TryGetValue(system, out Language own))
            return usual;
        Log.Info($"The System language is: {system}  Identified as: {own}");
        if (settings?.GetGlobalData(OrvGlobalDataId.OnLimitsLanguage)?.value is not { } open)
        {
            Log.Info("No open language version was detected, default language was used: " + usual);
            return usual;
        }
        Log.Info("open language version: " + open);
        if (IsOpen(own, open))
            return own;
        Log.Info("Return to the default language " + usual);
        return usual;
    }

    /// <param name="open">The numbers of all languages that are offered, with commas between them.</param>
    private static bool IsOpen(Language language, string open)
    {
        foreach (string item in open.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            Log.Info(" Check the open language: " + item);
            int? number = ToLanguage(item);
            if (number is null)
                Log.Info($" Check the open language: {item}  Configuration error");
            else if (number == (int)language)
                return true;
        }
        return false;
    }

    private static int? ToLanguage(string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : null;
}
