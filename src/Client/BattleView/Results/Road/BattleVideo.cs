using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Pays for a battle once more when the player watches a video after it.</summary>
static class BattleVideo
{
    const GameAdManager.RvAdsPlacementType Place = GameAdManager.RvAdsPlacementType.Battle;

    /// <summary>Not to beginners, nor where nothing was paid that it could double.</summary>
    public static bool IsOfferedFor(BattleResultInfo result) =>
        result.rewards.Count > 0 && TableManager.GetConfig().AdvertOpenLevel < PlayerProxy.Instance.CurrentLevel.Value;

    /// <summary>Makes a button offer it, and goes on when it has paid.</summary>
    public static void Offer(Button button, Func<BattleResultInfo> result, Action paid)
    {
        GameAdManager.Instance.GreyWithoutVideo(button);
        button.OnClickWithSound(() =>
        {
            TrackingManager.TrackOtherRVClick();
            if (GameAdManager.Instance.IsRewardedAdReady(Place))
                GameAdManager.Instance.ShowRewardedVideoAds(Place, () => Collect(result(), paid));
        });
    }

    static void Collect(BattleResultInfo result, Action paid)
    {
        var (player, won, march) = (PlayerProxy.Instance, result.result == BattleResult.Win, result.battleInfo);
        if (march.resultType == BattleResultType.Auto_OneByOne)
            player.C2SBatchLevelFinishedRV(march.levelFinished, won, result.killedRewardAddition, result.killedRewardBase,
                result.killedUnits, reply => Take(reply.Items));
        else
            player.C2SLevelFinishedRV(won, result.killedRewardAddition, result.killedRewardBase, result.killedUnits,
                reply => Take(reply.Items));

        void Take(IEnumerable<Item> items)
        {
            result.rewards.AddRange(items);
            paid();
            TrackingManager.TrackOtherRVCollect();
        }
    }
}
