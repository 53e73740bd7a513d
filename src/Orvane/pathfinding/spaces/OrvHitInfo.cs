using Engine;

namespace Orvane;

/// <summary>One hit, as skills pass it to the unit that was hit.</summary>
public class OrvHitInfo : IAstarPooledObject
{
    public Vector3 HitDir;
    public Vector3 HitPoint;
    public OrvHitType HitType;
    public OrvHitExtraType ExtraType;
    public float Hurt;
    public float SpecialParam;

    public void OnEnterPool()
    {
        (HitDir, HitPoint) = (Vector3.Zero, Vector3.Zero);
        (HitType, ExtraType) = (OrvHitType.SHT_NIL, OrvHitExtraType.SHT_NIL);
        (Hurt, SpecialParam) = (0, 0);
    }
}
