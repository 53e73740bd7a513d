namespace Qorlith;

/// <summary>How march lines look.</summary>
[Serialized]
public struct TLineSetting
{
    /// <summary>Points per line, at least 2. A long line needs many to follow the world's bend.</summary>
    public int point_num;

    /// <summary>From the centre line to each edge.</summary>
    public float line_width;

    /// <summary>Kept with the path; nothing is drawn from it.</summary>
    public float min_dis;

    /// <summary>The length after which the texture repeats.</summary>
    public float tile_length;

    /// <summary>The height of lines and vehicles.</summary>
    public float offset_height;

    /// <summary>Not used by the lines.</summary>
    public float faraway_target_height;

    public Material? mat;
}
