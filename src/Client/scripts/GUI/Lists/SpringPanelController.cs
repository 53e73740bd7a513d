/// <summary>
/// Pull to load more, for the scroll view beside it and its child "Grid". Released beyond <see cref="svMoveOffset"/>, the list rests
/// on its spinner and calls <see cref="OnUpdateContent"/>; the script adds rows, then calls <see cref="OnFreshContent"/> and
/// <see cref="RestrictBounds"/>.
/// </summary>
public class SpringPanelController : Component
{
    private const float SpringStrength = 8;

    /// <summary>The spinner.</summary>
    public SceneObject? juhua;

    /// <summary>Scripts keep the template of the list's rows here.</summary>
    public SceneObject? item;

    /// <summary>How far the spinner stands below the last row.</summary>
    public Vector3 juhuaOffset = new(0, 50, 0);

    /// <summary>The last pull that went beyond the threshold.</summary>
    public float svCurrentPosy;

    /// <summary>The threshold of a pull.</summary>
    public float svMoveOffset = 150;

    public UpdateContent? OnUpdateContent;

    private ScrollView sv = null!;
    private SceneObject? grid;

    public delegate void UpdateContent();

    /// <summary>How far the content is from where it may rest.</summary>
    private float Overshoot => sv.Panel.OffsetInto(sv.Bounds).Y;

    public void OnFreshContent()
    {
        svCurrentPosy = 0;
        Get<PanelSpring>()?.Stop();
        juhua?.Active = false;
    }

    /// <summary>Springs back into bounds, and gives the list back to the player.</summary>
    public void RestrictBounds()
    {
        sv.RefreshBounds();
        SpringBy(default, Settle);
    }

    protected override void OnCreate()
    {
        sv = Get<ScrollView>() ?? throw new InvalidOperationException($"{Owner.Path} needs a ScrollView beside its SpringPanelController.");
        grid = Owner.FindChild("Grid");
        sv.DragMoved = OnDragMoved;
        sv.DragFinished = OnDragFinished;
    }

    private void OnDragMoved()
    {
        float pull = Overshoot;
        if (MathF.Abs(pull) <= svMoveOffset)
            return;
        svCurrentPosy = pull;
        juhua?.Active = true;
        if (grid is { ChildCount: > 0 })
            juhua?.LocalPosition = grid.Child(grid.ChildCount - 1).LocalPosition + grid.LocalPosition - juhuaOffset;
    }

    private void OnDragFinished()
    {
        bool loadsMore = MathF.Abs(svCurrentPosy) > svMoveOffset;
        if (loadsMore)
            sv.Enabled = false;
        Vector3 move = loadsMore ? juhuaOffset : default;
        if (SpringBy(move, Unlock) && move != default)
            OnUpdateContent?.Invoke();
    }

    /// <returns>False when the content is within bounds: no spring then ends the pull, so it ends at once.</returns>
    private bool SpringBy(Vector3 move, Action finished)
    {
        float overshoot = Overshoot;
        if (overshoot * overshoot <= 0.1f)
        {
            Settle();
            return false;
        }
        Vector3 target = Owner.LocalPosition + move;
        target = new(Maths.Round(target.X), Maths.Round(target.Y + overshoot), target.Z);
        UiEventHandler.Add(PanelSpring.Begin(Owner, target, SpringStrength).Finished, finished);
        return true;
    }

    private void Unlock()
    {
        svCurrentPosy = 0;
        sv.Enabled = true;
    }

    private void Settle()
    {
        Unlock();
        juhua?.Active = false;
    }
}
