/// <summary>Marks the position of a path group in a level's scene.</summary>
public class PathGroupEditor : Component;
