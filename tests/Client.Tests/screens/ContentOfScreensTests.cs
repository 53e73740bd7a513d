/*
 * Opens each menu that the screen manager lists, once per language, and measures whether its texts
 * fit their labels. A menu is opened, all its widgets are made active, and some frames give them
 * their sizes; only then are the texts already in the labels measured, followed by those that the
 * table assigns to the menu. Misfits are gathered in one list and reported together at the end,
 * while a missing script, label or text key stops the run at once.
 */
namespace Client.Tests;

/// <summary>Whatever is wrong in a template, script or text of any screen fails here: the log tells of it, or a text is cut off.</summary>
public class ContentOfScreensTests : ScreenTest
{
    /// <summary>Smaller letters than this part of the wanted size would look like a mistake.</summary>
    private const float LeastPart = 0.85f;

    private static readonly string[] languages = ["EN", "CN", "GM", "FA"];

    /// <summary>Texts that scripts write into widgets later, all of a kind into the same one.</summary>
    private static readonly (string Menu, string Label, string Keys)[] written =
    [
        ("MainCityUI", "sign/title", "Building_"), ("MainCityUI", "sign/text", "BuildingText_"), ("loading", "tip", "Loading_Tip"),
        ("Options", "window/page general/quality/level", "Options_QualityLevel"), ("Global", "note/shade/text", "Battle_NoRoom"),
        ("Global", "note/shade/text", "Global_"), ("MessageBox", "window/ok/text", "Exit_Leave"), ("MessageBox", "window/cancel/text", "Exit_Stay"),
        ("login", "status/tip", "login_hint1"), ("login", "notice/text", "Login_LocalNotice"),
        ("Guide", "talk/bg/text_guide", "Guide_Welcome"), ("Guide", "point/bg/text_guide", "Guide_Destroy"),
        ("Guide", "look/bg/text_guide", "Guide_"), ("InGameUI", "controls/hint/text", "Guide_Hint"),
        ("Unlock", "bg_soldier/bg/name", "Unlock_Army"),
        ("PVP_SLG", "controls/top/heroes/hero/name", "Army_Armourer"), ("PVP_SLG", "controls/top/heroes/hero/deed", "Army_More"),
        ("PVP_SLG", "controls/top/heroes/hero/deed", "Army_Barrage"), ("PVP_SLG", "controls/top/heroes/hero/deed", "Army_Rally"),
    ];

    public static TheoryData<string> Languages => [.. languages];

    [Theory]
    [MemberData(nameof(Languages))]
    public void EveryMenuOpensAndItsTextsFit(string language)
    {
        GUIMgr menus = Startup.BeginScreens(language);
        var problems = new List<string>();
        // The loop below would pass without checking anything if the list of menus were empty.
        Assert.True(menus.menuList.Count >= 9);
        foreach (string menu in menus.menuList.Keys.Order())
        {
            SceneObject screen = Open(menu);
            Assert.True(screen.Get<LuaBehaviour>()!.GetModuleTable() is not null, $"{menu} has no script.");
            ShowAll(screen);
            Frames(2);
            foreach (Label label in screen.GetAll<Label>())
                AddProblem(label, label.Text);
            // The last part is the beginning of a key, and all keys that share it are tried in the
            // label. "Building_" takes in no key of "BuildingText_", because the underscore has to
            // match as well.
            foreach ((_, string path, string keys) in written.Where(text => text.Menu == menu))
            {
                string[] all = [.. TextManager.Instance.GetTextHeader().Keys.Where(key => key.StartsWith(keys, StringComparison.Ordinal))];
                // A beginning that no longer matches any key would otherwise check nothing,
                // unnoticed.
                Assert.NotEmpty(all);
                foreach (string key in all)
                    AddProblem(screen.FindChild(path)!.Get<Label>()!, TextManager.Instance.GetText(key));
            }
            menus.CloseMenu(menu);
            Frames();
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));

        void AddProblem(Label label, string text)
        {
            if (!Fits(label, text))
                problems.Add($"{label.Owner.Path} is too small for \"{text}\".");
        }
    }

    /// <summary>Pages behind tabs, signs that come later: their widgets have no size before they are shown.</summary>
    private static void ShowAll(SceneObject sceneObject)
    {
        sceneObject.Active = true;
        foreach (SceneObject child in sceneObject.Children)
            ShowAll(child);
    }

    private static bool Fits(Label label, string text)
    {
        // Only labels that shrink their text are measured; others count as fitting whatever they
        // hold.
        if (label.Overflow != Overflow.Shrink)
            return true;
        var layout = new TextLayout();
        // The text is laid out at the smallest size allowed: a label of size 20 is tried at 17. If
        // it fits there, the label needn't shrink it any further.
        layout.Arrange(text, new(label.Font ?? Font.Default, label.FontSize * LeastPart, label.Spacing, label.Width, label.MaxLines, label.HasMarkup));
        // One unit more than the label's width or height is tolerated, but a broken word or a cut
        // end is not.
        return layout is { BreaksWords: false, IsTruncated: false } && layout.Width <= label.Width + 1 && layout.Height <= label.Height + 1;
    }
}
