/*
 * Lets a player support the guild with a daily sign-in and with donations of coins or fragments,
 * and rewards the week's donors by their place. Each gift goes through Contribute, which grows the
 * guild's experience and stores; a donation also raises the member's contribution, by which Donors
 * sorts. The counts of the day live in Today and stay with the player. A Refusal makes the game
 * forget the changed player, but a reply without IsSuccess is stored like any other, so the
 * handlers check first and change afterwards.
 */
using Logic;
using OrvTable;

namespace OrvServer;

// A change of guild brings no new sign-in and no new donations.
partial class Today
{
    public bool GuildSigned { get; set; }
    public int CoinDonations { get; set; }
    public int FragmentDonations { get; set; }
}

/// <summary>What the player gives to the guild each day, the sign-in among it, and the week's ranking of the donors.</summary>
class GuildDonationHandlers : GuildFeature
{
    const int WeekMail = 41;

    public override void DescribeGuild(Player player, S2C_GuildInfo info)
    {
        info.IsSigned = player.Today.GuildSigned;
        (info.LeftDonationTimes, info.RefreshDonationTime) = Chances(player.Today.CoinDonations);
        (info.LeftFragmentDonationTimes, info.RefreshFragmentDonationTime) = Chances(player.Today.FragmentDonations);
    }

    [Handles("logic-guild_sign_draw", Function = Function)]
    S2C_GuildSignDraw SignIn(Player player, C2S_GuildSignDraw request)
    {
        var guild = GuildOf(player);
        // The draw is keyed by the day and knows nothing of the chosen index, which merely picks a
        // place in the shuffled cards. The reply shows all of them.
        var cards = player.Lot.For("guild cards", player.Today.Day).Shuffle(Rewards(GuildRules.Setting("sign_rewards")));
        if (player.Today.GuildSigned) throw new Refusal("The player has signed in today");
        if (request.Index < 0 || request.Index >= cards.Count) throw new Refusal("There is no such card");
        player.Today.GuildSigned = true;
        var growth = GuildRules.Number("sign_growth");
        // With a contribution of 0 the sign-in grows the guild but gives no place among the
        // donors, writes no donation to the log and leaves LastGiftDay alone.
        Contribute(player, guild.Own, exp: growth, stores: growth, contribution: 0);
        return new()
        {
            Rewards = { player.Bag.Add([cards[request.Index]], Now) },
            ShowRewards = { cards.AsItems() },
            GuildLevel = guild.Level, GuildExp = guild.Exp, GuildPoint = guild.Stores,
        };
    }

    [Handles("logic-guild_donation_info", Function = Function)]
    S2C_GuildDonationInfo Look(Player player, C2S_GuildDonationInfo request)
    {
        // GuildOf is not asked here, because the counts are the player's own.
        var info = new S2C_GuildDonationInfo();
        (info.LeftDonationTimes, info.RefreshDonationTime) = Chances(player.Today.CoinDonations);
        (info.LeftFragmentDonationTimes, info.RefreshFragmentDonationTime) = Chances(player.Today.FragmentDonations);
        return info;
    }

    [Handles("logic-guild_donation", Function = Function)]
    S2C_GuildDonation GiveCoins(Player player, C2S_GuildDonation request)
    {
        var (guild, row) = (GuildOf(player), OpenRow(player, request.DonationId, ofFragments: false));
        // This has to come before the count is raised, or a donation that was never paid would use
        // up a chance.
        if (player.Bag.Count(row.ItemId) < row.ItemCount) return new();
        // Raised first, so that the reply counts this donation: the first of the day passes 1,
        // which leaves MostADay - 1 and sets the refresh to the end of the day.
        var (left, refreshAt) = Chances(++player.Today.CoinDonations);
        // Initializers run from top to bottom: Thank grows the guild before its level, experience
        // and stores are read, so the reply shows them after the gift.
        return new()
        {
            IsSuccess = true, Consume = { player.Pay([(row.ItemId, row.ItemCount)]) }, Rewards = { Thank(player, row) },
            ContributionValue = guild.Own.Contribution, GuildLevel = guild.Level, GuildExp = guild.Exp, GuildPoint = guild.Stores,
            LeftDonationTimes = left, RefreshDonationTime = refreshAt,
        };
    }

