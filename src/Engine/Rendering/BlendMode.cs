namespace Engine;

/// <summary>How a fragment's colour is blended with the target's.</summary>
public enum BlendMode
{
    None,

    /// <summary>Mixed by the new colour's alpha.</summary>
    Alpha,

    /// <summary>Added, as light is.</summary>
    Add,

    /// <summary>Darkened, as by shadow or tinted glass.</summary>
    Multiply,

    /// <summary>Opaque with holes: alpha gives the pixel coverage at their edges.</summary>
    Cutout,
}
