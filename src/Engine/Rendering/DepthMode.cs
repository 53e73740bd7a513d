namespace Engine;

public enum DepthMode
{
    /// <summary>Hides and is hidden.</summary>
    Write,

    /// <summary>Is hidden by what stands before it, but hides nothing.</summary>
    Test,

    /// <summary>Covers whatever was drawn before it.</summary>
    None,
}
