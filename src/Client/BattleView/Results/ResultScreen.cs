using Logic;

namespace OrvGame;

/// <summary>What the screen after a battle beyond the road says, and where it leads. Features change these by `with`.</summary>
public sealed record ResultScreen(bool IsGood, string TitleKey)
{
    const string Won = "ui_battle_end_title_03", Lost = "ui_arena_lab_08";

    public List<Item> Rewards { get; init; } = [];

    /// <summary>A sentence below the rewards.</summary>
    public string Note { get; init; } = "";

    /// <summary>What a duel has made of the player's points or place.</summary>
    public ResultStanding? Standing { get; init; }

    public bool GivesAdvice { get; init; }

    /// <summary>Flags fly beside the title.</summary>
    public bool HasFlags { get; init; }

    /// <summary>The rewards have landed; soldiers that are new are introduced.</summary>
    public Action<List<Item>> Reveal { get; init; } = rewards => rewards.ForEach(NewSoldiers.ShowIfNew);

    public Action Leave { get; init; } = () => BattleWays.Leave(IsGood);

    /// <summary>Another battle that may follow at once: its button's text, and the way there.</summary>
    public (string LabelKey, Action Fight)? Repeat { get; init; }

    public static ResultScreen Victory(BattleResultInfo result) => new(IsGood: true, Won) { Rewards = result.rewards };

    /// <summary>A lost level gives advice and can be tried again.</summary>
    public static ResultScreen Defeat(BattleResultInfo result) => new(IsGood: false, Lost)
    {
        Rewards = result.rewards,
        Note = result.rewards.Count == 0 ? I18N.T("ui_result_not_yet") : "",
        GivesAdvice = true,
        Repeat = ("ui_battle_retry", BattleWays.FightAgain),
        Leave = () =>
        {
            Notify(ApplicationFacade.HOME_UPDATE_REWARD_DATA, result.rewards);
            BattleWays.Leave();
        },
    };

    /// <summary>The end of a duel, as the server has judged it.</summary>
    public static ResultScreen Duel(BattleResult verdict, IEnumerable<Item> rewards, ResultStanding? standing)
    {
        var won = verdict == BattleResult.Win;
        return new(won, won ? Won : verdict == BattleResult.Timeout ? "ui_nft_arena_battle_over_time_out" : Lost)
        {
            Rewards = BattleResultInfo.Merged(rewards),
            Standing = standing,
        };
    }

    public void Show() => UIManager.Instance.ShowUI<BattleResultUI>(this);
}

/// <summary>
/// The player's points or place under the emblem of a ring, and how they have changed; null says nothing of that.
/// </summary>
public sealed record ResultStanding(string Emblem, string LabelKey, string Value, int? Change)
{
    /// <summary>Points that have stayed the same show no change.</summary>
    public static ResultStanding Points(string emblem, int before, int now) =>
        new(emblem, "ui_result_points", $"{now}", now == before ? null : now - before);

    /// <summary>After a win; places that were lost meanwhile don't count.</summary>
    public static ResultStanding Place(string emblem, int before, int now) =>
        new(emblem, "ui_result_place", $"{now}", Math.Max(0, before - now));

    /// <summary>After a defeat.</summary>
    public static ResultStanding Place(string emblem, string place) => new(emblem, "ui_result_place", place, Change: null);
}
