using Orvane;
using Qorlith;

namespace Gallery.Demos;

/// <summary>
/// The events of the first level as an editor shows them: a pin each. Drag one with the right button; its node is logged.
/// </summary>
public sealed class LevelEvents : Demo
{
    private EEventMgrShell events = null!;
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
    }

    protected override void OnUpdate()
    {
        Ray ray = Camera.Main!.ScreenRay(Game.Input.Pointer);
        if (Game.Input.Pressed.Contains(Key.RightButton))
            dragged = Game.Physics.Raycast(ray)?.Object.GetInParents<EBaseShell>();
        if (dragged is null)
            return;
        dragged.Owner.Position = ray.At(-ray.Origin.Y / ray.Direction.Y);
        if (Game.Input.Held.Contains(Key.RightButton))
            return;
        dragged.RefreshData();
        var node = (OrvEData)events.toNodes()[events.events.IndexOf(dragged)]!;
        Log.Info($"Event {node.id} \"{node.Name}\" now stands at {node.Place}.");
        dragged = null;
    }

    private void AddPin(OrvEData node)
    {
        EBaseShell shell = EEventFactory.CreateEvent((int)node.TypeID)!.Get<EBaseShell>()!;
        ((IDataGet)shell.Data!).SetData(node);
        shell.Mgr = events;
        shell.FillData();
        events.events.Add(shell);
        float hue = node.TypeID * 0.7f;
        Color color = new(0.6f + 0.4f * MathF.Sin(hue), 0.5f + 0.4f * MathF.Sin(hue + 2), 0.6f + 0.4f * MathF.Sin(hue + 4));
        SceneObject pin = Show("pin", Primitives.Sphere(), shell.Owner.Position + Vector3.Up, Paint("Lit", color)).Owner;
        (pin.LocalScale, pin.Parent) = (Vector3.One * 2, shell.Owner);
        pin.Add<BoxCollider>();
    }
}
