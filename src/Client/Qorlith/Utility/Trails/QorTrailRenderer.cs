/*
 * Rebuilds one mesh in each late update: finished ribbons are dropped, the others take in their
 * object's position and append quads turned towards the main camera, and the mesh is queued once.
 */
namespace Qorlith;

/// <summary>Draws the ribbons behind any number of objects as one mesh. The lowest quality doesn't show it.</summary>
public class QorTrailRenderer : Component
{
    public Material? TrailMat;
    public PCTrailRendererData TrailData = new();

    private readonly List<PCTrailObj> trails = [];
    private readonly Mesh combined = new() { Name = "trails" };

    /// <summary>
    /// Ribbons hold the same TrailData object, so a new Width shows at once on existing ones, while
    /// MaxPoints counts only when a ribbon is made.
    /// </summary>
    public PCTrailObj CreateTrailObj(SceneObject target)
    {
        var trail = new PCTrailObj(target, TrailData);
        trails.Add(trail);
        return trail;
    }

    protected override void OnCreate()
    {
        GameSetting.instance.NoticeSaveOptions += CheckQualityLevel;
        CheckQualityLevel();
    }

    protected override void OnLateUpdate()
    {
        combined.Clear();
        trails.RemoveAll(static trail => trail.IsFinished);
        Vector3 eye = Camera.Main?.Owner.Position ?? Vector3.Zero;
        foreach (PCTrailObj trail in trails)
        {
            trail.Update();
            trail.Trail.AppendTo(combined, eye);
        }
        // A ribbon with a single point adds two vertices but no indices, so the indices tell
        // whether there is anything to draw.
        if (combined.Indices.Count == 0 || TrailMat == null)
            return;
        combined.ComputeBounds();
        RenderPipeline.QueueMesh(combined, Matrix.Identity, TrailMat, Owner.Layer);
    }

    protected override void OnDestroyed()
    {
        GameSetting.instance.NoticeSaveOptions -= CheckQualityLevel;
        trails.Clear();
        combined.Destroy();
    }

    private void CheckQualityLevel() => Owner.Active = BattleScenery.Quality > 0;
}
