/// <summary>Nearly hides the widget beside it at the higher qualities: it stands in for an effect that only those draw.</summary>
public class UIQualityController : Component
{
    private const float DimmedAlpha = 0.1f;

    protected override void OnCreate()
    {
        if (GameSetting.instance.option.mQualityLevel > 0)
            Get<Widget>()?.Alpha = DimmedAlpha;
    }
}
