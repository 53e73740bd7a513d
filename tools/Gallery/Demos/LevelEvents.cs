/*
 * Builds the field of the first level, puts a draggable pin on it for each event record, and draws
 * a cover beside them. OnCreate makes the event manager first, because AddPin registers every
 * shell in it. OnUpdate then moves the shell under the pointer and, on release, looks up its node
 * through the manager's list.
 */
using Orvane;
using Qorlith;

namespace Gallery.Demos;

/// <summary>
/// The events of the first level as an editor shows them: a pin each. Drag one with the right button; the log tells its node.
/// Beside them lies a cover, with the ground that it takes and its slots.
/// </summary>
public sealed class LevelEvents : Demo
{
    private EEventMgrShell events = null!;
    /// <summary>
    /// Null while nothing is dragged. It is set by a press that hits a shell and cleared on
    /// release.
    /// </summary>
    private EBaseShell? dragged;

    protected override void OnCreate()
    {
        AddSun();
        LookAt(new(30, 0, 19), 70, down: 55);
        Show("field", Primitives.Plane(), new(30, 0, 20), Paint("Lit", new(0.45f, 0.6f, 0.35f))).Owner.LocalScale = new(60, 1, 40);
        events = Add<EEventMgrShell>();
        string json = Game.Content.Load<TextAsset>("level/ch01/dat/lv01_events")!.Text;
        foreach (OrvEData node in OrvEventDataset.Deserialize(json)!.mSet.OfType<OrvEData>())
            AddPin(node);
        AddCover(new(30, 0, 6));
    }

    protected override void OnUpdate()
    {
        Ray ray = Camera.Main!.ScreenRay(Game.Input.Pointer);
        // A press that hits nothing, or something without a shell above it, leaves null here, so
        // the frame ends below.
        if (Game.Input.Pressed.Contains(Key.RightButton))
            dragged = Game.Physics.Raycast(ray)?.Object.GetInParents<EBaseShell>();
        if (dragged is null)
            return;
        // The point where the ray crosses the height 0: from a height of 50 with a downward slope
        // of -0.8, that is 62.5 along the ray.
        dragged.Owner.Position = ray.At(-ray.Origin.Y / ray.Direction.Y);
        if (Game.Input.Held.Contains(Key.RightButton))
            return;
        // Reached only once the button is up, so the data is refreshed once a drag and before the
        // node is read for the log.
        dragged.RefreshData();
        // The shell's index in the list serves as the index of its node, so both must keep the
        // same order.
        var node = (OrvEData)events.toNodes()[events.events.IndexOf(dragged)]!;
        Log.Info($"Event {node.id} \"{node.Name}\" now stands at {node.Place}.");
        dragged = null;
    }

    /// <summary>What is drawn comes from the records that the markers give the simulation.</summary>
    private static void AddCover(Vector3 position)
    {
        QorLevelQuadSpace space = new SceneObject("cover") { Position = position }.Add<QorLevelQuadSpace>();
        space.RootSpace.RootRect = new(position.X, position.Z, 10, 4);
        foreach (float offset in (float[])[-3, 0, 3])
        {
            // Spaces of width 2.5 at steps of 3 leave half a unit between neighbours.
            space.SubSpaces.Add(new() { RootRect = new(position.X + offset, position.Z, 2.5f, 3) });
            OrvSlotNode slot = new SceneObject("slot") { Parent = space.Owner, LocalPosition = new(offset, 0, -3) }.Add<QorSlotTag>().ToSlotNode();
            SceneObject mark = Show("mark", Primitives.Cube(), slot.Pos, Paint("Lit", new(0.3f, 0.5f, 1))).Owner;
            (mark.Forward, mark.LocalScale) = (slot.Forward, new(0.6f, 1, 1.4f));
        }
        List<OrvQuadRect> rects = [];
        space.GetAllRect(rects);
        // The first rectangle is drawn as the ground, flat and darker, the others as blocks 1.5
        // high. This relies on GetAllRect giving the root first. A rectangle's Y becomes the
        // world's Z.
        foreach ((int index, OrvQuadRect rect) in rects.Index())
        {
            Material paint = Paint("Lit", index == 0 ? new(0.5f, 0.42f, 0.3f) : new(0.9f, 0.8f, 0.55f));
            Show("space", Primitives.Cube(), new((float)rect.X, 0, (float)rect.Y), paint).Owner.LocalScale =
                new((float)rect.Width, index == 0 ? 0.2f : 1.5f, (float)rect.Height);
        }
    }

    private void AddPin(OrvEData node)
    {
        EBaseShell shell = EEventFactory.CreateEvent((int)node.TypeID)!.Get<EBaseShell>()!;
        ((IDataGet)shell.Data!).SetData(node);
        // Data and manager are set before FillData, and the pin comes after it because it takes
        // its place from the shell.
        shell.Mgr = events;
        shell.FillData();
        events.events.Add(shell);
        float hue = node.TypeID * 0.7f;
        // Events of one type share a color. The sines keep red and blue within 0.2 to 1 and green
        // within 0.1 to 0.9.
        Color color = new(0.6f + 0.4f * MathF.Sin(hue), 0.5f + 0.4f * MathF.Sin(hue + 2), 0.6f + 0.4f * MathF.Sin(hue + 4));
        SceneObject pin = Show("pin", Primitives.Sphere(), shell.Owner.Position + Vector3.Up, Paint("Lit", color)).Owner;
        (pin.LocalScale, pin.Parent) = (Vector3.One * 2, shell.Owner);
        // The ray can only hit a collider. As the pin is a child of the shell's object, the search
        // through its parents finds the shell, and the pin moves along with it.
        pin.Add<BoxCollider>();
    }
}
