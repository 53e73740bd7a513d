using System.Text.Json.Nodes;
using Orvane.Battle;
using static EnterParameter;

/// <summary>
/// What scripts say when they enter a battle, as a JSON object. What it doesn't mention stays as it was in the battle before.
/// </summary>
internal sealed class BattleEnterParameter
{
    public bool ShowsLoading { get; private set; }

    /// <summary>Rows of the units that the player can deploy.</summary>
    public List<int> Armies { get; } = [];

    public OrvBattleBonus Bonus { get; } = new();

    /// <returns>Whether this text asks for the loading screen.</returns>
    public bool Read(string? json) => EnterParameter.Read(json, Read);

    private bool Read(JsonObject parameter)
    {
        int? loadScreen = Integer(parameter["loadScreen"]);
        if (loadScreen is not null)
            ShowsLoading = loadScreen == 1;
        if (parameter["selectedArmyList"] is JsonArray armies)
        {
            Armies.Clear();
            Armies.AddRange(armies.Select(Integer).OfType<int>());
        }
        if (parameter["battleBonus"] is JsonObject bonus)
            ReadBonus(bonus);
        return loadScreen == 1;
    }

    private void ReadBonus(JsonObject bonus)
    {
        Bonus.bulletAddition = Integer(bonus["bulletAddition"]) ?? 0;
        Bonus.energyAddition = Integer(bonus["energyAddition"]) ?? 0;
        Bonus.bulletRecover = Integer(bonus["bulletRecover"]) ?? 0;
        // The factors are rounded to whole numbers too.
        Bonus.attackCoefAddjust = Integer(bonus["attackCoefAddjust"]) ?? Bonus.attackCoefAddjust;
        Bonus.defenceAddjust = Integer(bonus["defenceAddjust"]) ?? Bonus.defenceAddjust;
        Bonus.hpAddjust = Integer(bonus["hpAddjust"]) ?? Bonus.hpAddjust;
        Bonus.eliteCoefAddjust = Integer(bonus["eliteCoefAddjust"]) ?? Bonus.eliteCoefAddjust;
    }
}
