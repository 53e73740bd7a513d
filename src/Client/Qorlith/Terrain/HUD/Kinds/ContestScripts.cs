namespace Qorlith;

/// <summary>Asks the scripts who holds a contested building, and when it is fought over.</summary>
/// <param name="holder">What the names of the functions about the holding guild begin with.</param>
/// <param name="times">The same for the contest's start and end.</param>
/// <param name="holderArguments">Which building is meant, where there are several.</param>
internal sealed class ContestScripts(string holder, object?[] holderArguments, string times, object?[] timeArguments)
{
    public static ContestScripts Government() => new("GovernmentData.GetGOVRulerGuild", [], "GovernmentData.GetGOVContend", []);

    /// <summary>Turrets are fought over together with the government.</summary>
    public static ContestScripts Turret(uint subType) =>
        new("GovernmentData.GetTurretRulerGuild", [subType], "GovernmentData.GetGOVContend", []);

    public static ContestScripts Stronghold(uint subType) =>
        new("StrongholdData.GetRulerGuild", [subType], "StrongholdData.GetContend", [subType]);

    public static ContestScripts Fortress(uint subType) => new("FortressData.GetRulerGuild", [subType], "FortressData.GetContend", [subType]);

    public static ContestScripts Fort(uint subType) => new("FortsData.GetOwnerGuild", [subType], "FortsData.GetContend", []);

    /// <summary>0 when nobody holds it.</summary>
    public int HolderId => MapScripts.Number(holder + "ID", holderArguments);

    public string HolderName =>
        LabelText.WithBanner(MapScripts.Text(holder + "Banner", holderArguments), MapScripts.Text(holder + "Name", holderArguments));

    public uint HolderBadge => Unsigned(holder + "Badge", holderArguments);

    public uint Start => Unsigned(times + "StartTime", timeArguments);

    public uint End => Unsigned(times + "EndTime", timeArguments);

    private static uint Unsigned(string function, object?[] arguments) =>
        MapScripts.Call(function, arguments) is [double number, ..] ? (uint)(long)number : 0;
}
