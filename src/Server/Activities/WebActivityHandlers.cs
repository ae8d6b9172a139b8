using Logic;

namespace OrvServer;

partial class Player
{
    public bool HasMusterReward { get; set; }
}

/// <summary>The Newcomers' Muster: who wins its stage in the account's first two weeks gets a mail with Prisms.</summary>
class WebActivityHandlers : Handlers
{
    const int EventId = 1, Days = 14, RewardMail = 63, Reward = 100;

    public override void Describe(Player player, UserData data)
    {
        if (Now < EndOf(player)) data.Event = new EventBase { EventId = EventId, EndTime = EndOf(player) };
    }

    public override void Settle(Player player)
    {
        var hasWon = player.Deeds.Exists(deed => deed.Kind == "win");
        if (!hasWon || player.HasMusterReward || Now >= EndOf(player) || !player.HasOpened("web_activity_statistics")) return;
        player.HasMusterReward = true;
        player.AddReward(RewardMail, Now, [(Prisms, Reward)]);
    }

    static long EndOf(Player player) => GameDay.EndOfDays(player.CreateTime, Days);
}
