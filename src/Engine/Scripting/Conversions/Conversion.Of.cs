namespace Engine;

/// <inheritdoc/>
internal abstract class Conversion<T> : Conversion
{
    public static readonly Conversion<T> Instance = (Conversion<T>)Conversions.Of(typeof(T));

    /// <summary>The value at an index; throws <see cref="WrongValueException"/> when it is of another type.</summary>
    public abstract T? Read(ScriptStack stack, int index);

    public abstract void Push(ScriptStack stack, T? value);

    public sealed override object? ReadObject(ScriptStack stack, int index) => Read(stack, index);

    public sealed override void PushObject(ScriptStack stack, object value) => Push(stack, (T)value);
}
