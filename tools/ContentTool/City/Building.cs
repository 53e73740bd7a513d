using ContentTool.Models;
using Engine;

namespace ContentTool.City;

/// <summary>
/// One kind of building in the home city. It is modelled around the origin, with its front towards the viewer (-z). The
/// class's name is that of its object: the city's script finds it by that.
/// </summary>
public abstract class Building
{
    public string Name => GetType().Name.ToLowerInvariant();

    /// <summary>The ground that it takes: width and depth.</summary>
    public abstract Vector2 Plot { get; }

    /// <summary>Whether players can tap it; all others are scenery.</summary>
    public virtual bool IsTapped => true;

    /// <summary>Whether it stands on paved ground, not on the lawn.</summary>
    public virtual bool HasYard => true;

    public abstract void Build(Sculptor s);

    /// <summary>What turns or sways on it.</summary>
    public virtual IEnumerable<MovingPart> MovingParts => [];

    /// <summary>Templates of smoke or water, and where they begin.</summary>
    public virtual IEnumerable<(string Template, Vector3 At)> Effects => [];
}
