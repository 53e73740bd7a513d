/*
 * Runs once, when the component starts: it gathers the components of its object, inactive ones
 * included, and builds one text with a section for each kind in the table, even for a kind without
 * finds. The text goes out as a single log entry.
 */
using System.Text;

/// <summary>Logs what is animated on a screen, and which panel has to rewrite its meshes for it.</summary>
public class CheckPanelCPU : Component
{
    private static readonly Type[] animatedKinds =
    [
        typeof(ClipPlayer), typeof(StateAnimator), typeof(AlphaTween), typeof(ColorTween), typeof(FieldOfViewTween), typeof(HeightTween),
        typeof(OrthographicSizeTween), typeof(PositionTween), typeof(RotationTween), typeof(ScaleTween), typeof(TransformTween),
        typeof(VolumeTween), typeof(WidthTween), typeof(ParticleWidget),
    ];

    protected override void OnStart()
    {
        List<Component> components = Owner.GetAll<Component>(includeInactive: true);
        var text = new StringBuilder();
        foreach (Type kind in animatedKinds)
        {
            text.Append("################Component:").Append(kind.Name).Append('\n');
            if (Owner.Get(kind) is not null)
                text.Append(Owner.Path).Append('\n').Append(Describe(Owner));
            // IsInstanceOfType accepts subclasses too, and an object with two matching components
            // is listed twice.
            foreach (Component component in components.Where(kind.IsInstanceOfType))
                text.Append(Describe(component.Owner));
        }
        Log.Info(text.ToString());
    }

    /// <summary>
    /// An object for which no panel is found gets its path alone.
    /// </summary>
    private static string Describe(SceneObject animated) =>
        Panel.Of(animated) is { } panel ? $"{animated.Path}  Panel:{panel.Owner.Path}\n" : animated.Path + "\n";
}