    [Handles("logic-guild_fragment_donation", Function = Function)]
    S2C_GuildFragmentDonation GiveFragments(Player player, C2S_GuildFragmentDonation request)
    {
        var (guild, row) = (GuildOf(player), OpenRow(player, request.DonationId, ofFragments: true));
        // Each entry is checked before they are summed, since a negative one could hide in the
        // total: for a row of 10, entries of 12 and -2 would add up correctly.
        if (request.DonationItem.Any(item => item.Count < 1 || item.Count > row.ItemCount)) return new();
        var given = request.DonationItem.AsAmounts().Summed().ToList();
        // The parts may be of different fragments, but together they must make exactly the row's
        // count, neither less nor more.
        if (given.Sum(part => part.Count) != row.ItemCount || !given.TrueForAll(CanGive)) return new();
        var (left, refreshAt) = Chances(++player.Today.FragmentDonations);
        return new()
        {
            IsSuccess = true, Consume = { player.Pay(given) }, Rewards = { Thank(player, row) },
            ContributionValue = guild.Own.Contribution, GuildLevel = guild.Level, GuildExp = guild.Exp, GuildPoint = guild.Stores,
            LeftFragmentDonationTimes = left, RefreshFragmentDonationTime = refreshAt,
        };

        // The lambda tells Takes the level of a hero in the player's bag, or null if the player
        // has none of it.
        bool CanGive((int Template, long Count) part) => player.Bag.Has(part)
            && GuildDonations.Takes(row.Id, part.Template,
                hero => player.Bag.Items.Find(item => item.TempID == hero && item.Count > 0)?.Level);
    }

    [Handles("logic-guild_donation_rank", Function = Function)]
    S2C_GuildDonationRank Rank(Player player, C2S_GuildDonationRank request) =>
        new() { Users = { Donors(player).Select(member => UserOf(player, member)) } };

    [Closes(Period.Week)]
    void RewardDonor(Player player)
    {
        // FindIndex gives -1 for a player who has donated nothing, which makes the place 0; the
        // top donor has place 1. If no band covers the place, Rewards gets null.
        var place = Donors(player).FindIndex(member => member.IsPlayer) + 1;
        var band = TableManager.GetGuildDonationRankReward().Values.FirstOrDefault(row => row.RankRange.Covers(place));
        player.AddReward(WeekMail, Now, Rewards(band?.WeeklyReward), place);
    }

    // Who has given nothing has no place. A tie goes to the player.
    static List<GuildMember> Donors(Player player) =>
    [
        .. (player.Guild?.Members ?? []).Where(member => member.Contribution > 0)
            .OrderByDescending(member => member.Contribution).ThenBy(member => member.Rival),
    ];

    static Tab_GuildDonation OpenRow(Player player, int id, bool ofFragments)
    {
        // An id of the other kind is refused too, or coins could be given on the count of
        // fragments and the reverse.
        if (TableManager.GetGuildDonationByID(id) is not { } row || GuildDonations.IsOfFragments(id) != ofFragments)
            throw new Refusal("There is no such donation");
        var made = ofFragments ? player.Today.FragmentDonations : player.Today.CoinDonations;
        return made < GuildDonations.MostADay ? row : throw new Refusal("No donation is left today");
    }

    // While all are left, none are awaited.
    (int Left, long RefreshAt) Chances(int made) => (GuildDonations.MostADay - made, made == 0 ? 0 : Period.Day.EndAt(Now));

    /// <summary>
    /// The row pays twice: the guild and the member's weekly contribution grow through Contribute,
    /// and the player's bag gets the personal reward. Callers must have checked and counted the
    /// donation already.
    /// </summary>
    List<Item> Thank(Player player, Tab_GuildDonation row)
    {
        Contribute(player, GuildOf(player).Own, row.GuildExp, row.GuildPoint, GuildDonations.MeritOf(row));
        return player.Bag.Add(Rewards(row.PersonPoint), Now);
    }
}
