/*
 * Checks how text tables on disk become the texts of the client. Tables writes the keys as
 * TEXT_HEAD and one table for each language, and a key finds its text by having the same position
 * in both. SetCurLanguage only chooses a language, and ReloadLanguage then reads it, while
 * LoadLanguage does its work in one call. Tests use a manager of their own, except for the labels,
 * which LocalizeEx fills from TextManager.Instance.
 */
using ContentTool.Texts;

namespace Client.Tests;

public class TextManagerTests : ClientTest
{
    private readonly TextManager texts = new();

    private void Tables(params (string Name, string[] Texts)[] tables)
    {
        string folder = Path.Combine(Folder, "content/dat");
        Directory.CreateDirectory(folder);
        foreach ((string name, string[] lines) in tables)
            File.WriteAllBytes(Path.Combine(folder, name + ".bytes"), TextTableWriter.Write(lines));
        // Comes after the files are written. A test that adds more files afterwards has to call
        // Content again.
        Content(WidgetShaders);
    }

    [Fact]
    public void TextsAreFoundByTheirKeys()
    {
        Tables(("TEXT_HEAD", ["yes", "no", "later", "more"]), ("FA", ["Yes", "", "Later " + new string('a', 300)]));
        Assert.Equal("", texts.GetText("yes"));
        // Whatever is asked for, a start begins with this language.
        Assert.True(texts.LoadLanguage(TextManager.LANGUAGE.EN));
        Assert.Equal(TextManager.LANGUAGE.FA, texts.GetCurrentLanguage());
        // "no" has an empty text and gives "TARSK". "more" is the fourth key but FA has only three
        // texts, so it gives an empty string, as do unknown, empty and null keys.
        Assert.Equal(
            ["Yes", "TARSK", "Later " + new string('a', 300), "", "", "", ""],
            new[] { "yes", "no", "later", "more", "never", "", null }.Select(texts.GetText));
        Assert.Equal(("Yes", "", ""), (texts.GetText(0), texts.GetText(-1), texts.GetText(3)));
        Assert.True(texts.ContainText("more"));
    }

    [Fact]
    public void ALanguageIsReadWhenItIsAskedFor()
    {
        Tables(("TEXT_HEAD", ["yes"]), ("FA", ["Yes"]), ("JP", ["はい"]), ("GM", ["Ja"]));
        texts.LoadLanguage(TextManager.LANGUAGE.FA);
        texts.SetCurLanguage(TextManager.LANGUAGE.JP);
        // The choice alone changes nothing: the FA text is still served until ReloadLanguage has
        // read the JP table.
        Assert.Equal("Yes", texts.GetText("yes"));
        Assert.True(texts.ReloadLanguage());
        Assert.Equal(("はい", true), (texts.GetText("yes"), TextManager.USE_EASTEN_CHARACTER));
        texts.SetCurLanguage(TextManager.LANGUAGE.GM);
        Assert.True(texts.ReloadLanguage());
        Assert.Equal(("Ja", false), (texts.GetText("yes"), TextManager.USE_EASTEN_CHARACTER));
    }

    [Fact]
    public void AMissingOrDamagedTableIsToldEachTime()
    {
        Tables(("TEXT_HEAD", ["yes"]), ("FA", ["Yes"]), ("EN", []));
        // GM and FR get bytes that can't be read as a table, EN is a table without texts, and CN
        // has no file at all. CN is tried twice to show that a failure is reported again.
        File.WriteAllBytes(Path.Combine(Folder, "content/dat/GM.bytes"), [255, 255, 255, 127, 200]);
        File.WriteAllBytes(Path.Combine(Folder, "content/dat/FR.bytes"), [1, 0, 0, 0, 255, 255, 255, 255, 15]);
        Content(WidgetShaders);
        texts.LoadLanguage(TextManager.LANGUAGE.FA);
        foreach (TextManager.LANGUAGE language in new[] { TextManager.LANGUAGE.EN, TextManager.LANGUAGE.GM, TextManager.LANGUAGE.FR, TextManager.LANGUAGE.CN, TextManager.LANGUAGE.CN })
        {
            texts.SetCurLanguage(language);
            Assert.False(texts.ReloadLanguage());
            // After a failed read the texts of the language before are gone too, not kept as a
            // fallback.
            Assert.Equal("", texts.GetText("yes"));
        }
        Assert.Equal(new[] { "EN", "GM", "FR", "CN", "CN" }.Select(name => "Error reading tablesize  " + name), TakeProblems());
        Assert.True(texts.LoadLanguage(TextManager.LANGUAGE.FA));
        Assert.Equal("Yes", texts.GetText("yes"));
    }

