namespace ContentTool.Tables;

/// <summary>Tables and levels of the sample game, with what only the client and its battles between whole armies read.</summary>
public sealed class DataRecipe : Recipe
{
    public override ContentFiles Make() => SampleGame
        .Make([.. SampleSettings.ForArmies, .. SampleSettings.ForTheClient, .. SampleMap.Settings, .. SampleLabels.Settings])
        .Add(SampleSkills.ForArmies)
        .Add(SampleBattles.Drops)
        .Add(SampleBuildings.Constructions)
        .AddMap()
        .Add(SampleSounds.Rows)
        .Add(SampleSounds.Limits)
        .Add(SampleGuides.Steps)
        .Add(SampleGuides.Buttons)
        .AddLabelTables();
}
