namespace Qorlith;

/// <summary>Drives the layers that follow the view: buildings, marches, timed effects, territory and obstacles.</summary>
public class WorldMapUpdata
{
    public readonly WorldMapBuild worldMapBuild = new();
    public readonly WorldMapAircraft worldMapAircraft = new();
    public readonly WorldMapTerritory worldMapTerritory = new();
    public readonly WorldMapObstacle worldMapObstacle = new();
    public WorldMapEffect? worldMapEffect;

    /// <summary>The view in tiles, as it was last reported.</summary>
    public QuadRect CurRect;

    /// <summary>A decimal digit of a number, counted from its units.</summary>
    public static int GetNumberPos(int num, int count)
    {
        for (int i = 0; i < count; i++)
            num /= 10;
        return num % 10;
    }

    public void Init(World w)
    {
        worldMapBuild.Init(w);
        worldMapAircraft.Init(w);
        worldMapTerritory.Init(worldMapBuild.width, worldMapBuild.height, worldMapBuild.size, w);
        worldMapEffect = w.worldMapEffect;
        worldMapObstacle.init(w);
    }

    public void UpdateBuild(QuadRect curRect)
    {
        CurRect = curRect;
        worldMapBuild.buildState = BuildState.Start;
    }

    public void UpdateAircraft(QuadRect curRect)
    {
        CurRect = curRect;
        worldMapAircraft.Aircraft();
    }

    public void UpdateTerritory(QuadRect curRect)
    {
        CurRect = curRect;
        worldMapTerritory.buildState = BuildState.Start;
    }

    public void UpdateObstacle() => worldMapObstacle.RefrushObstacle();

    /// <summary>Each layer takes one step.</summary>
    public void MapUpdate()
    {
        worldMapBuild.UpdateBuild();
        worldMapAircraft.UpdateAircraft();
        if (worldMapEffect != null)
            worldMapEffect.UpdateEffects();
        worldMapTerritory.UpdateTerritory();
    }
}
