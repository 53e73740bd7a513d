/*
 * Fills one window with four samples of layout, each built by its own method. AddLayout makes the
 * object that carries a layout component, and AddView builds on it to make a clipped area that
 * scrolls when dragged. The endless list and the cards sit in such views, and other demos call
 * both helpers too.
 */
namespace Gallery.Demos;

/// <summary>Layouts: grid, table, virtualized list, and a row that snaps to one of its cards.</summary>
public sealed class Lists : WidgetDemo
{
    protected override void Build()
    {
        Sprite window = AddSprite(Root, "window", 0, 0, 1160, 640);
        Controls.Title(window, "Lists");
        AddGrid(window);
        AddTable(window);
        AddEndlessList(window);
        AddCards(window);
    }

    /// <summary>
    /// The position counts from the parent, since the world transform is not kept. The object also
    /// gets the widgets' layer.
    /// </summary>
    internal static T AddLayout<T>(Component below, string name, float x, float y) where T : Component, new()
    {
        var sceneObject = new SceneObject(name) { Layer = Layer };
        sceneObject.SetParent(below.Owner, keepWorldTransform: false);
        sceneObject.LocalPosition = new(x, y, 0);
        return sceneObject.Add<T>();
    }

    private static void AddGrid(Component below)
    {
        AddLabel(below, "grid", -400, 215, 18);
        Grid grid = AddLayout<Grid>(below, "grid", -520, 165);
        (grid.MaxPerLine, grid.CellWidth, grid.CellHeight) = (4, 80, 80);
        // Eleven cells at four a line give lines of 4, 4 and 3. Their own positions stay 0 because
        // the grid places them.
        for (int i = 0; i < 11; i++)
        {
            Sprite cell = AddSprite(grid, "input", 0, 0, 72, 72, 1);
            AddSprite(cell, i % 3 == 0 ? "guild" : i % 3 == 1 ? "star" : "gold", 0, 4, 46, 46, 2);
            Label count = AddLabel(cell, $"{i * 7 + 3}", 32, -30, 16, Pivot.BottomRight);
            (count.Effect, count.EffectColor) = (TextEffect.Outline, Color.Black);
        }
    }

    private static void AddTable(Component below)
    {
        AddLabel(below, "table", 0, 215, 18);
        Table table = AddLayout<Table>(below, "table", -165, 200);
        table.Padding = new(0, 4);
        string[] texts = ["Short news.", "A longer report takes as many lines as it needs, and the rows below make room for it.", "[80d0ff]Allies[-] have joined the battle at the bridge."];
        foreach (string text in texts)
        {
            Label label = AddLabel(table, text, 0, 0, 17, Pivot.TopLeft);
            (label.Overflow, label.Width) = (Overflow.GrowHeight, 310);
            // Width and overflow are set before this line, because the background takes its height
            // from the label: 8 more above and 8 below the text.
            Sprite back = AddSprite(label, "input", -10, 8, 330, label.Height + 16, 1);
            back.Pivot = Pivot.TopLeft;
        }
    }

    /// <summary>
    /// The area is given in the coordinates of the parent. The background takes the drags and hands
    /// them to the view, so its collider must be fitted to its size.
    /// </summary>
    internal static (Panel Panel, ScrollView View) AddView(Component below, Rect area, ScrollDirection direction)
    {
        Sprite back = AddSprite(below, "input", area.Center.X, area.Center.Y, area.Width, area.Height, 1);
        back.Owner.Add<BoxCollider>();
        back.RefitCollider();
        Panel panel = AddLayout<Panel>(back, "view", 0, 0);
        (panel.Depth, panel.Clipping, panel.Softness) = (1, ClipMode.Soft, direction == ScrollDirection.Horizontal ? new(40, 0) : new(0, 12));
        // Centred on the background and 4 smaller on each side: an area of 280 by 265 clips at
        // -136, -128.5 with a size of 272 by 257.
        panel.ClipArea = new(-area.Width / 2 + 4, -area.Height / 2 + 4, area.Width - 8, area.Height - 8);
        ScrollView view = panel.Add<ScrollView>();
        view.Direction = direction;
        back.Add<DragScroll>().View = view;
        return (panel, view);
    }

    private static void AddEndlessList(Component below)
    {
        AddLabel(below, "10,000 rows from 9 objects", 400, 215, 18);
        (Panel panel, ScrollView view) = AddView(below, new(260, -70, 280, 265), ScrollDirection.Vertical);
        WrapContent list = AddLayout<WrapContent>(panel, "rows", 0, 102);
        (list.ItemSize, list.Count) = (44, 10000);
        // Called with an object and the row that it shows now, so it must set everything that
        // differs between rows. 10007 is prime and above the count, so no number appears twice:
        // row 1 gives 7919, row 2 gives 5831.
        list.Fill = static (sceneObject, row) => sceneObject.GetInChildren<Label>()!.Text = $"{row + 1}.  Player {row * 7919 % 10007}";
        // Nine objects of 44 cover 396, more than the view's height of 265, which leaves spare
        // ones to reuse. Their texts start empty and come from Fill.
        for (int i = 0; i < 9; i++)
            AddLabel(AddSprite(list, "button-off", 0, 0, 256, 40, 1), "", -112, 0, 18, Pivot.Left);
        // The jump into the list waits for two frames instead of running while the list is still
        // being built.
        view.StartRoutine(Show());

        IEnumerator<Wait?> Show()
        {
            yield return null;
            yield return null;
            view.GoTo(0, 0.4567f);
        }
    }

    private static void AddCards(Component below)
    {
        (Panel panel, _) = AddView(below, new(-530, -290, 1070, 180), ScrollDirection.Horizontal);
        Grid cards = AddLayout<Grid>(panel, "cards", -430, 0);
        (cards.CellWidth, cards.Pivot) = (170, Pivot.Left);
        for (int i = 0; i < 12; i++)
        {
            Sprite card = AddSprite(cards, "button", 0, 0, 150, 150, 1);
            // The collider lets a card receive the click that CenterOnClick answers.
            card.Owner.Add<BoxCollider>();
            card.RefitCollider();
            card.Add<CenterOnClick>();
            AddSprite(card, i % 2 == 0 ? "guild" : "star", 0, 18, 80, 80, 2);
            AddLabel(card, $"Hero {i + 1}", 0, -52, 19);
        }
        // Runs when a card becomes the centred one: it grows to full size and its siblings shrink
        // to 0.85 within 0.2 seconds. An existing tween is used again, so repeated centring does
        // not pile up components.
        cards.Add<CenterOnChild>().Centered = static card =>
        {
            foreach (SceneObject other in card.Parent!.Children)
                (other.Get<ScaleTween>() ?? other.Add<ScaleTween>()).Begin(0.2f, other == card ? Vector3.One : Vector3.One * 0.85f);
        };
    }
}
