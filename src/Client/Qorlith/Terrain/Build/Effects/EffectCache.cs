namespace Qorlith;

/// <summary>One instance of a timed effect, with its clock.</summary>
public sealed class EffectCache(int id, SceneObject instance)
{
    /// <summary>A longer time also holds a delay.</summary>
    private const float MaxPlainTime = 100;

    public readonly int Id = id;
    public readonly SceneObject Go = instance;

    /// <summary>Whether it shows, or waits to.</summary>
    public bool IsUse;

    public bool isShow;
    public int wPosX, wPosY;

    /// <summary>When it ends, in seconds.</summary>
    public float time = 5;

    /// <summary>Negative while it waits.</summary>
    public float timer;

    /// <param name="duration">
    /// In seconds. Above 100 it counts milliseconds, and its last two digits are also a delay in tenths of a second.
    /// </param>
    public void Show(Vector3 position, int x, int y, float duration)
    {
        bool isDelayed = duration > MaxPlainTime;
        IsUse = true;
        (wPosX, wPosY) = (x, y);
        time = isDelayed ? duration / 100 * 0.1f : duration;
        timer = isDelayed ? -(duration % 100) * 0.1f : 0;
        Go.LocalPosition = position;
        Go.Active = isShow = !isDelayed;
    }

    public void UpdateEffect()
    {
        timer += Clock.Delta;
        if (timer > 0 && !isShow)
            Go.Active = isShow = true;
        if (timer >= time)
            Hide();
    }

    public void Hide()
    {
        Go.Active = isShow = IsUse = false;
        (wPosX, wPosY) = (0, 0);
        time = timer = 0;
    }
}
