using Orvane;

namespace ContentTool.Tables;

/// <summary>Tables and levels of the sample game, with the settings that only the client reads.</summary>
public sealed class DataRecipe : Recipe
{
    /// <summary>As the start of the client reads them: it knows their ids by number.</summary>
    private const int DefaultLanguage = 201;

    /// <summary>The languages that players can choose, by their numbers: those for which there are texts.</summary>
    private const string Languages = "0,1,6,11", English = "1";

    public override ContentFiles Make() => SampleGame.Make(
        [
            .. ArmyTables.Settings,
            Setting((int)OrvGlobalDataId.OnLimitsLanguage, Languages),
            Setting(DefaultLanguage, English),
            // There is no login yet to which a long pause could lead back.
            Setting((int)OrvGlobalDataId.ReloginOnBackground, "0"),
            Setting((int)OrvGlobalDataId.EnableExceptionReturnLogin, "1"),
        ])
        .Add(ArmyTables.Barrage)
        .AddEmptyOnes();

    private static OrvGlobalData Setting(int id, string value) => new() { id = id, value = value };
}
