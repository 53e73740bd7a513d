/// <summary>Lets a template's event enable a component.</summary>
public class UINotifyEnable : Component
{
    public Component? behaviour;

    public void Notify()
    {
        if (behaviour != null)
            behaviour.Enabled = true;
    }
}
