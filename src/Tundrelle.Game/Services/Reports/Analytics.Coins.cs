namespace Tundrelle.Game.Services;

public enum VirtualCurrency
{
    Coin = 0,
}

/// <summary>What coins are spent on.</summary>
public enum VirtualItem
{
    Life = 1,
    Rescue = 2,
    Scoop = 3,
    SugarSurge = 4,
    GlacierMaker = 5,
    FreezeBlast = 6,
    RocketPop = 7,
    PowerPopsicle = 8,
    RainbowIceCream = 9,
    StripedSlushy = 10,
    Spin = 11,
    None = 14,
}

public sealed partial class Analytics
{
    public void LogVirtualCurrencyEarn(VirtualCurrency currency, int value)
        => LogEvent("earn_virtual_currency", ("currency", currency), ("value", value));

    public void LogVirtualCurrencySpent(VirtualCurrency currency, VirtualItem item, int value)
        => LogVirtualCurrencySpent(currency, item.ToString(), value);

    public void LogVirtualCurrencySpent(VirtualCurrency currency, string item, int value)
        => LogEvent("spend_virtual_currency", ("currency", currency), ("item_name", item), ("value", value));

    /// <summary>Reports coins spent on a power. A power that is not sold is not reported.</summary>
    public void LogSpecurrencyForPowers(int powerid, int coinValue)
    {
        var item = powerid switch
        {
            1 => VirtualItem.SugarSurge,
            2 => VirtualItem.Scoop,
            4 => VirtualItem.GlacierMaker,
            6 => VirtualItem.PowerPopsicle,
            7 => VirtualItem.RainbowIceCream,
            8 => VirtualItem.FreezeBlast,
            9 => VirtualItem.RocketPop,
            10 => VirtualItem.StripedSlushy,
            _ => VirtualItem.None,
        };
        if (item != VirtualItem.None)
            LogVirtualCurrencySpent(VirtualCurrency.Coin, item, coinValue);
    }

    public void Log_UserEnterInShop() => LogEvent("a0_shop_open_count");
}
