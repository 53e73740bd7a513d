namespace Engine;

/// <summary>
/// Shows a text, sharp at any size of the window. Codes colour parts of it: see <see cref="TextCodes"/>. Its size can be
/// asked for as soon as the text is set, without a window too. This file holds what others set, the other lays it out.
/// </summary>
public sealed partial class Label : Widget
{
    private string text = "";
    private Font? font;
    private float fontSize = 20;
    private Overflow overflow;
    private Alignment alignment;
    private Vector2 spacing;
    private int maxLines;
    private bool hasCodes = true;
    private Color gradientTop = Color.White, gradientBottom = Color.White;
    private TextEffect effect;
    private Color effectColor = new(0, 0, 0, 0.7f);
    private float effectSize = 1;
    private int shownLetters = int.MaxValue;

    [Saved]
    public string Text
    {
        get => text;
        set
        {
            if (text != (value ??= ""))
                Set(ref text, value);
        }
    }

    /// <summary>The system's plain font unless set.</summary>
    [Saved]
    public Font? Font
    {
        get => font;
        set => Set(ref font, value);
    }

    /// <summary>Units to the em; a line is a little higher.</summary>
    [Saved]
    public float FontSize
    {
        get => fontSize;
        set => Set(ref fontSize, value);
    }

    [Saved]
    public Overflow Overflow
    {
        get => overflow;
        set => Set(ref overflow, value);
    }

    [Saved]
    public Alignment Alignment
    {
        get => alignment;
        set => Set(ref alignment, value);
    }

    /// <summary>Added between letters, and between lines.</summary>
    [Saved]
    public Vector2 Spacing
    {
        get => spacing;
        set => Set(ref spacing, value);
    }

    /// <summary>0 has no limit.</summary>
    [Saved]
    public int MaxLines
    {
        get => maxLines;
        set => Set(ref maxLines, value);
    }

    /// <summary>Whether colour codes are followed, or shown as they are.</summary>
    [Saved]
    public bool HasCodes
    {
        get => hasCodes;
        set => Set(ref hasCodes, value);
    }

    /// <summary>Tints the top of each line, and <see cref="GradientBottom"/> its lower end.</summary>
    [Saved]
    public Color GradientTop
    {
        get => gradientTop;
        set => Paint(ref gradientTop, value);
    }

    [Saved]
    public Color GradientBottom
    {
        get => gradientBottom;
        set => Paint(ref gradientBottom, value);
    }

    [Saved]
    public TextEffect Effect
    {
        get => effect;
        set => Paint(ref effect, value);
    }

    [Saved]
    public Color EffectColor
    {
        get => effectColor;
        set => Paint(ref effectColor, value);
    }

    /// <summary>How far the shadow lies away, or how thick the outline is.</summary>
    [Saved]
    public float EffectSize
    {
        get => effectSize;
        set => Paint(ref effectSize, value);
    }

    /// <summary>How many letters can be seen so far, from where a reader begins.</summary>
    public int ShownLetters
    {
        get => shownLetters;
        set => Paint(ref shownLetters, value);
    }

    /// <summary>How many letters there are to read.</summary>
    public int LetterCount
    {
        get
        {
            Arrange();
            return layout.Glyphs.Length;
        }
    }

    public override float Width
    {
        get
        {
            if (overflow == Overflow.Grow)
                Arrange();
            return base.Width;
        }
        set => base.Width = value;
    }

    public override float Height
    {
        get
        {
            if (overflow >= Overflow.Grow)
                Arrange();
            return base.Height;
        }
        set => base.Height = value;
    }

    /// <summary>The size of the text itself, whatever the label's.</summary>
    public Vector2 TextSize
    {
        get
        {
            Arrange();
            return new(layout.Width, layout.Height);
        }
    }

    /// <summary>The width that the text would take on unbroken lines.</summary>
    public float PreferredWidth
    {
        get
        {
            layout.Arrange(text, Style(fontSize, 0, 0));
            isOld = true;
            return layout.Width;
        }
    }
}
