namespace Engine;

/// <summary>Changes the depths of a whole hierarchy, such as a window that comes to the front.</summary>
public static class Depths
{
    /// <summary>Raises the depth of all panels, active or not; without panels, that of all widgets.</summary>
    /// <returns>The type that was raised; null when there is neither.</returns>
    public static Type? Raise(SceneObject sceneObject, int by)
    {
        List<Panel> panels = sceneObject.GetAll<Panel>(includeInactive: true);
        foreach (Panel panel in panels)
            panel.Depth += by;
        if (panels.Count > 0)
            return typeof(Panel);
        List<Widget> widgets = sceneObject.GetAll<Widget>(includeInactive: true);
        foreach (Widget widget in widgets)
            widget.Depth += by;
        return widgets.Count > 0 ? typeof(Widget) : null;
    }

    /// <summary>Gives all panels new depths from 0 on, in the same order; equal ones stay equal.</summary>
    public static void RenumberPanels(SceneObject sceneObject) =>
        Renumber(sceneObject.GetAll<Panel>(includeInactive: true), static panel => panel.Depth, static (panel, depth) => panel.Depth = depth);

    /// <inheritdoc cref="RenumberPanels"/>
    public static void RenumberWidgets(SceneObject sceneObject) =>
        Renumber(sceneObject.GetAll<Widget>(includeInactive: true), static widget => widget.Depth, static (widget, depth) => widget.Depth = depth);

    private static void Renumber<T>(List<T> all, Func<T, int> read, Action<T, int> write)
    {
        int depth = -1;
        foreach (IGrouping<int, T> equals in all.GroupBy(read).OrderBy(static equals => equals.Key).ToArray())
        {
            depth++;
            foreach (T one in equals)
                write(one, depth);
        }
    }
}
