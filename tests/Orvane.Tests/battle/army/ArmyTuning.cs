using System.Reflection;
using Orvane.SLGPVP;

namespace Orvane.Tests.Battle.Army;

/// <summary>
/// The tuning of army battles is the same for the whole process. Tests that resolve battles share this, so that they
/// run one after the other and leave it as it was.
/// </summary>
[CollectionDefinition(nameof(ArmyTuning))]
public sealed class ArmyTuning : ICollectionFixture<ArmyTuning>, IDisposable
{
    private static readonly FieldInfo[] settings =
        [.. typeof(OrvSLGPvP).GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => !field.IsLiteral)];

    private readonly object?[] before = [.. settings.Select(setting => setting.GetValue(null))];

    public ArmyTuning() => SampleBattles.Tune();

    /// <summary>Every hit counts in full, whatever is drawn.</summary>
    public static void WithoutChance()
    {
        SampleBattles.Tune();
        OrvSLGPvP.CriticalChance = -1;
        OrvSLGPvP.BlockChance = 0;
    }

    public void Dispose()
    {
        for (int i = 0; i < settings.Length; i++)
            settings[i].SetValue(null, before[i]);
    }
}
