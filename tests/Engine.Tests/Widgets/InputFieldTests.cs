/*
 * Types, clicks and pastes into one input field and checks its text, what its label shows and how
 * often it reports a change or a submission. The constructor builds the field around x = 0 with
 * its label starting at -95, the edge from which clicks on letters are measured. Two Type
 * overloads send either text or a key with others held down, and the field takes input only after
 * a click has given it the focus.
 */
namespace Engine.Tests;

public class InputFieldTests : UiTest
{
    private readonly InputField field;
    private readonly Label label;
    private int submitted, changed;

    public InputFieldTests()
    {
        TextureWidget back = AddSolid(Root.Owner, "field", 0, 0, 200, 40);
        label = Add<Label>(back.Owner, "label", -95, 0, 190, 30);
        label.Pivot = Pivot.Left;
        // Off while the label and default text are set, so that the field has both when it starts.
        back.Owner.Active = false;
        field = back.Owner.Add<InputField>();
        (field.Label, field.DefaultText) = (label, "name");
        back.Owner.Active = true;
        UiEventHandler.Add(field.Submitted, () => submitted++);
        UiEventHandler.Add(field.Changed, () => changed++);
        Frames(2);
    }

    private void Type(string text)
    {
        // The whole string arrives within one frame, and the field reports it as one change.
        Device.Input.Typed.AddRange(text.EnumerateRunes());
        Frames();
    }

    private void Type(Key key, params Key[] with)
    {
        // The other keys go down before the main key and up after it, so that they are held when
        // it is handled.
        foreach (Key other in with)
            Device.Input.Press(other);
        base.Type(key);
        foreach (Key other in with)
            Device.Input.Release(other);
    }

    [Fact]
    public void AClickedFieldTakesWhatIsTyped()
    {
        Type("lost");
        Assert.Equal(("", "name"), (field.Text, label.Text));

        Click(0, 0);
        Assert.Equal("", label.Text);
        Type("hello wörld");
        Type(Key.Left, Key.LeftControl);
        Type(Key.Backspace);
        Type("[-] ");
        Type(Key.Enter);

        // Control and Left jump back over "wörld", Backspace removes the space before it, and "[-]
        // " goes in there. That makes three changes: the typing, the deletion and the insertion.
        Assert.Equal(("hello[-] wörld", "hello[-] wörld", 1, 3), (field.Text, label.Text, submitted, changed));
        Click(300, 300);
        Type("lost");
        Assert.Equal("hello[-] wörld", field.Text);
    }

    [Fact]
    public void WhatIsTypedInOneFrameKeepsItsOrder()
    {
        Click(0, 0);
        Device.Input.Typed.AddRange("yess".EnumerateRunes());
        Device.Input.Press(Key.Backspace);
        Device.Input.Typed.AddRange("!".EnumerateRunes());
        Device.Input.Press(Key.Enter);
        Frames();

        // Backspace has to act between the two pieces of text: "yess" loses its last letter before
        // "!" is added, and Enter submits the result.
        Assert.Equal(("yes!", 1), (field.Text, submitted));

        // A quick hand has left both keys before the frame begins.
        Device.Input.Press(Key.LeftControl);
        Device.Input.Press(Key.A);
        Device.Input.Release(Key.A);
        Device.Input.Release(Key.LeftControl);
        Device.Input.Press(Key.Delete);
        Frames();
        // Control was already up when the frame began. The text is selected and deleted only if A
        // is taken together with the keys held when it was pressed.
        Assert.Equal("", field.Text);
    }

