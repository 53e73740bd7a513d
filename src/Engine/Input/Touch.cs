namespace Engine;

/// <summary>One finger on the screen. Its number stays the same until it leaves.</summary>
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);
