/*
 * Passes keys, typed text and pointer positions to a TextEditor, which holds the text, caret and
 * selection, then redraws through FieldText and TextMarks. Changes by the player go through Edit,
 * which raises Changed; setting Text from code only redraws. Show lays out the text and restarts
 * the blink, while ShowMarks redraws just the caret and selection. Nothing is drawn until OnCreate
 * has found a label and made the marks.
 */
using System.Text;

namespace Engine;

/// <summary>
/// A text input with caret, selection, clipboard and the usual keys. Text that is longer than its label scrolls with the caret.
/// </summary>
public sealed class InputField : Control
{
    private const float RepeatAfter = 0.4f, RepeatEvery = 0.04f, BlinkSeconds = 0.53f;

    /// <summary>Shows the text.</summary>
    public Label? Label;

    /// <summary>The placeholder, shown faded while the field is empty.</summary>
    [Serialized]
    public string DefaultText
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = "";

    public InputKind Kind;

    /// <summary>0 has no limit.</summary>
    [Serialized]
    public int MaxLength
    {
        get => editor.MaxLength;
        set => editor.MaxLength = value;
    }

    /// <summary>The field that Tab moves the focus to.</summary>
    public InputField? Next;

    public Color SelectionColor = new(0.35f, 0.6f, 1, 0.4f);

    /// <summary>Raised when Enter is pressed.</summary>
    public List<UiEventHandler> Submitted = [];

    /// <summary>Raised after every change by the player.</summary>
    public List<UiEventHandler> Changed = [];

    private readonly TextEditor editor = new();
    private readonly FieldText shown = new();
    private TextMarks? marks;
    private float ownAlpha = 1, blink, heldSeconds;
    private Key? held;

    [Serialized]
    public string Text
    {
        get => editor.Text;
        set
        {
            editor.Text = value ?? "";
            Show();
        }
    }

    /// <summary>Whether it has the keyboard focus.</summary>
    public bool IsFocused
    {
        get => UiEvents.Selected == Owner;
        // Giving up the focus clears the selected object only if it is this one, so that disabling
        // one field can't take the focus from another.
        set => UiEvents.Selected = value ? Owner : IsFocused ? null : UiEvents.Selected;
    }

    protected internal override bool HandlesDrags => true;

    protected internal override void OnCreate()
    {
        if (Label == null)
            return;
        // Read before the first Show, which halves the label's alpha for a placeholder.
        ownAlpha = Label!.Alpha;
        Label.HasMarkup = false;
        Label.Overflow = Overflow.Truncate;
        Label.MaxLines = 1;
        var sceneObject = new SceneObject("marks") { Layer = Label.Owner.Layer };
        sceneObject.SetParent(Label.Owner, keepWorldTransform: false);
        marks = sceneObject.Add<TextMarks>();
        (marks.Depth, marks.Color, marks.SelectionColor) = (Label.Depth + 1, Label.Color, SelectionColor);
        Show();
    }

    protected internal override void OnSelect(bool isSelected) => Show();

    protected internal override void OnDisabled() => IsFocused = false;

    protected internal override void OnPress(bool isDown)
    {
        if (isDown)
            GoToPointer(selects: Game.Input.HoldsShift);
    }

    protected internal override void OnDrag(Vector2 moved) => GoToPointer(selects: true);

    protected internal override void OnDoubleClick()
    {
        editor.SelectWord(editor.Caret);
        Show();
    }

    protected internal override void OnKey(Key key)
    {
        // All keys repeat but Enter: holding it must not submit ten times.
        held = key is Key.Enter or Key.KeypadEnter ? null : key;
        // A newly pressed key replaces the held one and begins its own delay.
        heldSeconds = 0;
        Press(key);
    }

    protected internal override void OnType(string text)
    {
        var allowed = new StringBuilder();
        foreach (char c in text)
        {
            // In a number field a minus passes only as the first allowed character at the start of
            // the text: "-5-3" typed into an empty one gives "-53".
            if (Allows(c, isFirst: allowed.Length == 0 && editor.SelectionStart == 0))
                allowed.Append(c);
        }
        if (allowed.Length > 0)
            Edit(allowed.ToString(), static (editor, added) => editor.Insert(added));
    }

    protected internal override void OnUpdate()
    {
        if (!IsFocused)
            return;
        if (held is { } key && Game.Input.Held.Contains(key))
        {
            heldSeconds += Clock.RealDelta;
            // The first repeat comes after 0.44 seconds and the rest every 0.04. A long frame
            // catches up: 0.5 held seconds give two presses, at 0.5 and 0.46, and leave 0.42.
            for (; heldSeconds > RepeatAfter + RepeatEvery; heldSeconds -= RepeatEvery)
                Press(key);
        }
        // The caret shows in the first 0.53 of every 1.06 seconds; the marks are redrawn here only
        // when that phase flips.
        bool wasVisible = blink % (BlinkSeconds * 2) < BlinkSeconds;
        blink += Clock.RealDelta;
        if (wasVisible != blink % (BlinkSeconds * 2) < BlinkSeconds)
            ShowMarks();
    }

