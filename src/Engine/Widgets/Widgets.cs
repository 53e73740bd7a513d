namespace Engine;

/// <summary>All widgets of the loaded scenes: lays them out and draws their panels, once a frame.</summary>
public sealed class Widgets
{
    // Transparent world objects use 3000.
    private const int FirstQueue = 3001;

    private readonly PointerInput pointers = new();
    private readonly List<Panel> panels = [];
    private readonly List<UiRect> anchored = [];
    private int screenHeight;

    internal GlyphPages Glyphs { get; } = new();

    internal List<UiRoot> Roots { get; } = [];

    internal List<UiCamera> Cameras { get; } = [];

    /// <summary>Widgets that have yet to find their panel.</summary>
    internal List<Widget> WithoutPanel { get; } = [];

    /// <summary>All active panels by depth.</summary>
    public IReadOnlyList<Panel> Panels
    {
        get
        {
            SortPanels();
            return panels;
        }
    }

    /// <summary>How many meshes all panels drew in the last frame.</summary>
    public int DrawCount { get; private set; }

    internal void Add(Panel panel) => panels.Add(panel);

    internal void Remove(Panel panel) => panels.Remove(panel);

    internal void AddAnchored(UiRect rect)
    {
        if (!rect.IsRegistered)
            anchored.Add(rect);
        rect.IsRegistered = true;
    }

    /// <summary>Dispatches input to the widgets.</summary>
    internal void TakeInput() => pointers.Update(Game.Input);

    /// <summary>Lays everything out and queues the panels' meshes for the frame.</summary>
    internal void Draw()
    {
        FollowWindow();
        FollowAnchors();
        RefreshPanels();
        // Some may only just have found that they belong to another panel.
        if (WithoutPanel.Count > 0)
            RefreshPanels();
        SortPanels();
        int queue = FirstQueue;
        DrawCount = 0;
        foreach (Panel panel in panels)
        {
            // The screen that replaces it is there already.
            if (panel.IsDestroyed)
                continue;
            queue = panel.Draw(queue);
            DrawCount += panel.DrawCount;
        }
    }

    private void RefreshPanels()
    {
        FindPanels();
        foreach (Panel panel in panels)
        {
            // The widgets of a destroyed one would move to an ancestor's panel, and be drawn there for a last frame.
            if (!panel.IsDestroyed)
                panel.RefreshWidgets();
        }
    }

    private void FollowWindow()
    {
        bool isResized = false;
        foreach (UiRoot root in Roots)
            isResized |= root.Follow();
        Glyphs.Trim(sizesHaveChanged: screenHeight != Screen.Height);
        screenHeight = Screen.Height;
        if (!isResized)
            return;
        foreach (UiRect rect in anchored)
            rect.Reanchor();
    }

    private void FollowAnchors()
    {
        int kept = 0;
        for (int i = 0; i < anchored.Count; i++)
        {
            UiRect rect = anchored[i];
            rect.IsRegistered = rect.IsActive && rect.HasAnchors;
            if (!rect.IsRegistered)
                continue;
            rect.FollowAnchors();
            anchored[kept++] = rect;
        }
        anchored.RemoveRange(kept, anchored.Count - kept);
    }

    private void FindPanels()
    {
        // Adding a panel can add more widgets to this list.
        for (int i = 0; i < WithoutPanel.Count; i++)
        {
            if (WithoutPanel[i] is { IsActive: true, IsDestroyed: false, Panel: null } widget)
                Panel.Of(widget.Owner, make: true)!.Add(widget);
        }
        WithoutPanel.Clear();
    }

    private void SortPanels()
    {
        for (int i = 1; i < panels.Count; i++)
        {
            if (panels[i].CompareTo(panels[i - 1]) > 0)
                continue;
            panels.Sort(static (a, b) => a.CompareTo(b));
            return;
        }
    }
}
