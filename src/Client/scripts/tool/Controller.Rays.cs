/// <summary>Picks the world under the pointer. Many callers ask in the same frame, so results are cached for it.</summary>
public partial class Controller
{
    private const float AllHitsLength = 100;

    private readonly Dictionary<int, RayHit> mRaycastHits_CurretPosition = [];
    private readonly Dictionary<int, RayHit[]> mRaycastHits_CurretPositions = [];

    private Vector2 Pointer => new(currentPosition.X, currentPosition.Y);

    /// <summary>The nearest hit on these layers; null without a camera.</summary>
    public RayHit? GetHitByCurrentPosition(Camera? camera, int layerMask)
    {
        if (camera == null)
            return null;
        if (mRaycastHits_CurretPosition.TryGetValue(layerMask, out RayHit known))
            return known;
        RayHit? hit = Game.Physics.Raycast(camera.ScreenRay(Pointer), camera.Far - camera.Near, layerMask);
        if (hit is { } found)
            mRaycastHits_CurretPosition.Add(layerMask, found);
        return hit;
    }

    public RayHit? GetHitByCurrentPosition(int layerMask) => GetHitByCurrentPosition(Camera.Main, layerMask);

    /// <summary>All hits on these layers within 100 units; null instead of an empty list.</summary>
    public RayHit[]? GetHitsByCurrentPosition(Camera? camera, int layerMask)
    {
        if (camera == null)
            return null;
        if (mRaycastHits_CurretPositions.TryGetValue(layerMask, out RayHit[]? known))
            return known;
        RayHit[] hits = Game.Physics.RaycastAll(camera.ScreenRay(Pointer), AllHitsLength, layerMask);
        if (hits.Length == 0)
            return null;
        mRaycastHits_CurretPositions.Add(layerMask, hits);
        return hits;
    }

    public RayHit[]? GetHitsByCurrentPosition(int layerMask) => GetHitsByCurrentPosition(Camera.Main, layerMask);

    /// <summary>The position of the nearest hit; zero when nothing is hit.</summary>
    public Vector3 GetHitPositionByCurrentPosition(int layerMask) => GetHitByCurrentPosition(layerMask)?.Point ?? default;
}
