/*
 * Checks how the culture names of different systems map to languages.
 */
namespace Engine.Tests;

public class MachineTests
{
    /// <summary>
    /// Script or region decide between the kinds of Chinese: Hant and TW give the traditional one,
    /// CN the simplified one, and zh alone neither.
    /// </summary>
    [Theory]
    [InlineData("zh-TW", SystemLanguage.ChineseTraditional)]
    [InlineData("zh-Hant-HK", SystemLanguage.ChineseTraditional)]
    [InlineData("zh_CN.UTF-8", SystemLanguage.ChineseSimplified)]
    [InlineData("zh", SystemLanguage.Chinese)]
    [InlineData("pt_BR", SystemLanguage.Portuguese)]
    [InlineData("de", SystemLanguage.German)]
    [InlineData("C.UTF-8", SystemLanguage.Other)]
    [InlineData("", SystemLanguage.Other)]
    public void LanguagesAreDetectedFromCultureNames(string culture, SystemLanguage language) =>
        Assert.Equal(language, Machine.LanguageOf(culture));
}
