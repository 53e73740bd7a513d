namespace Engine;

/// <summary>Arranges its children in cells of one size.</summary>
public class Grid : Component
{
    /// <summary>Fills columns from the top instead of rows from the left.</summary>
    public bool IsVertical;

    public float CellWidth = 100, CellHeight = 100;

    /// <summary>Cells per row, or per column in a vertical grid; 0 puts all in one line.</summary>
    public int MaxPerLine;

    /// <summary>The point of the whole layout that lies at the grid's own position.</summary>
    public Pivot Pivot = Pivot.TopLeft;

    public GridSorting Sorting;

    /// <summary>For <see cref="GridSorting.Custom"/>: whether the first comes before (below 0) or after the second.</summary>
    public Comparison<SceneObject>? Order;

    /// <summary>Leaves cells for inactive objects.</summary>
    public bool IncludesInactive;

    /// <summary>Objects glide to their cells.</summary>
    public bool IsSmooth;

    public List<UiEventHandler> Repositioned = [];

    private readonly List<SceneObject> cells = [];
    private bool isDirty = true;

    /// <summary>The objects in the order of their cells.</summary>
    public IReadOnlyList<SceneObject> Cells => cells;

    /// <summary>Sorts again after this frame's work, however often it is asked for.</summary>
    public void RequestReposition() => isDirty = true;

    public void Reposition()
    {
        isDirty = false;
        cells.Clear();
        for (int i = 0; i < Owner.ChildCount; i++)
        {
            if (Owner.Child(i) is { IsDestroyed: false } child && (IncludesInactive || child.Active))
                cells.Add(child);
        }
        Sort(cells);
        int lines = MaxPerLine > 0 ? (cells.Count + MaxPerLine - 1) / MaxPerLine : Math.Min(1, cells.Count);
        int inLine = MaxPerLine > 0 ? Math.Min(MaxPerLine, cells.Count) : cells.Count;
        (int columns, int rows) = IsVertical ? (lines, inLine) : (inLine, lines);
        float left = -(columns - 1) * CellWidth * ((int)Pivot % 3 / 2f), top = (rows - 1) * CellHeight * (1 - (int)Pivot / 3 / 2f);
        for (int i = 0; i < cells.Count; i++)
        {
            int line = MaxPerLine > 0 ? i / MaxPerLine : 0, index = MaxPerLine > 0 ? i % MaxPerLine : i;
            (int column, int row) = IsVertical ? (line, index) : (index, line);
            Put(cells[i], new(left + column * CellWidth, top - row * CellHeight, cells[i].LocalPosition.Z));
        }
        Owner.GetInParents<ScrollView>()?.RefreshBounds();
        UiEventHandler.Raise(Repositioned, Owner);
    }

    /// <summary>Brings the objects into the order of their cells.</summary>
    protected virtual void Sort(List<SceneObject> cells)
    {
        Comparison<SceneObject>? order = Sorting switch
        {
            GridSorting.ByName => static (a, b) => string.CompareOrdinal(a.Name, b.Name),
            GridSorting.Custom => Order,
            _ => null,
        };
        if (order is null)
            return;
        // A stable sort, which List.Sort isn't.
        SceneObject[] sorted = [.. cells.Order(Comparer<SceneObject>.Create(order))];
        cells.Clear();
        cells.AddRange(sorted);
    }

    protected internal override void OnEnabled() => isDirty = true;

    protected internal override void OnLateUpdate()
    {
        if (isDirty)
            Reposition();
    }

    private void Put(SceneObject cell, Vector3 position)
    {
        if (IsSmooth && Clock.FrameCount > 1 && cell.ActiveInScene)
            PositionSpring.Begin(cell, position, 15);
        else
            cell.LocalPosition = position;
    }
}
