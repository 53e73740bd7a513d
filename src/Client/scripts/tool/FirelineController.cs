/// <summary>Marks the ground on which the player can't deploy, with the projector beside it. That one's edge is the fire line.</summary>
public class FirelineController : Component
{
    private const float FlashAlpha = 0.3f;

    private Projector? mProjector;

    /// <summary>Where the projector stands while its edge is at the start.</summary>
    private Vector3 mOriginPos;

    private Vector3 mStart;
    private Vector3 mDirection;
    private Material? mMaterial;
    private Color mOriginColor;
    private float mFlashTime1, mFlashTime2;

    /// <summary>Up to 1 it fades out, up to 2 in again.</summary>
    private float mFlashProgress;

    private bool mStartFlash;

    /// <summary>Puts the projector's edge at the start, from where it moves towards the end.</summary>
    /// <param name="_init">Not used: <see cref="MoveTo"/> says where the line is.</param>
    public void Init(Vector3 _start, Vector3 _init, Vector3 _end)
    {
        if (mProjector == null)
            return;
        mStart = _start;
        mDirection = (_end - _start).Normalized;
        float toStart = new Vector2(mOriginPos.X - _start.X, mOriginPos.Z - _start.Z).Length;
        mOriginPos -= mDirection * (toStart + mProjector.OrthographicSize * mProjector.AspectRatio);
        Owner.Position = mOriginPos;
        if (mProjector.Material == null)
            return;
        mProjector.Material = mMaterial = mProjector.Material.Copy();
        mOriginColor = mMaterial.Color;
    }

    /// <param name="_immediate">Not used: it always moves at once.</param>
    public void MoveTo(Vector3 _point, bool _immediate) => Owner.Position = mOriginPos + mDirection * Vector3.Distance(_point, mStart);

    /// <summary>Lets the mark fade out and in until <see cref="StopFlash"/>. Either takes between the two times.</summary>
    public void Flash(float _flashTime1, float _flashTime2) =>
        (mFlashTime1, mFlashTime2, mFlashProgress, mStartFlash) = (_flashTime1, _flashTime2, 0, true);

    public void StopFlash()
    {
        (mFlashTime1, mFlashTime2, mFlashProgress, mStartFlash) = (0, 0, 0, false);
        mMaterial?.Color = mOriginColor;
    }

    protected override void OnCreate()
    {
        mProjector = Get<Projector>();
        mOriginPos = Owner.Position;
    }

    protected override void OnUpdate()
    {
        if (!mStartFlash || mMaterial is null)
            return;
        float halfPeriod = Maths.Lerp(mFlashTime1, mFlashTime2, Math.Clamp(GameTime.deltaTime, 0, 1));
        if (halfPeriod > 0)
            mFlashProgress = (mFlashProgress + GameTime.deltaTime / halfPeriod) % 2;
        mMaterial.Color = mOriginColor with { A = FlashAlpha * MathF.Abs(1 - mFlashProgress) };
    }

    protected override void OnDestroyed() => mMaterial?.Destroy();
}
