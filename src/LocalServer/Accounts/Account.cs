using System.Security.Cryptography;
using System.Text;

namespace LocalServer;

/// <summary>
/// What the server keeps of a player, as one JSON file. To keep more, add a property with a default: older files then get that.
/// </summary>
public sealed class Account
{
    private static readonly string[] names = ["Aldric", "Brenna", "Corvin", "Daria", "Edmund", "Freya", "Gareth", "Helka"];
    private static readonly string[] houses = ["Stone", "Ashby", "Vale", "Thorn", "Marsh", "Holt", "Frost", "Reed", "Crane"];

    /// <summary>Also the id of the player's character.</summary>
    public required uint Id { get; init; }

    /// <summary>The account's key alone proves it, so only its hash is stored.</summary>
    public required string KeyHash { get; init; }

    public required string Name { get; set; }

    /// <summary>In seconds since 1970.</summary>
    public uint CreatedAt { get; init; }

    public uint Level { get; set; } = 1;

    public Dictionary<MoneyType, ulong> Money { get; init; } = new()
    {
        [MoneyType.MoneyType_Elec] = 12_500,
        [MoneyType.MoneyType_Food] = 8_000,
        [MoneyType.MoneyType_Iron] = 4_200,
        [MoneyType.MoneyType_Oil] = 1_800,
        [MoneyType.MoneyType_Diamond] = 150,
    };

    /// <summary>By the id of each battle that was won: a flag for each star that any victory has earned.</summary>
    public Dictionary<uint, bool[]> Stars { get; init; } = [];

    public void AddMoney(MoneyType type, ulong amount) => Money[type] = Money.GetValueOrDefault(type) + amount;

    /// <summary>All money, as messages carry it.</summary>
    public MoneyFreshInfo DescribeMoney()
    {
        var info = new MoneyFreshInfo();
        foreach ((MoneyType type, ulong amount) in Money)
            info.money.Add(new MoneyFreshInfo.Money { type = (uint)type, value = amount });
        return info;
    }

    internal static Account CreateNew(uint id, string keyHash, uint now) =>
        new() { Id = id, KeyHash = keyHash, Name = $"{names[id % names.Length]} {houses[id % houses.Length]}", CreatedAt = now };

    internal static string Hash(string accountKey) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(accountKey)));
}
