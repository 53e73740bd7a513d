namespace Engine;

/// <summary>One finger on the screen. Its id stays the same until it is lifted.</summary>
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);
