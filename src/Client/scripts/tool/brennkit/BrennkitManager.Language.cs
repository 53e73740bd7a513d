using Language = TextManager.LANGUAGE;

public partial class BrennkitManager
{
    public Language GetSystemLanguage() => Language.EN;
}