    [Fact]
    public void AStoredLanguageThatIsUnknownCountsAsNone()
    {
        Tables(("TEXT_HEAD", ["yes"]), ("FA", ["Yes"]));
        string? before = GameSetting.instance.option.mLanguage;
        // "99" needs a check of its own, because parsing an enum in .NET accepts any number that
        // fits, even one without a name.
        foreach ((string? stored, bool isKnown) in new[] { ("XX", false), ("", false), (null, false), ("99", false), ("EN", true) })
        {
            GameSetting.instance.option.mLanguage = stored;
            Assert.Equal(isKnown, texts.LoadLanguage4Prefs());
        }
        GameSetting.instance.option.mLanguage = before;
    }

    /// <summary>They are drawn in the order of their characters, whatever the language.</summary>
    [Fact]
    public void TextsFromRightToLeftAreBroughtIntoTheirOrder()
    {
        // The four letters become three shapes, as lam and alef join into one, and their order is
        // reversed. The number moves to the front but keeps its digits as 15.
        Tables(("TEXT_HEAD", ["gold"]), ("FA", ["سلام 15"]));
        texts.LoadLanguage(TextManager.LANGUAGE.FA);
        Assert.Equal("15 ﻡﻼﺳ", texts.GetText("gold"));
    }

    [Theory]
    [InlineData("[ff0000]red[-]", "red[-]")]
    [InlineData("[ff0000]red[00ff00]green", "redgreen")]
    [InlineData("[ff0000][00ff00]x [b] ]", "x [b] ]")]
    [InlineData("plain", "plain")]
    [InlineData("[short]", "[short]")]
    [InlineData(null, "")]
    public void ColoursCanBeTakenOut(string? text, string plain) => Assert.Equal(plain, texts.RemoveColor(text));

    [Fact]
    public void ALabelIsFilledByItsKey()
    {
        Tables(("TEXT_HEAD", ["yes"]), ("FA", ["Yes"]));
        TextManager.Instance.Clear();
        TextManager.Instance.LoadLanguage(TextManager.LANGUAGE.FA);
        // The key is set while the object is inactive, because LocalizeEx looks it up on
        // activation. An unknown key leaves the label's own text.
        Label Fill(string key, SceneObject sceneObject)
        {
            Label label = sceneObject.Add<Label>();
            label.Text = "own";
            sceneObject.Active = false;
            sceneObject.Add<LocalizeEx>().key = key;
            sceneObject.Active = true;
            return label;
        }

        Label known = Fill("yes", new SceneObject("a"));
        Assert.Equal("Yes", known.Text);
        Assert.Equal("own", Fill("never", new SceneObject("b")).Text);
        Frames();
        // A label is filled only once, so a text set later survives hiding and showing.
        known.Text = "changed";
        known.Owner.Active = false;
        known.Owner.Active = true;
        Assert.Equal("changed", known.Text);

        var field = new SceneObject("field").Add<InputField>();
        var hint = new SceneObject("hint");
        hint.SetParent(field.Owner, false);
        // As the label of its parent's input field, this one passes its text on as the field's
        // DefaultText.
        field.Label = hint.Add<Label>();
        hint.Active = false;
        hint.Add<LocalizeEx>().key = "yes";
        hint.Active = true;
        Assert.Equal("Yes", field.DefaultText);
    }
}
