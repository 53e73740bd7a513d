/// <summary>Gives the texts of the player's language.</summary>
public class TextManager
{
    private static TextManager? instance;

    public static TextManager Instance => instance ??= new TextManager();

    public string GetText(string key) => "";

    public bool LoadLanguage4Prefs() => false;

    public bool LoadLanguage(LANGUAGE language) => false;

    public enum LANGUAGE
    {
        CN, EN, FR, SP, PT, IT, GM, RU, JP, KR, TCN, FA,

        /// <summary>No language.</summary>
        NA,
    }
}
