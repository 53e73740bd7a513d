namespace Engine;

/// <summary>Which triangle faces are culled.</summary>
public enum CullMode
{
    Back,
    Front,
    None,
}
