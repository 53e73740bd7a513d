namespace Engine;

/// <summary>One property that a clip animates.</summary>
/// <param name="Path">The object, relative to the one that plays the clip; empty is that one itself.</param>
/// <param name="Channel">Which of its properties.</param>
/// <param name="Member">The component's class or a base class, and its field: "Widget.alpha".</param>
public readonly record struct ClipTrack(string Path, ClipChannel Channel, string Member = "");
