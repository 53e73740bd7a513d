/*
 * Shows three scrolling lists side by side, each made by AddList and then filled by its own
 * method. The first joins a table, a height tween and buttons so that rows unfold, the second lays
 * movable rows over delete buttons, and the third adds ranks each time a pull asks for more. The
 * rows are built in code, and callbacks connect them to the client's components.
 */
namespace Gallery.Demos;

/// <summary>The client's list components: rows that unfold, rows that slide aside, and a list that loads more when it is pulled.</summary>
public sealed class RowsAndPulls : WidgetDemo
{
    private const float RowWidth = 320, RowHeight = 56;

    protected override void Build()
    {
        Sprite window = AddSprite(Root, "window", 0, 0, 1160, 640);
        Controls.Title(window, "Rows and pulls");
        AddUnfoldingRows(AddList(window, "Click a plus", -370));
        AddSlidingRows(AddList(window, "Slide a row to the left", 0));
        AddGrowingList(AddList(window, "Pull up beyond the end", 370));
    }

    private static ScrollView AddList(Component window, string caption, float x)
    {
        AddLabel(window, caption, x, 225, 18);
        // The area is 350 wide and starts 175 left of x, so x is the middle of both the caption
        // and the list.
        return Lists.AddView(window, new(x - 175, -285, 350, 485), ScrollDirection.Vertical).View;
    }

    private static void AddUnfoldingRows(ScrollView view)
    {
        Table table = Lists.AddLayout<Table>(view, "table", -RowWidth / 2, 230);
        table.Padding = new(0, 3);
        string[] goods = ["gold", "oil", "food", "steel", "gems"];
        for (int i = 1; i <= goods.Length; i++)
        {
            Panel row = Lists.AddLayout<Panel>(table, "row", 0, 0);
            row.Depth = 2;
            Sprite back = AddSprite(row, "row", 0, 0, RowWidth, RowHeight);
            (back.Owner.Name, back.Pivot) = ("bg_list", Pivot.Top);
            AddLabel(back, $"Report {i}", -140, -28, 20, Pivot.Left);
            Sprite open = AddSprite(back, "plus", 126, -28, 40, 40, 2);
            open.Owner.Name = "btn_open";
            Solid(open).Add<Button>();
            // Starts hidden, without height, at the lower edge of the row's head.
            Sprite content = AddSprite(back, "panel", 0, -RowHeight, RowWidth - 20, 0, 1);
            (content.Pivot, content.Owner.Active) = (Pivot.Top, false);
            // Report i holds i lines, 40 apart. Report 3 has them at -20, -60 and -100, with the
            // amounts 750, 1500 and 2250.
            for (int line = 0; line < i; line++)
                AddLabel(AddSprite(content, goods[line], -110, -20 - line * 40, 40, 40, 2), $"+{(line + 1) * 250 * i}", 34, 0, 19, Pivot.Left);
            // Comes last, when the content already holds its lines.
            Unfold(row, back, open, content, table);
        }
    }

    private static void Unfold(Panel row, Sprite back, Sprite open, Sprite content, Table table)
    {
        HeightTween tween = back.Add<HeightTween>();
        (tween.From, tween.Enabled) = (RowHeight, false);
        ParadeTableItemController item = row.Add<ParadeTableItemController>();
        (item.AutoHightRoot, item.AutoHightRootOffset) = (content.Owner, 10);
        // The root and its offset are set before the height is calculated from them.
        item.CalAutoHight();
        // A click hides the content at once, in either direction, so it is not seen while the
        // height changes.
        UiEventHandler.Add(open.Get<Button>()!.Clicked, () => content.Owner.Active = false);
        // Only a tween that ended fully forward shows the content again; after folding, the
        // progress is below 1 and it stays hidden.
        UiEventHandler.Add(tween.Finished, () => content.Owner.Active = tween.Progress >= 1);
        // Keeps asking the table for a new layout, so that the rows below follow while this one
        // changes its height.
        row.RunEvery(0, table.RequestReposition);
    }

    private static void AddSlidingRows(ScrollView view)
    {
        for (int i = 0; i < 12; i++)
        {
            float y = 200 - i * (RowHeight + 6);
            // The button lies at depths 1 and 2, under the row at 3 and 4, and shows only where
            // the row has slid aside.
            AddLabel(AddSprite(view, "button-red", 112, y, 92, RowHeight - 8, 1), "Delete", 0, 0, 17, depth: 2);
            Sprite row = AddSprite(view, "row", 0, y, RowWidth, RowHeight, 3);
            AddLabel(AddSprite(row, "mail", -125, 0, 44, 44, 4), $"Letter {i + 1}", 36, 0, 20, Pivot.Left);
            // The row is inactive while the component is added, so its view is already set when it
            // becomes active.
            row.Owner.Active = false;
            Solid(row).Add<ScrollItemEx>().scrollView = view;
            row.Owner.Active = true;
        }
    }

    private static void AddGrowingList(ScrollView view)
    {
        CustomSortUIGrid grid = Lists.AddLayout<CustomSortUIGrid>(view, "Grid", 0, 200);
        (grid.IsVertical, grid.CellHeight, grid.Sorting) = (true, RowHeight + 6, GridSorting.Custom);
        SpringPanelController pull = view.Add<SpringPanelController>();
        // The spinning picture belongs to the view and not to the grid, so it takes no cell and
        // does not count among the ranks.
        pull.juhua = AddSprite(view, "waiting", 0, 0, 40, 40).Owner;
        (pull.juhua.Active, pull.svMoveOffset) = (false, 60);
        RotationTween spin = pull.juhua.Add<RotationTween>();
        (spin.To, spin.Repeat, spin.Easing, spin.Duration) = (new(0, 0, -360), TweenRepeat.Loop, Easing.Linear, 1);
        // A pull starts the routine, which waits 0.8 seconds in place of a real load.
        pull.OnUpdateContent = () => grid.StartRoutine(LoadMore());
        AddRanks(9);

        IEnumerator<Wait?> LoadMore()
        {
            yield return Wait.Seconds(0.8f);
            AddRanks(5);
            // Called after the new rows are in place, followed by the bounds, which have to take
            // in the longer list.
            pull.OnFreshContent();
            pull.RestrictBounds();
        }

        void AddRanks(int count)
        {
            for (int i = 0; i < count; i++)
            {
                Sprite row = AddSprite(grid, "row", 0, 0, RowWidth, RowHeight, 1);
                // The new row is already a child, so the count is its rank: the first nine are 1
                // to 9, and the next load goes on with 10.
                row.Owner.Name = $"{grid.Owner.ChildCount}";
                AddLabel(AddSprite(row, "star", -125, 0, 36, 36, 2), $"Rank {row.Name}", 36, 0, 20, Pivot.Left);
            }
            // Once for the whole batch, after the names are set.
            grid.Reposition();
        }
    }
}
