/*
 * Tests by bits whether a path's present kinds can serve the next modifier, and fills in points
 * from the nodes where only nodes are at hand. Convert asks CanConvert first, and logs an error
 * and returns None when nothing fits.
 */
using Engine;

namespace Orvane;

/// <summary>Fits what one modifier leaves to what the next one reads.</summary>
public static class ModifierConverter
{
    public static bool AllBits(ModifierData a, ModifierData b) => (a & b) == b;

    public static bool AnyBits(ModifierData a, ModifierData b) => (a & b) != 0;

    /// <summary>
    /// Adds the kinds that can be derived: StrictNodePath (1) gives 1 + 4 + 8 = 13, but NodePath
    /// (2) only 2 + 8 = 10.
    /// </summary>
    public static ModifierData CanConvertTo(ModifierData a)
    {
        if (a == ModifierData.All)
            return a;
        ModifierData kinds = a;
        if (AnyBits(a, ModifierData.Nodes | ModifierData.StrictVectorPath))
            kinds |= ModifierData.VectorPath;
        if (AnyBits(a, ModifierData.StrictNodePath))
            kinds |= ModifierData.StrictVectorPath;
        return kinds;
    }

    public static bool CanConvert(ModifierData input, ModifierData output) => AnyBits(CanConvertTo(input), output);

    /// <summary>The kind in which the next modifier gets the path; none when it can't be had.</summary>
    public static ModifierData Convert(Path p, ModifierData input, ModifierData output)
    {
        if (!CanConvert(input, output))
        {
            DebugUtils.LogError($"Can't convert {input} to {output}");
            return ModifierData.None;
        }
        // One shared kind is enough; the path stays as it is.
        if (AnyBits(input, output))
            return input;
        if (AnyBits(input, ModifierData.Nodes) && AnyBits(output, ModifierData.Vector))
        {
            // Overwrites the path's own list, so earlier points are lost.
            p.vectorPath.Clear();
            foreach (GraphNode node in p.path)
                p.vectorPath.Add((Vector3)node.position);
            // Only strict nodes yield strict points.
            return AnyBits(input, ModifierData.StrictNodePath) ? ModifierData.Vector : ModifierData.VectorPath;
        }
        DebugUtils.LogError(
            $"This part should not be reached - Error in ModifierConverted\nInput: {input} ({(int)input})\n" +
            $"Output: {output} ({(int)output})");
        return ModifierData.None;
    }
}
