/*
 * Extends World.SMC with batches named in a text asset. ReadCfgFile loads the asset and does
 * nothing if the world, the name or the asset is missing. AddBatches parses and checks all lines
 * before it clones any template, then replaces the array as a whole.
 */
using System.Globalization;

namespace Qorlith;

/// <summary>Adds batches to the world from a text of lines "index,template", so that new models need no new map template.</summary>
public static class SMCHelper
{
    public static void ReadCfgFile(World? world, string? fileName)
    {
        if (world == null || string.IsNullOrEmpty(fileName))
            return;
        if (ResourceLibrary.instance.GetWorldTerrainAsset<TextAsset>(fileName) is { } file)
            AddBatches(world, file);
    }

    internal static void AddBatches(World world, TextAsset file)
    {
        List<SMCConfig> lines = Parse(file.Text);
        if (world.SMC is null || lines.Count == 0)
            return;
        // Checked before anything is instantiated, so a rejected file leaves the world as it was.
        if (lines.GroupBy(static line => line.index).FirstOrDefault(static same => same.Count() > 1) is { } repeated)
        {
            Log.Error(FormattableString.Invariant($"{file.Name} names batch {repeated.Key} twice: none of its batches is added."));
            return;
        }
        // Long enough for the highest index: 5 existing entries and a line for index 7 give 8
        // entries, with 5 and 6 null unless named too.
        SkinMeshCombine?[] batches = new SkinMeshCombine[Math.Max(world.SMC.Length, lines.Max(static line => line.index) + 1)];
        world.SMC.CopyTo(batches, 0);
        SceneObject? canvas = world.Owner.FindChild("Canvas");
        foreach (SMCConfig line in lines)
            batches[line.index] = Instantiate(line.smc_asset_name, canvas);
        world.SMC = batches;
    }

    private static List<SMCConfig> Parse(string text)
    {
        List<SMCConfig> lines = [];
        foreach (string line in text.Split('\n'))
        {
            // Lines without exactly two fields or with a negative or unreadable index are skipped.
            // "3,tower\r" yields index 3 and "tower".
            if (line.Split(',') is [string number, string name] &&
                int.TryParse(number, CultureInfo.InvariantCulture, out int index) && index >= 0)
            {
                lines.Add(new(index, name.Replace("\r", "", StringComparison.Ordinal)));
            }
        }
        return lines;
    }

    /// <summary>
    /// Null when the prefab is missing or carries no SkinMeshCombine; the entry is then null.
    /// </summary>
    private static SkinMeshCombine? Instantiate(string name, SceneObject? canvas)
    {
        if (ResourceLibrary.instance.GetWorldTerrainPrefab(name)?.Get<SkinMeshCombine>() is not { } template)
            return null;
        SceneObject batch = template.Owner.Instantiate(canvas);
        batch.LocalPosition = Vector3.Zero;
        batch.LocalRotation = Quaternion.Identity;
        batch.LocalScale = Vector3.One;
        return batch.Get<SkinMeshCombine>();
    }
}
