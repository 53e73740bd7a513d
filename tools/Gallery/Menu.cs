/*
 * Builds a toggle button at the top left and a hidden list with a button for each name. The toggle
 * hangs from the root and not from the list, so it stays when the list is hidden. A click on a row
 * closes the list and then reports its index.
 */
namespace Gallery;

/// <summary>A button in the corner that opens the list of demos.</summary>
internal static class Menu
{
    private const int Layer = 6;
    private const float ButtonHeight = 32, Width = 170, Gap = 2;

    /// <param name="names">Of the demos, in order.</param>
    /// <param name="chosen">Receives the index of the one that was clicked.</param>
    public static void Add(IReadOnlyList<string> names, Action<int> chosen)
    {
        UiRoot root = UiRoot.Create("menu", Layer, 50);
        root.Owner.Persistent = true;
        Panel panel = root.Add<Panel>();
        panel.Depth = 100;
        float left = 4 - root.Width / 2 + Width / 2, top = root.Height / 2 - 18;
        var list = new SceneObject("list") { Layer = Layer };
        list.SetParent(root.Owner, keepWorldTransform: false);
        // One row is left for the toggle: a height of 720 gives 21 - 1 = 20, so index 20 starts
        // the second column. At least one row must remain, as i is divided by this.
        int rows = (int)(root.Height / (ButtonHeight + Gap)) - 1;
        for (int i = 0; i < names.Count; i++)
        {
            // The handler needs a copy: by the time of a click, i itself would be names.Count.
            int index = i;
            UiEventHandler.Add(AddButton(list, names[i], left + i / rows * (Width + Gap), top - (i % rows + 1) * (ButtonHeight + Gap), "row").Clicked, () =>
            {
                list.Active = false;
                chosen(index);
            });
        }
        list.Active = false;
        UiEventHandler.Add(AddButton(root.Owner, "Demos", left, top, "row-on").Clicked, () => list.Active = !list.Active);
    }

    private static Button AddButton(SceneObject parent, string text, float x, float y, string sprite)
    {
        Sprite face = WidgetDemo.AddSprite(parent, sprite, x, y, Width, ButtonHeight, 1);
        face.Owner.Add<BoxCollider>();
        // Comes after the collider was added, as it fits that one to the sprite.
        face.RefitCollider();
        WidgetDemo.AddLabel(face.Owner, text, 0, 1, 16, depth: 2);
        return face.Add<Button>();
    }
}
