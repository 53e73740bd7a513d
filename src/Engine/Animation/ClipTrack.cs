namespace Engine;

/// <summary>One thing that a clip changes.</summary>
/// <param name="Path">The object, from the one that plays the clip down; empty is that one itself.</param>
/// <param name="Channel">What of it.</param>
/// <param name="Member">The component's class or one that it derives from, and its field: "Widget.alpha".</param>
public readonly record struct ClipTrack(string Path, ClipChannel Channel, string Member = "");
