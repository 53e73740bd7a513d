using System.Globalization;

/// <summary>A grid whose custom order is that of the numbers that its cells are named with.</summary>
public class CustomSortUIGrid : Grid
{
    /// <exception cref="FormatException">A cell's name is no number.</exception>
    protected override void Sort(List<SceneObject> cells)
    {
        if (Sorting != GridSorting.Custom)
            return;
        SceneObject[] sorted = [.. cells.OrderBy(static cell => int.Parse(cell.Name, CultureInfo.InvariantCulture))];
        cells.Clear();
        cells.AddRange(sorted);
    }

    protected override void OnUpdate()
    {
        if (Game.Input.Pressed.Contains(Key.A) && !UiEvents.IsTyping)
            Reposition();
    }
}
