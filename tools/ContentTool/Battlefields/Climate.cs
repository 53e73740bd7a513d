/*
 * Gathers the land colours, tree paints and light colours a plan is made with, so one argument to
 * Battlefield.For sets the look. Growth picks its foliage and share of firs from it, and
 * FieldGround blends its grass colours.
 */
using Engine;

namespace ContentTool.Battlefields;

/// <summary>The colours of a battlefield's land and light.</summary>
/// <param name="Firs">The share of firs among its trees.</param>
public sealed record Climate(Color Grass, Color Patches, Color Dirt, Paint[] Foliage, float Firs, string Sun, string Sky, string Air)
{
    public static readonly Climate Summer = new(
        Paint.Grass * 0.94f, Paint.DryGrass, new(0.78f, 0.66f, 0.46f), [Paint.Leaf, Paint.Leaf * 0.88f, Paint.YellowLeaf], 0.5f,
        Sun: "#ffeccb", Sky: "#76809c", Air: "#bfe0ee");

    public static readonly Climate Autumn = new(
        new(0.54f, 0.6f, 0.3f), new(0.69f, 0.65f, 0.36f), new(0.68f, 0.6f, 0.46f),
        [Leaves(0.9f, 0.66f, 0.2f), Leaves(0.86f, 0.5f, 0.2f), Paint.YellowLeaf], 0.4f,
        Sun: "#ffe6c0", Sky: "#747e9c", Air: "#e8d8c0");

    /// <summary>
    /// Fixes the surface to Surface.Leaves, so a new autumn shade needs just its three colour
    /// parts.
    /// </summary>
    private static Paint Leaves(float red, float green, float blue) => new(new(red, green, blue), Surface.Leaves);
}