    private bool Allows(char character, bool isFirst) =>
        !char.IsControl(character) && (Kind != InputKind.Number || char.IsAsciiDigit(character) || character == '-' && isFirst);

    private void Press(Key key)
    {
        bool control = Game.Input.HoldsControl;
        switch (key)
        {
            case Key.Backspace or Key.Delete:
                Edit((key == Key.Delete, control), static (editor, how) => editor.Delete(how.Item1, how.control));
                break;
            case Key.Left or Key.Right:
                // In right-to-left text the keys swap: Left then gives true, as Right does
                // otherwise.
                editor.Step(key == Key.Right != shown.IsRightToLeft, control, Game.Input.HoldsShift);
                break;
            case Key.Home or Key.End:
                editor.MoveTo(key == Key.Home ? 0 : editor.Text.Length, Game.Input.HoldsShift);
                break;
            case Key.Enter or Key.KeypadEnter:
                UiEventHandler.Raise(Submitted, Owner);
                break;
            // SelectAll changes only the editor, so Next is shown again afterwards. Without a
            // Next, Tab reaches the default case and does nothing.
            case Key.Tab when Next != null:
                Next!.IsFocused = true;
                Next.editor.SelectAll();
                Next.Show();
                return;
            case Key.Escape:
                IsFocused = false;
                return;
            // Without control these letters do nothing here: their text arrives through OnType.
            case Key.A or Key.C or Key.X or Key.V or Key.Z when control:
                UseClipboard(key);
                break;
            default:
                return;
        }
        Show();
    }

    /// <summary>
    /// Pasting goes through OnType, so it is filtered like typing and can raise Changed. A password
    /// is neither copied nor cut, since both sit in the same branch.
    /// </summary>
    private void UseClipboard(Key key)
    {
        if (key == Key.A)
            editor.SelectAll();
        else if (key == Key.Z)
            Edit(0, static (editor, _) => editor.Undo());
        else if (key == Key.V)
            OnType(Game.Device.Clipboard.ReplaceLineEndings(" "));
        else if (Kind != InputKind.Password && editor.Selected.Length > 0)
        {
            // The player sees one line, but scripts may have set more.
            Game.Device.Clipboard = Terminal.OneLine(editor.Selected);
            if (key == Key.X)
                Edit("", static (editor, nothing) => editor.Insert(nothing));
        }
    }

    /// <summary>
    /// The texts are compared because an edit may change nothing, such as Backspace in an empty
    /// field; Changed then stays silent. The field is redrawn before the handlers run, and one that
    /// sets Text doesn't raise the event again.
    /// </summary>
    private void Edit<T>(T value, Action<TextEditor, T> edit)
    {
        string before = editor.Text;
        edit(editor, value);
        Show();
        if (before != editor.Text)
            UiEventHandler.Raise(Changed, Owner);
    }

    private void GoToPointer(bool selects)
    {
        if (Label == null)
            return;
        Vector3 point = Label!.Owner.ToLocalPoint(UiEvents.WorldPosition);
        editor.MoveTo(shown.IndexAt(new(point.X, point.Y)), selects);
        Show();
    }

    private void Show()
    {
        if (Label == null || marks is null)
            return;
        // A focused field drops the placeholder even before anything is typed. The placeholder is
        // drawn at half alpha and unmasked, also in a password field.
        bool isEmpty = editor.Text.Length == 0 && !IsFocused;
        shown.Show(Label!, isEmpty ? DefaultText : editor.Text, isEmpty ? 0 : editor.Caret, Kind == InputKind.Password && !isEmpty);
        Label!.Alpha = isEmpty ? ownAlpha * 0.5f : ownAlpha;
        // Restarts with a visible caret, so that it doesn't vanish while the player types or moves
        // it.
        blink = 0;
        ShowMarks();
    }

    private void ShowMarks()
    {
        if (marks is null)
            return;
        marks.Selection.Clear();
        if (IsFocused)
            shown.AddSelection(editor.SelectionStart, editor.SelectionEnd, marks.Selection);
        bool isVisible = IsFocused && blink % (BlinkSeconds * 2) < BlinkSeconds;
        marks.Show(isVisible ? shown.CaretAt(editor.Caret) : default);
    }
}
