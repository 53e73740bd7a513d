using System.Globalization;

namespace Engine;

/// <summary>The editing state of an input field: its string, caret and selection, and what keys do to them.</summary>
public sealed class TextEditor
{
    private const int KeptSteps = 100;

    private readonly List<(string Text, int Caret)> before = [];
    private string text = "";
    private int anchor;

    /// <summary>0 has no limit.</summary>
    public int MaxLength { get; set; }

    /// <summary>Setting it moves the caret to the end.</summary>
    public string Text
    {
        get => text;
        set
        {
            text = Shortened(value, 0);
            before.Clear();
            Caret = anchor = text.Length;
        }
    }

    /// <summary>The index at which the next character is inserted.</summary>
    public int Caret { get; private set; }

    public int SelectionStart => Math.Min(Caret, anchor);
    public int SelectionEnd => Math.Max(Caret, anchor);
    public string Selected => text[SelectionStart..SelectionEnd];

    /// <summary>Replaces the selection with a string.</summary>
    public void Insert(string added) =>
        Replace(SelectionStart, SelectionEnd, Shortened(added, text.Length - (SelectionEnd - SelectionStart)));

    /// <summary>Deletes what is selected, or else a character or word beside the caret.</summary>
    public void Delete(bool isForwards, bool wholeWord)
    {
        (int start, int end) = (SelectionStart, SelectionEnd);
        if (start == end)
        {
            int next = Next(Caret, isForwards, wholeWord);
            (start, end) = (Math.Min(next, Caret), Math.Max(next, Caret));
        }
        Replace(start, end, "");
    }

    /// <param name="index">An index inside a grapheme cluster means the cluster's end.</param>
    /// <param name="selects">Whether the selection is extended or cleared.</param>
    public void MoveTo(int index, bool selects)
    {
        Caret = index <= 0 ? 0 : NextCharacter(Math.Min(index, text.Length) - 1, isForwards: true);
        if (!selects)
            anchor = Caret;
    }

    /// <summary>Moves by a character or a word; out of a selection, to its edge.</summary>
    public void Step(bool isForwards, bool wholeWord, bool selects)
    {
        if (!selects && !wholeWord && Caret != anchor)
            MoveTo(isForwards ? SelectionEnd : SelectionStart, selects: false);
        else
            MoveTo(Next(Caret, isForwards, wholeWord), selects);
    }

    public void SelectAll() => (anchor, Caret) = (0, text.Length);

    public void SelectWord(int index)
    {
        anchor = index = Math.Clamp(index, 0, text.Length);
        while (anchor > 0 && IsOfWord(text[anchor - 1]))
            anchor--;
        Caret = index;
        while (Caret < text.Length && IsOfWord(text[Caret]))
            Caret++;
    }

    public void Undo()
    {
        if (before.Count == 0)
            return;
        (text, Caret) = before[^1];
        anchor = Caret;
        before.RemoveAt(before.Count - 1);
    }

    private void Replace(int start, int end, string with)
    {
        if (start == end && with.Length == 0)
            return;
        if (before.Count == KeptSteps)
            before.RemoveAt(0);
        before.Add((text, Caret));
        text = string.Concat(text.AsSpan(0, start), with, text.AsSpan(end));
        Caret = anchor = start + with.Length;
    }

    private string Shortened(string added, int others)
    {
        if (MaxLength == 0 || others + added.Length <= MaxLength)
            return added;
        int room = Math.Max(0, MaxLength - others);
        // Never split a surrogate pair.
        return added[..(room > 0 && char.IsHighSurrogate(added[room - 1]) ? room - 1 : room)];
    }

    private int Next(int from, bool isForwards, bool wholeWord)
    {
        if (!wholeWord)
            return NextCharacter(from, isForwards);
        int step = isForwards ? 1 : -1, at = from;
        char Beside() => text[isForwards ? at : at - 1];
        bool HasMore() => isForwards ? at < text.Length : at > 0;
        while (HasMore() && !IsOfWord(Beside()))
            at += step;
        while (HasMore() && IsOfWord(Beside()))
            at += step;
        return at;
    }

    /// <summary>The next grapheme cluster boundary: a letter keeps its accents.</summary>
    private int NextCharacter(int from, bool isForwards)
    {
        int[] starts = StringInfo.ParseCombiningCharacters(text);
        int at = Array.BinarySearch(starts, from);
        if (isForwards)
            at = at < 0 ? ~at : at + 1;
        else
            at = (at < 0 ? ~at : at) - 1;
        return at < 0 ? 0 : at < starts.Length ? starts[at] : text.Length;
    }

    private static bool IsOfWord(char c) => char.IsLetterOrDigit(c) || char.IsSurrogate(c) || c == '_';
}
