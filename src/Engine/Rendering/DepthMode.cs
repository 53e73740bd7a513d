namespace Engine;

public enum DepthMode
{
    /// <summary>Tests and writes depth.</summary>
    Write,

    /// <summary>Tests depth, but doesn't write it.</summary>
    Test,

    /// <summary>No depth test: covers whatever was drawn before it.</summary>
    None,
}
