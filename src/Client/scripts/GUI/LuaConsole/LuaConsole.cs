/// <summary>Shows the log inside the game, and runs what a developer types as a script.</summary>
public class LuaConsole : Component
{
    private const int MostHistory = 100;

    private static LuaConsole? instance;

    /// <summary>Shows the log.</summary>
    public TextList? textList;

    /// <summary>The command line; it calls <see cref="HandleSubmit"/>.</summary>
    public InputField? input;

    /// <summary>What was typed, the oldest first.</summary>
    private readonly List<string> historyList = [];

    private int historyIndex;
    private bool isShowing;

    public static LuaConsole? Instance => instance;

    public void HandleLog(string text, string stackTrace, LogLevel type)
    {
        // Whatever goes wrong in here is logged too.
        if (isShowing || textList == null)
            return;
        isShowing = true;
        try
        {
            string shown = TextMarkup.Escape(text);
            textList.Add(type >= LogLevel.Error ? $"[ff0000]{shown}[-]" : shown);
        }
        finally
        {
            isShowing = false;
        }
    }

    public void HandleSubmit()
    {
        if (input is not { Text: { Length: > 0 } line })
            return;
        textList?.Add(TextMarkup.Escape(line));
        if (historyList.LastOrDefault() != line)
            historyList.Add(line);
        if (historyList.Count > MostHistory)
            historyList.RemoveAt(0);
        historyIndex = historyList.Count;
        try
        {
            ScriptHost.Scripts.Run(line, "console");
        }
        catch (ScriptException failure)
        {
            // Not as an exception: those offer the way back to the login.
            Log.Error(failure.Message);
        }
        input.Text = "";
    }

    protected override void OnCreate()
    {
        instance = this;
        Log.Written += OnLogWritten;
    }

    protected override void OnEnabled()
    {
        if (input != null)
            input.IsFocused = true;
    }

    protected override void OnUpdate()
    {
        DeviceInput keys = Game.Input;
        if (keys.Pressed.Contains(Key.L) && (keys.Held.Contains(Key.LeftControl) || keys.Held.Contains(Key.LeftCommand)))
            textList?.Clear();
        if (historyList.Count == 0 || input == null)
            return;
        if (keys.Pressed.Contains(Key.Up))
            ShowHistory(Math.Max(0, historyIndex - 1));
        if (keys.Pressed.Contains(Key.Down))
            ShowHistory(Math.Min(historyIndex + 1, historyList.Count - 1));
    }

    /// <summary>The key that hides the console has been typed into it first.</summary>
    protected override void OnDisabled()
    {
        if (input != null)
            input.Text = input.Text.TrimEnd('`');
    }

    protected override void OnDestroyed()
    {
        Log.Written -= OnLogWritten;
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    private void OnLogWritten(LogLine line) => HandleLog(line.Text, line.Stack, line.Level);

    private void ShowHistory(int index)
    {
        historyIndex = index;
        input!.Text = historyList[index];
    }
}
