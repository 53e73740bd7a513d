/// <summary>What a tile of the world is asked about.</summary>
public enum WorldObjectType
{
    ALL,
    TERRAIN,
    BIOME,
}
