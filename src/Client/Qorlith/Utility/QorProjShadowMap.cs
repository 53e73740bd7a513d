namespace Qorlith;

/// <summary>
/// A scene's shadows: a camera at the light draws the casters into a texture, and a projector throws that onto the ground.
/// The camera either follows the casters that report themselves in each frame, or keeps its distance from the main camera.
/// </summary>
public class QorProjShadowMap : Component
{
    private const float MinCameraSize = 17, FixedFarPlane = 500, DepthMargin = 100;

    /// <summary>The camera stays while the casters' corners move less than this: each move makes the shadows' edges shimmer.</summary>
    private const float Slack = 2;

    /// <summary>The world map, whose decoration is drawn into the texture too.</summary>
    public World? world;

    private static int instances;

    private Camera mMainCam = null!, mProjCam = null!;
    private Projector mProjector = null!;
    private Material mPorjMat = null!;
    private RenderTarget? shadowTexture;
    private bool mIsActived, mIsFixedShadowRect;
    private float mHight;
    private Vector3 mFixedCenterOffset;

    // This frame's reports: their sum in the world, and their extent as the shadow camera sees it.
    private Vector3 mCenter, mMinPosition, mMaxPosition;
    private int mCount;

    /// <summary>The extent for which the camera was placed.</summary>
    private BoundingBox mBounds = new(default, Vector3.One / 2);

    /// <param name="fogmax">The distance from the main camera at which shadows have faded.</param>
    /// <returns>False, with nothing created, without settings or a main camera.</returns>
    public bool Initialize(ProjCfg? param, Color fogColor, float fogmax, bool fixedshadowRect)
    {
        mIsFixedShadowRect = fixedshadowRect;
        if (param is null || Camera.Main is not { } main || Shader.Find("ShadowMap") is not { } shader)
            return false;
        (mMainCam, mHight) = (main, param.Hight);
        int size = GameSetting.instance.option.mQualityLevel < 2 ? 1024 : 2048;
        shadowTexture = new RenderTarget(size, size) { Name = $"shadowTexture{++instances}", HasHalfSize = true };
        AddCamera(param);
        mPorjMat = new Material(shader);
        mPorjMat.Uniforms.Set("_ShadowTex", shadowTexture);
        mPorjMat.Uniforms.Set("_Strength", param.ShadowStrength);
        mPorjMat.Uniforms.Set("_ShadowMapSize", size);
        mPorjMat.Uniforms.Set("_FogColor", fogColor);
        mPorjMat.Uniforms.Set("_FogLineMax", fogmax);
        AddProjector(param);
        mIsActived = true;
        if (fixedshadowRect)
            FixedAdjust(param.ShadowFixedRect);
        else
            Frame(0, mProjCam.Far);
        // Nothing is drawn into the texture yet.
        Cast(false);
        GameSetting.instance.NoticeSaveOptions += CheckQualityLevel;
        CheckQualityLevel();
        return true;
    }

    /// <summary>A caster at this position wants its shadow in this frame.</summary>
    public void Adjust(Vector3 pos)
    {
        if (mIsFixedShadowRect || !mIsActived || !IsActive)
            return;
        Vector3 seen = Owner.ToLocalPoint(pos);
        (mMinPosition, mMaxPosition) = mCount == 0 ? (seen, seen) : (Vector3.Min(mMinPosition, seen), Vector3.Max(mMaxPosition, seen));
        mCenter += pos;
        mCount++;
    }

    protected override void OnLateUpdate()
    {
        if (!mIsActived)
            return;
        if (mIsFixedShadowRect)
            PlaceAbove(mMainCam.Owner.Position + mFixedCenterOffset);
        else if (mCount > 0 && !CoversReports())
            FitToReports();
        Cast(mIsFixedShadowRect || mCount > 0);
        (mCenter, mCount) = (default, 0);
    }

    protected override void OnRendered()
    {
        if (world != null)
            world.DrawSpriteNow();
    }

    protected override void OnDestroyed()
    {
        if (!mIsActived)
            return;
        GameSetting.instance.NoticeSaveOptions -= CheckQualityLevel;
        shadowTexture!.Destroy();
        mPorjMat.Destroy();
    }

    private void AddCamera(ProjCfg param)
    {
        Owner.LocalEuler = param.LightDir;
        mProjCam = Owner.Add<Camera>();
        (mProjCam.Clear, mProjCam.Background, mProjCam.CullingMask) = (ClearMode.Color, Color.Clear, param.ShadowLayer);
        (mProjCam.Orthographic, mProjCam.Depth, mProjCam.Target) = (true, -2, shadowTexture);
        mProjCam.ReplaceShaders(param.SupportYIgnore ? "ShadowReplaceIgnore" : "ShadowReplace");
    }

    private void AddProjector(ProjCfg param)
    {
        mProjector = Owner.Add<Projector>();
        (mProjector.Near, mProjector.Far, mProjector.FieldOfView) = (mMainCam.Near, mMainCam.Far, mMainCam.FieldOfView);
        (mProjector.Orthographic, mProjector.IgnoreLayers, mProjector.Material) = (true, param.GroundLayer, mPorjMat);
    }

    private void CheckQualityLevel() => Owner.Active = GameSetting.instance.option.mQualityLevel > 0;

    private void FixedAdjust(Rect rect)
    {
        mFixedCenterOffset = new(rect.Center.X, 0, rect.Center.Y);
        Frame(new Vector2(rect.Width, rect.Height).Length, FixedFarPlane);
        PlaceAbove(mMainCam.Owner.Position + mFixedCenterOffset);
    }

    private bool CoversReports() =>
        mBounds.Contains(mMaxPosition) && mBounds.Contains(mMinPosition) ||
        Vector3.Distance(mBounds.Max, mMaxPosition) < Slack && Vector3.Distance(mBounds.Min, mMinPosition) < Slack;

    private void FitToReports()
    {
        mBounds = BoundingBox.FromMinMax(mMinPosition, mMaxPosition);
        Vector3 extent = mBounds.Size;
        PlaceAbove(mCenter / mCount);
        Frame(new Vector2(extent.X, extent.Y).Length, extent.Z + DepthMargin);
    }

    private void PlaceAbove(Vector3 center) => Owner.Position = center - Owner.Forward * mHight;

    private void Frame(float size, float far)
    {
        (mProjCam.OrthographicSize, mProjCam.Far) = (MathF.Max(size, MinCameraSize), far);
        mProjector.OrthographicSize = mProjCam.OrthographicSize - 1;
    }

    /// <summary>The camera rests with the projector: in a city nothing ever reports.</summary>
    private void Cast(bool isOn)
    {
        mProjector.Enabled = mProjCam.Enabled = isOn;
        if (isOn)
            mPorjMat.Uniforms.Set("ShadowMatrix", mProjCam.Projection * mProjCam.WorldToCamera);
    }

    [Serialized]
    public class ProjCfg
    {
        /// <summary>The rotation of the light, in degrees.</summary>
        public Vector3 LightDir;

        public float ShadowStrength = 0.0218f;

        /// <summary>What flies casts its shadow as if it stood on the ground.</summary>
        public bool SupportYIgnore = true;

        /// <summary>How far back along the light the camera stands.</summary>
        public float Hight = 40;

        /// <summary>The layers of the casters.</summary>
        public int ShadowLayer;

        /// <summary>The layers that get no shadow: all but the ground.</summary>
        public int GroundLayer;

        /// <summary>What a fixed camera covers, along x and z from the main camera.</summary>
        public Rect ShadowFixedRect;
    }
}
