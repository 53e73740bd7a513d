namespace Qorlith;

/// <summary>What the terrain and its march lines ask of the map's facade.</summary>
public interface IWorldData
{
    /// <summary>Moves the camera above a position and keeps its height.</summary>
    void SetCamera(Vector3 pos);

    /// <summary>The march that the camera follows, or 0.</summary>
    int FollowId();

    /// <summary>Where the ring of chunks is first laid out.</summary>
    Vector2 GetInitPos();
}
