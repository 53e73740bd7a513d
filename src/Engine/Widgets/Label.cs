namespace Engine;

/// <summary>
/// Shows text, sharp at any window size. Markup colours spans of it: see <see cref="TextMarkup"/>. It can be measured as soon as
/// the text is set, without a window too. This file holds the properties, the other the layout.
/// </summary>
public sealed partial class Label : Widget
{
    private const float MaxFontSize = 1000, MaxEffectSize = 100;

    private string text = "";
    private Font? font;
    private float fontSize = 20;
    private Overflow overflow;
    private Alignment alignment;
    private Vector2 spacing;
    private int maxLines;
    private bool hasMarkup = true;
    private Color gradientTop = Color.White, gradientBottom = Color.White;
    private TextEffect effect;
    private Color effectColor = new(0, 0, 0, 0.7f);
    private float effectSize = 1;
    private int visibleCharacters = int.MaxValue;

    [Serialized]
    public string Text
    {
        get => text;
        set
        {
            if (text != (value ??= ""))
                Set(ref text, value);
        }
    }

    /// <summary>Defaults to the system's regular font.</summary>
    [Serialized]
    public Font? Font
    {
        get => font;
        set => Set(ref font, value);
    }

    /// <summary>Units per em; a line is a little taller.</summary>
    [Serialized]
    public float FontSize
    {
        get => fontSize;
        set => Set(ref fontSize, value is > 0 and <= MaxFontSize
            ? value
            : throw new ArgumentException($"a font size must be above 0 and at most {MaxFontSize}."));
    }

    [Serialized]
    public Overflow Overflow
    {
        get => overflow;
        set => Set(ref overflow, value);
    }

    [Serialized]
    public Alignment Alignment
    {
        get => alignment;
        set => Set(ref alignment, value);
    }

    /// <summary>Added between characters, and between lines.</summary>
    [Serialized]
    public Vector2 Spacing
    {
        get => spacing;
        set => Set(ref spacing, value);
    }

    /// <summary>0 has no limit.</summary>
    [Serialized]
    public int MaxLines
    {
        get => maxLines;
        set => Set(ref maxLines, value);
    }

    /// <summary>Whether colour markup is parsed, or shown literally.</summary>
    [Serialized]
    public bool HasMarkup
    {
        get => hasMarkup;
        set => Set(ref hasMarkup, value);
    }

    /// <summary>Tints the top of each line, and <see cref="GradientBottom"/> its lower end.</summary>
    [Serialized]
    public Color GradientTop
    {
        get => gradientTop;
        set => Paint(ref gradientTop, value);
    }

    [Serialized]
    public Color GradientBottom
    {
        get => gradientBottom;
        set => Paint(ref gradientBottom, value);
    }

    [Serialized]
    public TextEffect Effect
    {
        get => effect;
        set => Paint(ref effect, value);
    }

    [Serialized]
    public Color EffectColor
    {
        get => effectColor;
        set => Paint(ref effectColor, value);
    }

    /// <summary>The shadow's offset, or the outline's thickness.</summary>
    [Serialized]
    public float EffectSize
    {
        get => effectSize;
        set => Paint(ref effectSize, value is >= 0 and <= MaxEffectSize
            ? value
            : throw new ArgumentException($"an effect size must be from 0 to {MaxEffectSize}."));
    }

    /// <summary>How many characters are revealed, in reading order.</summary>
    public int VisibleCharacters
    {
        get => visibleCharacters;
        set => Paint(ref visibleCharacters, value);
    }

    /// <summary>How many characters there are to reveal.</summary>
    public int CharacterCount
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
            isDirty = true;
            return layout.Width;
        }
    }
}
