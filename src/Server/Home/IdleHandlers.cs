using Logic;
using OrvTable;

namespace OrvServer;

partial class Player
{
    // When the war chest was last emptied, and the cards that have been found in it since.
    public long IdleSince { get; set; }
    public List<int> IdleCards { get; set; } = [];

    // Seconds since the last card when it was emptied: whoever comes often misses none.
    public long IdleRest { get; set; }
}

partial class Today
{
    public int FastMarches { get; set; }
}

/// <summary>The war chest, which fills by the hour while the player is away, and the fast marches that fill it at once.</summary>
class IdleHandlers : Handlers
{
    const long CardEvery = 4 * GameDay.Hour / GameDay.Second;

    [Handles("logic-idle_reward_info")]
    S2C_IdleRewardInfo Look(Player player, C2S_IdleRewardInfo request)
    {
        var (earned, cards) = Content(player);
        // What has not come to a whole piece yet is named too, so that the client shows its rate.
        var awaited = Rewards(RowOf(player)?.Reward).Select(rate => (rate.Template, Count: 0L));
        return new S2C_IdleRewardInfo
        {
            IdleItems = { earned.UnionBy(awaited, thing => thing.Template).AsItems() },
            Items = { cards.AsItems() },
            MaxTimestamp = player.IdleSince + player.LongestIdle(Now) * GameDay.Second,
            BuyTimes = MarchesLeft(player),
        };
    }

    [Handles("logic-get_idle_reward", Function = "idle_reward")]
    S2C_GetIdleReward Collect(Player player, C2S_GetIdleReward request)
    {
        if (Now - player.IdleSince < TableManager.GetConfig().IdleMinGetTime * GameDay.Second)
            throw new Refusal("The chest was emptied just now");
        var (earned, cards) = Content(player);
        player.IdleRest = (player.IdleRest + player.IdleSeconds(Now)) % CardEvery;
        player.IdleSince = Now;
        player.IdleCards.Clear();
        player.Did("idle");
        return new S2C_GetIdleReward { Items = { player.Bag.Add(cards, Now) }, IdleItems = { player.Bag.Add(earned, Now) } };
    }

    [Handles("logic-buy_idle_reward", Function = "fast_idle_reward")]
    S2C_BuyIdleReward March(Player player, C2S_BuyIdleReward request)
    {
        var free = player.UseFreeMarch(Now);
        if (!free && MarchesLeft(player) == 0) throw new Refusal("No march is left today");
        var step = IdleRules.NextMarch(player.Today.FastMarches);
        if (!free) player.Today.FastMarches++;

        var row = RowOf(player);
        var found = Game.Chance.NextDouble() < step.RewardTime / (double)CardEvery ? [FindCard(row)] : Array.Empty<int>();
        player.Did("fast");
        return new S2C_BuyIdleReward
        {
            Consume = { player.Pay(free ? [] : Rewards(step.Consume)) },
            Reward = { player.Bag.Add(found.Where(card => card != 0).Select(card => (card, 1L)), Now) },
            IdleItems = { player.Bag.Add(Earned(row, step.RewardTime), Now) },
            RemainChances = MarchesLeft(player),
        };
    }

    (List<(int Template, long Count)> Earned, List<(int Template, long Count)> Cards) Content(Player player)
    {
        var seconds = player.IdleSeconds(Now);
        var row = RowOf(player);
        while (player.IdleCards.Count < (player.IdleRest + seconds) / CardEvery) player.IdleCards.Add(FindCard(row));
        return (Earned(row, seconds), [.. player.IdleCards.Where(card => card != 0).Select(card => (card, 1L))]);
    }

    static Tab_IdleReward? RowOf(Player player) => IdleRules.RowAt(player.CurrentLevel);

    static List<(int Template, long Count)> Earned(Tab_IdleReward? row, long seconds) =>
    [
        .. Rewards(row?.Reward).Select(rate => rate with { Count = IdleRules.Earned(rate.Count, seconds) })
            .Where(thing => thing.Count > 0),
    ];

    // The row lists cards with their weights.
    int FindCard(Tab_IdleReward? row) => Game.Chance.Pick(Rewards(row?.ItemReward), card => card.Count).Template;

    static int MarchesLeft(Player player) => TableManager.GetFastIdleReward().Count - player.Today.FastMarches;
}
