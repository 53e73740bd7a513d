/// <summary>Hands the value of the slider beside it to a script. The template wires <see cref="OnSliderChange"/> to the slider.</summary>
public class UISliderOnChangeEvent : Component
{
    public FloatDelegate? OnChange;

    public delegate void FloatDelegate(SceneObject go, float value);

    public void OnSliderChange()
    {
        if (Get<ProgressBar>() is { } slider)
            OnChange?.Invoke(Owner, slider.Value);
    }
}
