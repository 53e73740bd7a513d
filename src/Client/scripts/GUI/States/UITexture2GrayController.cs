/// <summary>Greys the texture widget beside it out. It comes back white, whatever colour it had.</summary>
public class UITexture2GrayController : Component
{
    private const string GrayShaderName = "Unlit/Transparent Colored Gray";

    /// <summary>Found by name unless set.</summary>
    public Shader? GrayShader;

    private string sourceShaderName = "Unlit/Transparent Colored";

    public TextureWidget? UITex => field ??= Get<TextureWidget>();

    public bool IsGray
    {
        get => UITex?.Shader?.Name.Contains(GrayShaderName, StringComparison.Ordinal) == true;
        set
        {
            if (UITex is not { } widget || !value && !IsGray)
                return;
            if (!value)
            {
                widget.Shader = Shader.Find(sourceShaderName);
            }
            else if (!IsGray)
            {
                sourceShaderName = widget.Shader?.Name ?? sourceShaderName;
                widget.Shader = GrayShader ??= Shader.Find(GrayShaderName);
            }
            widget.Color = value ? Color.Black : Color.White;
        }
    }
}
