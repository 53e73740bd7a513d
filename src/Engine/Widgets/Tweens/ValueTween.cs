namespace Engine;

/// <summary>A tween of one value, which the subclass chooses.</summary>
public abstract class ValueTween<T> : Tween where T : struct
{
    public T From;
    public T To;

    /// <summary>The animated property's current value.</summary>
    public abstract T Value { get; set; }

    /// <summary>Goes from the present value to another.</summary>
    public void Begin(float seconds, T to)
    {
        (Duration, From, To) = (seconds, Value, to);
        Restart();
    }

    protected sealed override void Apply(float t) => Value = Lerp(From, To, t);

    protected abstract T Lerp(T from, T to, float t);
}
