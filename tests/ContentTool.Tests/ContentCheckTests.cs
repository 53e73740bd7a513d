/*
 * Runs the content check over a small content folder in which nearly every kind of reference has a
 * good and a bad example. The test writes texts, templates, scripts and empty sound files,
 * collects the problems as strings and compares the whole sorted list, so a false alarm fails it
 * just as a missed problem does. The line numbers it expects are those within the raw strings, so
 * adding a line there moves them.
 */
using ContentTool.Checks;
using ContentTool.Texts;

namespace ContentTool.Tests;

public sealed class ContentCheckTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each gets a folder of its own, which Dispose
    /// removes with all that was written.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void NamesThatLeadNowhereAreFoundInScriptsAndTemplates()
    {
        // Tip1 has no FA and an empty GM, and both count as missing. Ok has all four languages and
        // gives no problem.
        Write("texts.json", """
            {
              "Ok": { "EN": "Fine", "CN": "好", "GM": "Gut", "FA": "خوب" },
              "Tip1": { "EN": "Rest", "CN": "休息", "GM": "" }
            }
            """);
        Write("ui/atlas.json", """{ "type": "Atlas", "sprites": { "button": {} } }""");
        // A key is checked only where the component's type makes it a text: "any" in the type
        // Other passes. The type may stand before or after the key, and a value set from outside,
        // as "Title" is, is checked too.
        Write("prefabs/Menus/mail.json", """
            // Comments and the order of fields don't matter.
            {
              "from": "ui/none",
              "components": [
                { "key": "Ok", "type": "LocalizeEx" }, { "type": "LocalizeEx", "key": "Nok" }, { "type": "Other", "key": "any" },
                { "type": "Button", "pressedSprite": "button", "disabledSprite": "grey" }, { "type": "UISound", "clickSfxNames": ["click", "clack"] }
              ],
              "children": [{ "from": "ui/atlas", "set": { "#title/text.key": "Title" } }]
            }
            """);
        Write("scripts/main.lua", """
            MenuList = {
              Mail = "menus/mail",
              Bag = "menus/bag",
            }
            require "Menus/Mail"
            require("menus/male")
            return text("Ok"), text("Tip" .. 1), text("Tap" .. 1), TextManager.GetText("Gone"), AudioManager.Instance:PlayMusic("city", 1, true, 1)
            """);
        Write("scripts/menus/mail.lua", "Mail = {}");
        Write("damaged.json", "{\n  \"components\": [\n}");
        // The sound files are empty, as only their names are looked up.
        Write("made/sound/sfx2/click.ogg", "");
        Write("made/sound/music/battle.ogg", "");

        var texts = new TextSource(new(folder, Path.Combine(folder, "texts.json")));
        // The temporary folder has another name in each run, so it is cut from the messages.
        string[] problems = [.. ContentCheck.FindProblems(folder, Path.Combine(folder, "made"), texts).Select(problem => problem.ToString().Replace(folder + Path.DirectorySeparatorChar, ""))];

        // The rest of this message is the JSON parser's own wording, so only its place and start
        // are compared.
        Assert.StartsWith("damaged.json(3): error CONTENT: ", Assert.Single(problems, static problem => problem.StartsWith("damaged", StringComparison.Ordinal)));
        Assert.Equal(
        [
            "prefabs/Menus/mail.json(3): error CONTENT: There is no template \"ui/none\".",
            "prefabs/Menus/mail.json(5): error CONTENT: There is no text \"Nok\".",
            "prefabs/Menus/mail.json(6): error CONTENT: There is no sound \"clack\".",
            "prefabs/Menus/mail.json(6): error CONTENT: There is no sprite \"grey\".",
            "prefabs/Menus/mail.json(8): error CONTENT: There is no text \"Title\".",
            "scripts/main.lua(3): error CONTENT: There is no script \"menus/bag\".",
            "scripts/main.lua(3): error CONTENT: There is no template \"prefabs/menus/bag\".",
            "scripts/main.lua(6): error CONTENT: There is no script \"menus/male\".",
            "scripts/main.lua(7): error CONTENT: There is no music \"city\".",
            "scripts/main.lua(7): error CONTENT: There is no text \"Gone\".",
            "scripts/main.lua(7): error CONTENT: There is no text \"Tap\".",
            "texts.json(3): error CONTENT: The text Tip1 is missing in FA.",
            "texts.json(3): error CONTENT: The text Tip1 is missing in GM.",
        ], problems.Where(static problem => !problem.StartsWith("damaged", StringComparison.Ordinal)).Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// The names contain folders, which are made on the way; those that exist already are left as
    /// they are.
    /// </summary>
    private void Write(string name, string text)
    {
        string path = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
