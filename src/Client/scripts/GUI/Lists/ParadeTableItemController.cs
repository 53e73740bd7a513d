/// <summary>
/// A table row that a button unfolds to the height of its content. Its child "bg_list" has a <see cref="HeightTween"/>, and
/// "bg_list/btn_open" the button.
/// </summary>
public class ParadeTableItemController : Component
{
    /// <summary>In a widget's name: its height is that of the content alone, without its own closed height.</summary>
    private const string AutoHeightMark = "#AutoHeight";

    /// <summary>Its children are the content.</summary>
    public SceneObject? AutoHightRoot;

    /// <summary>Extra height for each child of the content.</summary>
    public int RootUnitHight;

    /// <summary>Widgets whose heights follow the content, each with its entry of <see cref="AutoAdjustWidgetOffsets"/>.</summary>
    public Widget?[] AutoAdjustHightWidgets = [];

    public int[] AutoAdjustWidgetOffsets = [];

    /// <summary>Extra height of the open row.</summary>
    public int AutoHightRootOffset;

    /// <summary>The content's height is the sum of its children's heights, not the span that they cover.</summary>
    public bool isActive;

    /// <summary>Scripts keep a callback here and call it themselves.</summary>
    public FinishCallback? finishCallback;

    private readonly List<Table> tables = [];
    private readonly Dictionary<Widget, (float Closed, float Open)> heights = [];
    private HeightTween? tween;
    private Button? openButton;
    private float closedHeight;
    private bool isOpen, isMoving;

    public delegate void FinishCallback();

    public bool IsTableActive() => isMoving;

    /// <summary>Plays the row's motion the other way.</summary>
    public void Reset() => tween?.Toggle();

    public void SetItemOpenHeight(int height) => tween?.To = height;

    /// <summary>Measures the content, and sets the open heights of the row and of the listed widgets.</summary>
    public void CalAutoHight()
    {
        if (AutoHightRoot == null || tween == null)
            return;
        float content = isActive ? AutoHightRoot.Children.Sum(static child => child.Get<Widget>()?.Height ?? 0) : SpanOf(AutoHightRoot);
        for (int i = 0; i < AutoAdjustHightWidgets.Length; i++)
        {
            if (AutoAdjustHightWidgets[i] is { } widget && widget != null)
                Fit(widget, content + AutoAdjustWidgetOffsets.ElementAtOrDefault(i));
        }
        tween.To = content + closedHeight + AutoHightRootOffset + AutoHightRoot.ChildCount * RootUnitHight;
    }

    public void OnClickOpen()
    {
        if (isMoving || tween == null)
            return;
        SetMoving(true);
        isOpen = !isOpen;
        if (!isOpen)
        {
            tween.Toggle();
            return;
        }
        foreach ((Widget widget, (_, float open)) in heights)
            widget.Height = open;
        tween.Restart();
    }

    public void TableOpenFinish() => SetMoving(false);

    protected override void OnCreate()
    {
        tween = Owner.FindChild("bg_list")?.Get<HeightTween>();
        openButton = Owner.FindChild("bg_list/btn_open")?.Get<Button>();
        if (tween is not null)
        {
            closedHeight = tween.Value;
            UiEventHandler.Add(tween.Finished, TableOpenFinish);
        }
        if (openButton is not null)
            UiEventHandler.Add(openButton.Clicked, OnClickOpen);
        if (AutoAdjustWidgetOffsets.Length < AutoAdjustHightWidgets.Length)
            Array.Resize(ref AutoAdjustWidgetOffsets, AutoAdjustHightWidgets.Length);
        foreach (Widget widget in AutoAdjustHightWidgets.OfType<Widget>())
            heights[widget] = (widget.Height, widget.Height);
    }

    protected override void OnUpdate()
    {
        if (!isMoving)
            return;
        tables.Clear();
        Owner.GetAll(tables);
        foreach (Table table in tables)
            table.RequestReposition();
    }

    protected override void OnDestroyed()
    {
        if (tween is not null)
            UiEventHandler.Remove(tween.Finished, TableOpenFinish);
        if (openButton is not null)
            UiEventHandler.Remove(openButton.Clicked, OnClickOpen);
    }

    /// <summary>The vertical span that the children cover, which always includes 0.</summary>
    private static int SpanOf(SceneObject root)
    {
        float low = 0, high = 0;
        foreach (SceneObject child in root.Children)
        {
            float half = (child.Get<Widget>()?.Height ?? 0) / 2;
            low = MathF.Min(low, child.LocalPosition.Y - half);
            high = MathF.Max(high, child.LocalPosition.Y + half);
        }
        return Maths.Round(high - low);
    }

    private void Fit(Widget widget, float content)
    {
        (float closed, float open) = heights.GetValueOrDefault(widget, (widget.Height, widget.Height));
        if (widget.Name.Contains(AutoHeightMark, StringComparison.Ordinal))
            open = content;
        else if (!isActive)
            open = content + closed;
        heights[widget] = (closed, open);
        widget.Height = open;
        widget.RefitCollider();
    }

    private void SetMoving(bool moves)
    {
        isMoving = moves;
        openButton?.Get<BoxCollider>()?.Enabled = !moves;
    }
}
