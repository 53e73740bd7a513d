using System.Globalization;
using Orvane.SLGPVP;

namespace Qorlith;

/// <summary>Reads from templates where armies stand before they march in, and how far they march.</summary>
internal static class ArmyLayout
{
    public const string Folder = "SLGPVP/";

    /// <returns>All of a battle's description that concerns its field.</returns>
    /// <exception cref="InvalidDataException">The layout, a group of it or the grid is missing.</exception>
    public static OrvSLGPVPInfo Read()
    {
        SceneObject layout = Load<SceneObject>("BattleLayout");
        return new OrvSLGPVPInfo
        {
            LeftPhalanxLayout = Places("left"),
            LeftDir = Facing("left"),
            RightPhalanxLayout = Places("right"),
            RightDir = Facing("right"),
            SoliderLayout = Places("SoliderNode"),
            TankLayout = Places("TankNode"),
            MGLayout = Places("defence/G"),
            PLayout = Places("defence/P"),
            MapData = Load<TextAsset>("Ch_PVP_GRIDMAP").Text,
        };

        Vector3[] Places(string group) => [.. Members(layout, group).Select(static member => member?.Position ?? Vector3.Zero)];

        // The playback takes the whole part of a facing's x, so a quarter turn must not come out as 0.99999994.
        Vector3 Facing(string group) => Members(layout, group).OfType<SceneObject>().LastOrDefault()?.Forward.Normalized ?? Vector3.Zero;
    }

    /// <returns>Start and end of the defenders' march, then those of the attackers'. Without the template nobody marches.</returns>
    public static Vector3[] ReadMarch()
    {
        SceneObject? march = Game.Content.Load<SceneObject>(Folder + "BattleMoveAnimLayout");
        return [Start("DS"), Vector3.Zero, Start("AS"), Vector3.Zero];

        Vector3 Start(string name) => (march?.FindChild(name)?.Position ?? Vector3.Zero) with { Z = 0 };
    }

    private static T Load<T>(string name) where T : LiveObject =>
        Game.Content.Load<T>(Folder + name) ?? throw new InvalidDataException($"{Folder}{name} is missing.");

    /// <summary>The children "1", "2" and so on, as many as the group has.</summary>
    private static IEnumerable<SceneObject?> Members(SceneObject layout, string path)
    {
        SceneObject group = layout.FindChild(path) ?? throw new InvalidDataException($"The armies' layout has no group \"{path}\".");
        return Enumerable.Range(1, group.Children.Count).Select(number => group.FindChild(number.ToString(CultureInfo.InvariantCulture)));
    }
}
