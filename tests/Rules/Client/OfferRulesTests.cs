/*
 * Checks the rules behind the offers by calling them with plain values, without a stage or a
 * server: how a purchase chain advances, which tabs are hidden, which gift day opens and how
 * amounts are written.
 */
using Logic;
using OrvTable;

namespace OrvTests;

/// <summary>What the offers work out without the server.</summary>
public class OfferRulesTests
{
    /// <summary>
    /// The last purchase of "a" leads to "b" with 1 left, while the final link "c" starts with the
    /// row's limit of 5. A limit of 0 leaves the 7 alone, and an id outside the chain changes
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("[a,b,c]", 5, "a", 1, "b", 1)]
    [InlineData("[a,b,c]", 5, "b", 1, "c", 5)]
    [InlineData("[a,b,c]", 5, "c", 1, "c", 0)]
    [InlineData("[a,b,c]", 5, "c", 0, "c", 0)]
    [InlineData("[a]", 2, "a", 2, "a", 1)]
    [InlineData("[a]", 0, "a", 7, "a", 7)]
    [InlineData("[a,b]", 2, "x", 1, "x", 1)]
    [InlineData("", 2, "a", 1, "a", 1)]
    public void A_purchase_moves_a_chain_on(string chain, int limit, string bought, int left, string next, int leftAfter)
    {
        var group = new RoundRechargeGroup { DealId = bought, LeftBuyTimes = left };
        var row = new Tab_RoundRechargeGroup { IncludeRoundRecharge = chain, PurchaseLimit = limit };
        RoundRechargeProxy.UpgradeRoundRechargeGroup(group, row);
        Assert.Equal((next, leftAfter), (group.DealId, group.LeftBuyTimes));
    }

    /// <summary>
    /// At 510 one tab is hidden on the left and none on the right: a tab partly in view is not
    /// counted.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 0, 0)]
    [InlineData(5, 0, 0, 2)]
    [InlineData(5, 310, 1, 1)]
    [InlineData(5, 510, 1, 0)]
    [InlineData(5, 620, 2, 0)]
    public void Tabs_hide_on_both_sides_of_their_row(int tabs, float scrolled, int left, int right) =>
        Assert.Equal((left, right), OfferTabs.Hidden(tabs, rowWidth: 1000, scrolled));

    /// <summary>
    /// The first day whose state is not 3 wins; if all are 3, the day already shown stays.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 1)]
    [InlineData(3, 2, 1, 2)]
    [InlineData(3, 1, 1, 2)]
    [InlineData(2, 3, 2, 1)]
    [InlineData(3, 3, 3, 3)]
    public void The_gifts_open_at_the_day_that_matters(int first, int second, int third, int day)
    {
        var rewards = new[] { first, second, third }
            .Select((state, i) => new FirstChargeRewardData { RewardId = i + 1, State = state });
        // Reversed, so that the day must come from RewardId and not from the position.
        Assert.Equal(day, FirstChargeRewardsProxy.DayToShow(rewards.Reverse(), shown: 3));
    }

    /// <summary>
    /// 0.99 at a rate of 0.5 is 0.495: what was spent is cut to 0.49, while the target becomes 0.5.
    /// </summary>
    [Theory]
    [InlineData(CumulativePayType.CumulativeCoin, "1200", "1500000", 1, "1.5M 1.2K/1.5M")]
    [InlineData(CumulativePayType.CumulativeDiamond, "1200", "2500", 1, "2.5K 1200/2500")]
    [InlineData(CumulativePayType.CumulativePay, "2.005", "4.99", 1, "USD4.99 2/4.99")]
    [InlineData(CumulativePayType.CumulativePay, "0.99", "0.99", 0.5, "USD0.5 0.49/0.5")]
    public void Amounts_are_written_by_their_kind(CumulativePayType kind, string spent, string target, decimal rate, string shown)
    {
        var written = CumulativePayTaskItem.Write(kind, spent, target, rate, "USD");
        Assert.Equal(shown, $"{written.Goal} {written.Current}/{written.Target}");
    }
}
