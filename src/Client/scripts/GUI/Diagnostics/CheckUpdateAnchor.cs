/// <summary>Logs which widgets and panels of a screen follow their anchors all the time.</summary>
public class CheckUpdateAnchor : Component
{
    protected override void OnStart() => Log.Info(string.Concat(Owner.GetAll<UiRect>(includeInactive: true)
        .Where(static rect => rect is { HasAnchors: true, FollowsAnchors: true })
        .Select(static rect => rect.Owner.Path + "\n")));
}
