namespace LocalServer;

/// <summary>What the player owns: here only money.</summary>
public sealed class ItemService : Service
{
    public ItemService(Zone zone) : base(zone) => Handle<MsgGetMoneyRequest>(GetMoney);

    private static MsgGetMoneyResponse GetMoney(Player player, MsgGetMoneyRequest request) =>
        new() { money = player.Account.DescribeMoney() };
}
