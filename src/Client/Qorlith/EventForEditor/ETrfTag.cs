namespace Qorlith;

/// <summary>Marks an object that an editor lets its user place.</summary>
public class ETrfTag : Component
{
    /// <summary>The radius that the editor draws around it; negative for none.</summary>
    public float TagRange = -1;
}
