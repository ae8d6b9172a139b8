using Logic;

namespace OrvServer;

partial class Today
{
    // By the name of the mode.
    public Dictionary<string, int> ChancesUsed { get; set; } = [];
    public Dictionary<string, int> ChancesBought { get; set; } = [];
}

/// <summary>How often the player may still play a mode today, and the sale of one more time.</summary>
sealed class DailyChances(Player player, string mode, ChancePrices prices)
{
    public int Left => prices.Free + Bought - Used;

    public int LeftToBuy => prices.Buyable - Bought;

    int Used => player.Today.ChancesUsed.GetValueOrDefault(mode);

    int Bought => player.Today.ChancesBought.GetValueOrDefault(mode);

    public void Use()
    {
        if (!TryUse()) throw new Refusal("No chance is left today");
    }

    public bool TryUse()
    {
        if (Left <= 0) return false;
        player.Today.ChancesUsed[mode] = Used + 1;
        return true;
    }

    /// <summary>Answers with what was paid.</summary>
    public List<Item> Buy()
    {
        if (LeftToBuy <= 0) throw new Refusal("No more chances are sold today");
        var paid = player.Pay(prices.PriceOfNext(Bought).Select(pair => (pair[0], (long)pair[1])));
        player.Today.ChancesBought[mode] = Bought + 1;
        return paid;
    }
}
