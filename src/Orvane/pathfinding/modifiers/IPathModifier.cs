namespace Orvane;

/// <summary>Reworks finished paths before their owner gets them.</summary>
public interface IPathModifier
{
    /// <summary>Higher ones run first.</summary>
    int Priority { get; set; }

    ModifierData input { get; }
    ModifierData output { get; }

    void Apply(Path p, ModifierData source);

    /// <summary>Called before the search.</summary>
    void PreProcess(Path p);
}
