namespace Engine;

/// <summary>How new colours meet those that are there.</summary>
public enum BlendMode
{
    None,

    /// <summary>Mixed by the new colour's alpha.</summary>
    Alpha,

    /// <summary>Added, as light is.</summary>
    Add,

    /// <summary>Darkened, as by shadow or tinted glass.</summary>
    Multiply,

    /// <summary>Solid with holes: alpha says how much of a pixel at their edge is covered.</summary>
    Cutout,
}
