namespace Qorlith;

/// <summary>Marks an obstacle for those who author the terrain. It does nothing in the game.</summary>
public class TerrainObstacle : Component;
