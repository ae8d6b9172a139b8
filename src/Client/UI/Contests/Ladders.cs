using Logic;

namespace OrvGame;

/// <summary>What contests for places share. Their protocols number reasons and results alike.</summary>
public static class Ladders
{
    /// <summary>"57", or "200+" beyond the last place that is counted.</summary>
    public static string PlaceText(int place, int lastCounted) => place > lastCounted ? $"{lastCounted}+" : $"{place}";

    /// <summary>The text that tells why a fight cannot begin; null when there is nothing to tell.</summary>
    public static string? RefusalKey(NFTChallengeFailReason reason) => reason switch
    {
        NFTChallengeFailReason.ReasonSelfInBattle or NFTChallengeFailReason.ReasonSelfBeAttacked =>
            "ui_nft_arena_challenge_error1",
        NFTChallengeFailReason.ReasonNone or NFTChallengeFailReason.ReasonTargetInBattle => "ui_nft_arena_challenge_error2",
        NFTChallengeFailReason.ReasonTargetRankChange => "ui_nft_arena_challenge_error4",
        NFTChallengeFailReason.ReasonArenaInvalid => "ui_nft_arena_entry_tips1",
        NFTChallengeFailReason.ReasonNoChallengeChance => "ui_arena_tips_15",
        _ => null,
    };

    public static NFTBattleResult ResultOf(BattleResult result) => result switch
    {
        BattleResult.Win => NFTBattleResult.Win,
        BattleResult.Fail => NFTBattleResult.Fail,
        _ => NFTBattleResult.Timeout,
    };

    /// <summary>Shows what the server has made of a fight. False when it came too late to count.</summary>
    public static bool ShowEnd(NFTChallengeFailReason reason, NFTBattleResult result, IList<Item> rewards, string emblem,
        int placeBefore, int place, int lastCounted)
    {
        if (reason is NFTChallengeFailReason.ReasonLoopEnd or NFTChallengeFailReason.ReasonArenaInvalid)
        {
            var isRoundOver = reason == NFTChallengeFailReason.ReasonLoopEnd;
            BattleWays.LeaveAfterTip(isRoundOver ? "ui_nft_arena_overtime_tips" : "ui_limit_hero_end");
            return false;
        }
        var countedBefore = Math.Min(placeBefore, lastCounted);
        var screen = result == NFTBattleResult.Win
            ? ResultScreen.Duel(BattleResult.Win, rewards, ResultStanding.Place(emblem, countedBefore, place))
            : ResultScreen.Duel(result == NFTBattleResult.Fail ? BattleResult.Fail : BattleResult.Timeout, rewards,
                ResultStanding.Place(emblem, PlaceText(place, lastCounted)));
        (screen with { Note = rewards.Count == 0 ? I18N.T("ui_ladder_no_reward") : "" }).Show();
        return true;
    }
}
