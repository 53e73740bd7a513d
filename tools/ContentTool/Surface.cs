namespace ContentTool;

/// <summary>Patterns that the shader "Painted" draws on models, in this order.</summary>
public enum Surface
{
    Smooth,
    Tiles,
    Bricks,
    Boards,
    Leaves,
}
