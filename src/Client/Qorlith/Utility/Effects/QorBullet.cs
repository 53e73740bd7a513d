namespace Qorlith;

/// <summary>What its emitter needs to draw one bullet. After <see cref="QorBulletEmitter.DestroyBullet"/> it belongs to the next shot.</summary>
public class QorBullet(QorBulletEmitter emitter)
{
    public readonly QorBulletEmitter Emitter = emitter;
    public bool isALive = true;

    /// <summary>In the world.</summary>
    public Vector3 Pos, Dir;

    /// <summary>Its length is y.</summary>
    public Vector3 Size, StartSize;

    /// <summary>It is drawn with the ratio of the two, whatever the colour's own alpha is.</summary>
    public float alpha, StartAlpha;

    public Color color;
}
