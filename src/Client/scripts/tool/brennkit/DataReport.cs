/*
 * Builds the JSON content that BrennkitManager.SendDataReport sends for an event. Describe chooses
 * by the key in args[0]: simple events go through Values, which pairs the arguments with names,
 * and the others add the player's details, fetched from the scripts through Ask. Null means that
 * the arguments didn't fit, and nothing is sent; an unknown key gives an empty object, which is
 * still sent. The caller must pass at least two items, since args[1] is read without a check for
 * purchases.
 */
using System.Text.Json.Nodes;

/// <summary>
/// An event's report to the publisher: values in an order that the event's key decides. The player's details come from the
/// scripts.
/// </summary>
internal static class DataReport
{
    /// <returns>Null, and logs why, when the values don't fit the key.</returns>
    public static JsonObject? Describe(string[] args) => args[0] switch
    {
        "level" or "tutorial" or "rmission" or "umission" => Values(args, "key id result star", "id", "result", "star"),
        "purchase" => DescribePurchase(args),
        "reward" => Values(args, "key reason price", "reason", "price"),
        "ovra" => Values(args, "key event", "event") is { } report ? AddNumberedRole(report) : null,
        "telvo" => IsPair(args) ? DescribeRole(args[1]) : null,
        "telvoqq" or "officialqq" => Values(args, "key", "qqkey"),
        "pribe" => IsPair(args) ? DescribeWholeRole(args[1]) : null,
        _ => [],
    };

    /// <summary>
    /// An unknown purchase type is still reported, but with its type alone; further values are
    /// dropped.
    /// </summary>
    private static JsonObject? DescribePurchase(string[] args) => args[1] switch
    {
        "buyitem" => Values(args, "key type id num price", "type", "id", "num", "price"),
        "useitem" => Values(args, "key type id num", "type", "id", "num"),
        "costgold" => Values(args, "key type reason num price", "type", "reason", "num", "price"),
        _ => new JsonObject { ["type"] = args[1] },
    };

    /// <summary>
    /// The names leave out the key, hence the one added to the count. For "reward", "quest", "5"
    /// the two names fit three arguments and give {"reason":"quest","price":"5"}. The text in
    /// expected only serves the log.
    /// </summary>
    private static JsonObject? Values(string[] args, string expected, params ReadOnlySpan<string> names)
    {
        if (args.Length != names.Length + 1)
        {
            DebugUtils.LogError("data report:valid args: " + expected);
            return null;
        }
        var report = new JsonObject();
        for (int i = 0; i < names.Length; i++)
            report[names[i]] = args[i + 1];
        return report;
    }

    private static bool IsPair(string[] args)
    {
        if (args.Length == 2)
            return true;
        DebugUtils.LogError("data report:out of length");
        return false;
    }

    /// <summary>
    /// Differs from AddRole in more than order: roleid and the level are JSON numbers here, not
    /// strings, and the level's key is "rolelevel" with a small l. The two can't be merged without
    /// changing the report.
    /// </summary>
    private static JsonObject AddNumberedRole(JsonObject report)
    {
        report["roleid"] = Number("MainData.GetCharId");
        report["roleName"] = Text("MainData.GetCharName");
        report["rolelevel"] = Number("MainData.GetLevel");
        report["zoneid"] = NumberText("ServerListData.GetCurrentZoneId");
        report["zoneName"] = Text("ServerListData.GetCurrentZoneName");
        return report;
    }

    private static JsonObject DescribeRole(string currency)
    {
        var report = new JsonObject();
        AddRole(report);
        report["currency"] = currency;
        report["roleVipLevel"] = NumberText("MainData.GetVipLevel");
        return report;
    }

    private static JsonObject DescribeWholeRole(string type)
    {
        var report = new JsonObject { ["type"] = type };
        try
        {
            // An entry is added only after its script function has answered. If GetFight throws,
            // the role, its creation time and its VIP level are already in the report, and only
            // power and currency are missing.
            AddRole(report);
            report["roleCreateTime"] = NumberText("MainData.GetCreationTime");
            report["roleVipLevel"] = NumberText("MainData.GetVipLevel");
            report["power"] = NumberText("MainData.GetFight");
            report["currency"] = NumberText("MoneyListData.GetDiamond");
        }
        catch (Exception)
        {
            // The client also reports its end, when a player may not have come far: what is known so far will do.
        }
        return report;
    }

    private static void AddRole(JsonObject report)
    {
        report["zoneid"] = NumberText("ServerListData.GetCurrentZoneId");
        report["zoneName"] = Text("ServerListData.GetCurrentZoneName");
        report["roleid"] = NumberText("MainData.GetCharId");
        report["roleName"] = Text("MainData.GetCharName");
        report["roleLevel"] = NumberText("MainData.GetLevel");
    }

    private static string NumberText(string function) => BrennkitManager.ToText(Number(function));

    /// <summary>
    /// A boxed value can only be unboxed as its exact type, so the cast goes through double before
    /// int, which cuts off decimals: 12.9 gives 12. A null result throws here, while Text turns it
    /// into an empty string.
    /// </summary>
    private static int Number(string function) => (int)(double)Ask(function)!;

    private static string Text(string function) => Ask(function)?.ToString() ?? "";

    /// <summary>
    /// Only the first result counts. A call that returns null throws, but one that returns an empty
    /// array gives null.
    /// </summary>
    private static object? Ask(string function)
    {
        object?[] results = ScriptHost.Call(function) ?? throw new InvalidOperationException($"The scripts don't tell {function}.");
        return results.FirstOrDefault();
    }
}
