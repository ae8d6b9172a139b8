/*
 * Sends milestones along two ways with different rules. App events go out only if the channel
 * takes them; attribution goes out only if the event's name has a token in AttributionTokens. Most
 * methods here just name an event and leave both ways to TrackMilestone, while login days and
 * levels first pass a list of the numbers worth reporting. No method remembers what it has sent,
 * so callers must see to it that a "first" or "daily" milestone is reported no more often than
 * that.
 */
namespace OrvGame;

// The few milestones that marketing asks for. Each goes to a social network's app events and to attribution.
public sealed partial class TrackingManager
{
    /// <summary>
    /// Must equal the key in AttributionTokens, since TrackAttribution uses it both to find the
    /// token and to recognise the one event that carries money.
    /// </summary>
    const string Purchased = "Purchased";

    /// <summary>
    /// Each day here needs a login_day entry in AttributionTokens, and each level below a
    /// level_complete one. Without it the app event still goes out, but attribution drops the
    /// milestone silently.
    /// </summary>
    static readonly int[] shouldTrackLoginDayth = [2, 3, 4, 5, 6, 7, 14, 30];
    static readonly int[] shouldTrackLevel = [1, 3, 8, 15, 25, 40, 80, 160, 300, 500, 1000];

    /// <summary>Attribution takes only events for which it has issued a token.</summary>
    public static IReadOnlyDictionary<string, string> AttributionTokens { get; } = new Dictionary<string, string>
    {
        ["first_loading"] = "ev0001", ["register_complete"] = "ev0002", ["Purchased"] = "ev0003",
        ["purchased_first_day"] = "ev0004", ["daily_purchased"] = "ev0005", ["first_purchased"] = "ev0006",
        ["Login"] = "ev0007", ["daily_login"] = "ev0008", ["login_day2"] = "ev0009",
        ["login_day3"] = "ev0010", ["login_day4"] = "ev0011", ["login_day5"] = "ev0012",
        ["login_day6"] = "ev0013", ["login_day7"] = "ev0014", ["login_day14"] = "ev0015",
        ["login_day30"] = "ev0016", ["level_1_complete"] = "ev0017", ["level_3_complete"] = "ev0018",
        ["level_8_complete"] = "ev0019", ["level_15_complete"] = "ev0020", ["level_25_complete"] = "ev0021",
        ["level_40_complete"] = "ev0022", ["level_80_complete"] = "ev0023", ["level_160_complete"] = "ev0024",
        ["level_300_complete"] = "ev0025", ["level_500_complete"] = "ev0026", ["level_1000_complete"] = "ev0027",
        ["rv_click"] = "ev0028", ["rv_impression"] = "ev0029", ["rv_reward_collect"] = "ev0030",
        ["rv_watched"] = "ev0031", ["purchase_canceled"] = "ev0032", ["Exchange"] = "ev0033",
        ["connect_wallet"] = "ev0034", ["be_nft_holder"] = "ev0035", ["lose_nft"] = "ev0036",
    };

    public static void TrackAppEvent(string eventName, float? value2Sum, IReadOnlyDictionary<string, object>? paras = null)
    {
        // The channel is asked at every call, so replacing it takes effect at once.
        if (Instance.Channel.TakesAppEvents) Instance.Channel.LogAppEvent(eventName, value2Sum, paras);
    }

    /// <summary>Only a purchase carries its value.</summary>
    public static void TrackAttribution(string eventName, float value = 0, string currency = "")
    {
        // A name without a token is skipped without an error. For any event but a purchase the
        // channel gets null, even if a caller passed a value.
        if (AttributionTokens.TryGetValue(eventName, out var token))
            Instance.Channel.LogAttribution(token, eventName == Purchased ? (value, currency) : null);
    }

    public static void TrackOtherFirstStartLoading() => TrackMilestone("first_loading");

    public static void TrackFirstLoadingComplete()
    {
        // The two receivers know this milestone by different names, so TrackMilestone, which sends
        // one name to both, cannot be used.
        TrackAppEvent("complete_registration", 1);
        TrackAttribution("register_complete");
    }

    public static void TrackOtherJustLogin() => TrackMilestone("Login");

    public static void TrackOtherDailyLogin() => TrackMilestone("daily_login");

    /// <summary>The player has logged in on so many days in a row.</summary>
    public static void TrackOtherLogin(int dayth)
    {
        // Day 7 is sent as login_day7; day 8 is not in the list and sends nothing.
        if (shouldTrackLoginDayth.Contains(dayth)) TrackNumberedMilestone($"login_day{dayth}");
    }

    /// <summary>This stage has just been won.</summary>
    public static void TrackOtherLevel(int level)
    {
        // Only the exact number counts: level 8 sends level_8_complete and level 9 nothing. A
        // listed level that is never passed in is not made up for by a higher one.
        if (shouldTrackLevel.Contains(level)) TrackNumberedMilestone($"level_{level}_complete");
    }

    public static void TrackOtherPurchaseRevenue(float value, string currency)
    {
        // The app event carries the amount without its currency. The currency goes with the
        // attribution and with LogAppPurchase, which asks TakesAppEvents itself because it does
        // not pass through TrackAppEvent.
        TrackAppEvent("purchase", value);
        TrackAttribution(Purchased, value, currency);
        if (Instance.Channel.TakesAppEvents) Instance.Channel.LogAppPurchase(value, currency);
    }

    /// <summary>
    /// Nothing here looks at the player's age or earlier purchases; the caller decides whether this
    /// milestone and the next two apply.
    /// </summary>
    public static void TrackOtherNewPayer24H() => TrackMilestone("purchased_first_day");

    public static void TrackOtherPayerToday() => TrackMilestone("daily_purchased");

    public static void TrackOtherNewPayerCohort() => TrackMilestone("first_purchased");

    public static void TrackOtherPurchaseCanceled() => TrackMilestone("purchase_canceled");

    public static void TrackOtherRVClick() => TrackMilestone("rv_click");

    public static void TrackOtherRVImpression() => TrackMilestone("rv_impression");

    public static void TrackOtherRVWatched() => TrackMilestone("rv_watched");

    public static void TrackOtherRVCollect() => TrackMilestone("rv_reward_collect");

    /// <summary>So many Tarnstones were exchanged, in either direction.</summary>
    public static void TrackOtherExchangeTRS(long num) => TrackMilestone("Exchange", num);

    public static void TrackOtherBindWallet() => TrackMilestone("connect_wallet");

    public static void TrackOtherBeNFTHolder() => TrackMilestone("be_nft_holder");

    public static void TrackOtherLoseNFT() => TrackMilestone("lose_nft");

    /// <summary>
    /// The value reaches app events only. An exchange of 250 sends 250 there, while attribution
    /// gets the bare event.
    /// </summary>
    static void TrackMilestone(string eventName, float value = 1)
    {
        TrackAppEvent(eventName, value);
        TrackAttribution(eventName);
    }

    /// <summary>
    /// The name is put together from a number, so it has to match a key of AttributionTokens letter
    /// for letter.
    /// </summary>
    static void TrackNumberedMilestone(string eventName)
    {
        TrackAttribution(eventName);
        TrackAppEvent(eventName, 1);
    }
}
