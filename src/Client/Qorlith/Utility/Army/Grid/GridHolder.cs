using Orvane.SLGPVP;

namespace Qorlith;

/// <summary>An army battle's grid in a scene of its own, for developers.</summary>
public abstract class GridHolder : Component
{
    /// <summary>In cells, from where the object stands.</summary>
    public int width, height;

    public float unit_size;

    /// <summary>A grid's document, which replaces the three above.</summary>
    public TextAsset? MapData;

    /// <summary>Null until it has been built.</summary>
    public OrvGridMap map { get; private set; } = null!;

    protected void BuildMap()
    {
        map = new OrvGridMap();
        if (MapData != null)
            map.Init(MapData.Text);
        else
            map.Init(width, height, unit_size, new(Owner.Position.X, Owner.Position.Z));
    }
}