    [Fact]
    public void SelectedTextIsReplacedCopiedAndCut()
    {
        Click(0, 0);
        Type("one two");
        Type(Key.Left, Key.LeftControl, Key.LeftShift);
        Type(Key.C, Key.LeftControl);
        Assert.Equal("two", Device.Clipboard);
        Type("three");
        Assert.Equal("one three", field.Text);
        Type(Key.Z, Key.LeftControl);
        // Undoing brings back "two" in one step, though "three" both replaced a selection and
        // added letters.
        Assert.Equal("one two", field.Text);
        Type(Key.A, Key.LeftControl);
        Type(Key.X, Key.LeftControl);
        Device.Clipboard += "\nlines";
        Type(Key.V, Key.LeftControl);
        // The line break added to the clipboard becomes a space in this field.
        Assert.Equal("one two lines", field.Text);

        (field.Kind, Device.Clipboard) = (InputKind.Password, "");
        Type(Key.A, Key.LeftControl);
        Type(Key.C, Key.LeftControl);
        // The label shows one dot for each of the 13 characters, and copying leaves the emptied
        // clipboard as it was.
        Assert.Equal(("•••••••••••••", ""), (label.Text, Device.Clipboard));
    }

    [Fact]
    public void ALongTextMovesAlongWithTheCaret()
    {
        Click(0, 0);
        Type("the quick brown fox jumps over the lazy dog");
        Assert.EndsWith("lazy dog", label.Text);
        Assert.True(label.TextSize.X <= label.Width);

        Type(Key.Home);
        Assert.StartsWith("the quick", label.Text);
        // Moving to the start shows the front of the text, still cut to the label's width but not
        // to just a few letters.
        Assert.True(label.TextSize.X <= label.Width && label.Text.Length > 10);
    }

    [Fact]
    public void APageOfTextIsPastedWithoutHoldingUpTheGame()
    {
        Click(0, 0);
        Device.Clipboard = string.Join('\n', Enumerable.Repeat("a line of a long report\0", 10_000));
        long before = Environment.TickCount64;
        Type(Key.V, Key.LeftControl);

        // Measuring the whole text for each of its characters took a minute.
        Assert.InRange(Environment.TickCount64 - before, 0, 5000);
        // Each line has 23 characters and a null character, which is dropped. With 9,999 line
        // breaks between them that makes 230,000 + 9,999 = 239,999.
        Assert.Equal(10_000 * 24 - 1, field.Text.Length);
        Assert.EndsWith("long report", label.Text);
    }

    [Fact]
    public void ALetterKeepsItsAccent()
    {
        Click(0, 0);
        Type("cafe\u0301s");
        Type(Key.Left);
        Type(Key.Left);
        Type("|");
        // The letter e and its combining accent are two characters but one stop for the caret, so
        // two steps left pass "s" and the whole accented letter.
        Assert.Equal("caf|e\u0301s", field.Text);
        Type(Key.Delete);
        Assert.Equal("caf|s", field.Text);
    }

    [Fact]
    public void AClickPutsTheCaretBetweenTheNearestCharacters()
    {
        Click(0, 0);
        Type("mmmm");
        float letter = label.TextSize.X / 4;
        // The letters are equally wide, so 1.4 widths lies nearer to the gap after the first
        // letter than to the one after the second.
        Click(-95 + letter * 1.4f, 0);
        Type("|");
        Assert.Equal("m|mmm", field.Text);

        // In a word that runs from right to left, its first letter is the one at the right.
        field.Text = "باب";
        // A click past the right end puts the caret before the word's first letter; the later one,
        // just left of the label, puts it behind the last.
        Click(-95 + label.TextSize.X + 20, 0);
        Type("1");
        Click(-95 - 3 + 1, 0);
        Type("2");
        Assert.Equal("1باب2", field.Text);
    }

    [Fact]
    public void AHeldKeyRepeatsAndLimitsHold()
    {
        Click(0, 0);
        field.MaxLength = 5;
        Type("12345678");
        Assert.Equal("12345", field.Text);

        Device.Input.Press(Key.Backspace);
        Frames(20);
        Device.Input.Release(Key.Backspace);
        // Five characters are gone after one long press, so the key has repeated. Enter, held as
        // long, submits only once.
        Assert.Equal("", field.Text);
        Device.Input.Press(Key.Enter);
        Frames(20);
        Device.Input.Release(Key.Enter);
        Assert.Equal(1, submitted);

        field.Kind = InputKind.Number;
        Type("-1a-2");
        // A minus sign counts only at the front, so the letter and the second minus are dropped.
        Assert.Equal("-12", field.Text);
    }
}
