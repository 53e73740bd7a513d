/// <summary>What of the world lies under the pointer. Many ask in the same frame, so answers are kept for it.</summary>
public partial class Controller
{
    private const float AllHitsLength = 100;

    private readonly Dictionary<int, RayHit> mRaycastHits_CurretPosition = [];
    private readonly Dictionary<int, RayHit[]> mRaycastHits_CurretPositions = [];

    private Vector2 Pointer => new(currentPosition.X, currentPosition.Y);

    /// <summary>The nearest thing of these layers; none without a camera.</summary>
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

    /// <summary>All things of these layers within 100 units; none instead of an empty list.</summary>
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

    /// <summary>The place of the nearest thing; zero when there is none.</summary>
    public Vector3 GetHitPositionByCurrentPosition(int layerMask) => GetHitByCurrentPosition(layerMask)?.Point ?? default;
}
