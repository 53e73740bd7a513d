namespace Engine;

public abstract class FloatTween : ValueTween<float>
{
    protected sealed override float Between(float from, float to, float part) => from + (to - from) * part;
}
