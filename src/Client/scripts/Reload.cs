/// <summary>Gives its object a new <see cref="Main"/>: for one that has lost it.</summary>
public class Reload : Component
{
    protected override void OnStart() => StartRoutine(Renew());

    private IEnumerator<Wait?> Renew()
    {
        Main.RemoveFrom(Owner);
        yield return null;
        Add<Main>();
        yield return Wait.Seconds(1);
        SceneObject.Find("Waiting")?.Destroy();
        Destroy(1);
    }
}
