namespace Qorlith;

/// <summary>An effect that gets ready before it is shown, whenever it comes from its pool.</summary>
public interface IPooledEffect
{
    void Init();
}
