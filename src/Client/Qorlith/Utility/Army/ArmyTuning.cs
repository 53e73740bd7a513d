/*
 * Copies global settings from the table manager into the static fields of OrvSLGPvP. Load takes
 * them one by one: Number reads a single float and List a comma-separated row, and both get their
 * text from TextOf and convert it with Parse. A setting that is absent or unreadable ends the load
 * with an exception that names its id.
 */
using System.Globalization;
using System.Numerics;
using Orvane.SLGPVP;
using static Orvane.OrvGlobalDataId;

namespace Qorlith;

/// <summary>The global settings that tune battles of armies.</summary>
internal static class ArmyTuning
{
    private const int ListLength = 6;

    /// <summary>Hands the resolver its tuning; needed before the first battle.</summary>
    /// <exception cref="InvalidDataException">A setting is missing or damaged. Those before it stay set.</exception>
    public static void Load(OrvTableMgr tables)
    {
        OrvSLGPvP.ExtralAttackForce = Number(tables, ExtralAttackForce);
        OrvSLGPvP.AssistForce = Number(tables, AssistForce);
        OrvSLGPvP.RestraintForce = Number(tables, RestraintForce);
        OrvSLGPvP.WeakForce = Number(tables, WeakForce);
        OrvSLGPvP.DefenseForce = Number(tables, DefenseForce);
        OrvSLGPvP.CriticalChance = Number(tables, CriticalChance);
        OrvSLGPvP.CriticalFactor = Number(tables, CriticalFactor);
        OrvSLGPvP.BlockChance = Number(tables, BlockChance);
        OrvSLGPvP.BlockFactor = Number(tables, BlockFactor);
        OrvSLGPvP.ExtralAttack = Number(tables, ExtralAttack);
        OrvSLGPvP.MagicHurtFactor6 = Number(tables, MagicHurtFactor6);
        OrvSLGPvP.MagicHurtFactor14 = Number(tables, MagicHurtFactor14);
        OrvSLGPvP.WinLoseRoundCount = List<int>(tables, WinLoseRoundCount);
        OrvSLGPvP.WinRevertPercent = List<float>(tables, WinRevertPercent);
        OrvSLGPvP.LoseRevertPercent = List<float>(tables, LoseRevertPercent);
        // The ids of the rows must follow one another in the enum: row 0 reads RestraintRelation1,
        // row 5 the id five above it. Only elements are assigned, so the outer array must already
        // exist with room for six.
        for (int row = 0; row < ListLength; row++)
            OrvSLGPvP.RestraintRelations[row] = List<int>(tables, RestraintRelation1 + row);
    }

    public static float Number(OrvTableMgr tables, OrvGlobalDataId id) => Parse<float>(TextOf(tables, id), id);

    private static T[] List<T>(OrvTableMgr tables, OrvGlobalDataId id) where T : INumber<T>
    {
        string[] parts = TextOf(tables, id).Split(',');
        // Entries past the sixth are cut off before parsing, so a seventh may hold anything, while
        // five throw.
        return parts.Length >= ListLength
            ? Array.ConvertAll(parts[..ListLength], part => Parse<T>(part, id))
            : throw new InvalidDataException($"The setting {id} needs {ListLength} numbers, but has {parts.Length}.");
    }

    private static string TextOf(OrvTableMgr tables, OrvGlobalDataId id) =>
        tables.GetGlobalData((int)id)?.value ?? throw new InvalidDataException($"The setting {id} is missing.");

    /// <summary>
    /// The invariant culture makes 0.5 read alike under every locale. Blanks around a number are
    /// allowed, so "1, 2" splits into valid parts; as an int, 3.0 passes but 3.5 throws.
    /// </summary>
    private static T Parse<T>(string text, OrvGlobalDataId id) where T : INumber<T> =>
        T.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out T? number)
            ? number
            : throw new InvalidDataException($"The setting {id} has \"{text}\" where a number belongs.");
}
