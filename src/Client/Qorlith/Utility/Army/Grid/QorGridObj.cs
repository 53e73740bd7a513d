using Orvane.SLGPVP;

namespace Qorlith;

/// <summary>A ball that walks over a <see cref="QorGridMap"/> as the figures of an army battle do.</summary>
public class QorGridObj : OrvGridMover
{
    /// <summary>The side of the square around its target in which it stops, so that a crowd comes to rest.</summary>
    private const int TargetRange = 5;

    public readonly SceneObject gameObj;

    public QorGridObj(QorGridMap gmap, int size) : base(gmap.map, size)
    {
        gameObj = new SceneObject("Sphere") { Parent = gmap.Owner, LocalScale = Vector3.One * size };
        MeshRenderer ball = gameObj.Add<MeshRenderer>();
        (ball.Mesh, ball.SharedMaterial) = (gmap.MarkerMesh, gmap.MarkerMaterial);
    }

    protected override Vector3 Position
    {
        get => gameObj.Position;
        set => gameObj.Position = value;
    }

    public override void Destroy()
    {
        gameObj.Destroy();
        base.Destroy();
    }

    protected override bool HasArrived(int targetX, int targetY) =>
        Math.Abs(GriObj.lb_x - targetX) <= TargetRange / 2 && Math.Abs(GriObj.lb_y - targetY) <= TargetRange / 2;
}
