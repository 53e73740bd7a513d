namespace Qorlith;

/// <summary>A part of a label on the map that shows nothing itself.</summary>
public class WorldHUDComponent : Component;
