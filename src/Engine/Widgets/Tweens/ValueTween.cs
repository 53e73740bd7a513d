namespace Engine;

/// <summary>A tween of one value: its class says which.</summary>
public abstract class ValueTween<T> : Tween where T : struct
{
    public T From;
    public T To;

    /// <summary>What it moves, as it is now.</summary>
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
