namespace Orvane;

/// <summary>An object of an event file whose numbers become a position in the battle.</summary>
internal interface IHasCoordinates
{
    /// <exception cref="FormatException">Fixed point can't hold them.</exception>
    void CheckRange();
}
