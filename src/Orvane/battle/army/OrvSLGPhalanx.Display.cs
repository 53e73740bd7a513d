/*
 * Reduces a phalanx to two army entries whose Count is a number of figures to show. ToDisplayArmys
 * gathers soldiers by kind through AddToDisplay, turns their total into figures with the divisor
 * from SoldiersPerFigure and the bounds of the phalanx type, and then overwrites the gathered
 * counts with figures. The accounts stay unchanged.
 */
using System.Globalization;

namespace Orvane.SLGPVP;

public partial class OrvSLGPhalanx
{
    /// <summary>How many figures may stand for the phalanx.</summary>
    private (int Fewest, int Most) FigureBounds => PhalanxType switch
    {
        Rifleman => (1, 20),
        Sniper => (1, 16),
        RocketSoldier => (1, 12),
        Tank => (1, 9),
        MachineGunTower => (1, 4),
        Cannon => (1, 3),
        < Rifleman => (6, 18),
        _ => (1, 6),
    };

    /// <summary>
    /// The figures that stand for the phalanx when it is shown: of its first two kinds of army, each at its highest
    /// level. A phalanx without soldiers shows none.
    /// </summary>
    public OrvArmy[] ToDisplayArmys()
    {
        var shown = new OrvArmy[2];
        long total = 0;
        foreach (OrvArmyGroup group in AccountMaps)
            foreach (OrvSLGAccount account in group.Accounts)
            {
                total += account.Army.Count;
                AddToDisplay(shown, account.Army);
            }
        // Without this return the lower bound would show at least one figure for no soldiers.
        if (total == 0)
            return shown;

        (int fewest, int most) = FigureBounds;
        int figures = (int)Math.Clamp(MathF.Ceiling((float)total / SoldiersPerFigure()), fewest, most);
        if (shown[1].Count == 0)
        {
            shown[0].Count = figures;
            return shown;
        }
        // Of 950 soldiers in 10 figures, a first kind of 300 gets 3.16, rounded to 3, and the
        // second the other 7. Kinds beyond the second count in the total, so their figures fall to
        // the second.
        int first = (int)MathF.Floor((float)shown[0].Count / total * figures + 0.5f);
        // A second kind that is rounded away still gets one figure: 990 and 10 soldiers in 10
        // figures become 9 and 1.
        bool secondVanishes = figures - first < 1;
        shown[0].Count = secondVanishes ? Math.Max(1, figures - 1) : first;
        shown[1].Count = secondVanishes ? 1 : figures - first;
        return shown;
    }

    private static void AddToDisplay(OrvArmy[] shown, in OrvArmy army)
    {
        foreach (ref OrvArmy entry in shown.AsSpan())
        {
            if (entry.ArmyType != army.ArmyType && entry.ArmyType != 0)
                continue;
            // Grouped armies have a level of at least 1, so the first one beats the zero level of
            // an empty entry and claims it. Count sums all levels, while ID and Level keep the
            // highest.
            if (army.Level > entry.Level)
                (entry.ArmyType, entry.ID, entry.Level) = (army.ArmyType, army.ID, army.Level);
            entry.Count += army.Count;
            return;
        }
    }

    private int SoldiersPerFigure()
    {
        // The list is ordered by phalanx type: in "100,80" type 2 has 80 soldiers a figure. A type
        // beyond the list gets 1.
        string[] divisors = StrPhalanxCfg.Split(',', StringSplitOptions.TrimEntries);
        if (StrPhalanxCfg == "" || PhalanxType < 1 || PhalanxType > divisors.Length)
            return 1;
        string divisor = divisors[PhalanxType - 1];
        return int.TryParse(divisor, NumberStyles.Integer, CultureInfo.InvariantCulture, out int soldiers)
            ? soldiers
            : throw new FormatException(
                $"\"{divisor}\" in \"{StrPhalanxCfg}\" is no number of soldiers a figure for phalanx type {PhalanxType}.");
    }
}
