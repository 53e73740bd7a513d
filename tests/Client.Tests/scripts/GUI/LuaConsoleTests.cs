/*
 * Checks the in-game Lua console: how it shows log lines, runs what is typed and walks through its
 * history. The constructor builds a small menu with a text list and an input field, opens it and
 * keeps LuaConsole.Instance. Submit and Press then act as the player, while Shown and Press return
 * what the widgets hold after a frame.
 */
namespace Client.Tests;

public class LuaConsoleTests : MenuTest
{
    private readonly LuaConsole console;

    public LuaConsoleTests()
    {
        Menu(
            "LuaConsole",
            parts: """, { "type": "LuaConsole", "id": "console", "textList": "#list", "input": "#input" }""",
            children: """
                { "name": "list", "components": [{ "type": "TextList", "id": "list", "label": "#lines" }],
                  "children": [{ "name": "lines", "components": [{ "type": "Label", "id": "lines", "width": 900 }] }] },
                { "name": "input", "components": [{ "type": "InputField", "id": "input", "submitted": [{ "target": "#console", "method": "HandleSubmit" }] }] }
                """);
        Begin().ToggleLuaConsole();
        console = LuaConsole.Instance!;
    }

    private string Shown
    {
        get
        {
            Frames();
            return console.textList!.Label!.Text;
        }
    }

    private void Submit(string line)
    {
        console.input!.Text = line;
        console.HandleSubmit();
    }

    /// <summary>
    /// The keys are held together through one frame, so that a chord such as LeftControl with L is
    /// seen as one.
    /// </summary>
    private string Press(params Key[] keys)
    {
        foreach (Key key in keys)
            Device.Input.Press(key);
        Frames();
        foreach (Key key in keys)
            Device.Input.Release(key);
        return console.input!.Text;
    }

    [Fact]
    public void LogLinesAreShownAsTheyAre()
    {
        console.textList!.Clear();
        Log.Info("a [b]");
        Log.Error("[ff0000]bad");
        Assert.Equal(["[ff0000]bad"], TakeProblems());
        // An opening bracket is written as "[[c]", so that text from a log can't act as a colour
        // code.
        Assert.Equal("a [[c]b]\n[ff0000][[c]ff0000]bad[-]", Shown);
    }

    [Fact]
    public void LinesRunAsScriptsAndAreRemembered()
    {
        console.textList!.Clear();
        Submit("tell(1 + 2)");
        Submit("tell(1 + 2)");
        Submit("");
        Submit("nonsense(");
        Assert.Equal(["3", "3"], Told());
        Assert.Single(TakeProblems());
        Assert.StartsWith("tell(1 + 2)\ntell(1 + 2)\nnonsense(\n[ff0000]", Shown);

        // The line sent twice is remembered once, and the empty one not at all. Up stops at the
        // oldest line and Down at the newest.
        Assert.Equal(["nonsense(", "tell(1 + 2)", "tell(1 + 2)", "nonsense(", "nonsense("],
            new[] { Key.Up, Key.Up, Key.Up, Key.Down, Key.Down }.Select(key => Press(key)));
        Press(Key.LeftControl, Key.L);
        Assert.Equal("", Shown);
        Assert.Equal("tell(1 + 2)", Press(Key.Up));
    }

    [Fact]
    public void TheOldestLinesAreForgotten()
    {
        for (int i = 0; i <= 100; i++)
            Submit($"x = {i}");
        Assert.Equal("x = 100", Press(Key.Up));
        for (int i = 0; i < 120; i++)
            Press(Key.Up);
        // Of the 101 lines x = 0 to x = 100 a hundred are kept, so x = 0 is gone.
        Assert.Equal("x = 1", console.input!.Text);
    }
}
