namespace Orvane;

/// <summary>A manager of a battle. The root creates, starts, ticks and clears its managers in a fixed order.</summary>
public interface IOrvRootRegister
{
    /// <summary>Called once, right after the manager was made; those made before it are there, later ones not yet.</summary>
    void Initialize(OrvRoot root);

    /// <summary>Called once, when all managers are there and the battle begins.</summary>
    void Start();

    /// <summary>Called once, at the battle's end.</summary>
    void Clear();

    /// <summary>Whether the three calls of every tick below are wanted.</summary>
    bool EnableRootUpdate();

    void RUpdate(float _dt);

    /// <summary>Called when every manager has had its update.</summary>
    void RLateUpdate(float _dt);

    /// <summary>Called when this tick's messages have been handed over.</summary>
    void ClearMsg();

    /// <summary>Never called by the root: a paused battle simply gets no ticks.</summary>
    void Pause(float _dt);
}
