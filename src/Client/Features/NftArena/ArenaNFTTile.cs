/*
 * Presents the ring among the challenges and decides whether the player may enter. It keeps no
 * state of its own: Outdate sets a flag on the proxy, NeedsRequest reports it, and Request clears
 * it once the reply has come.
 */
using Logic;

namespace OrvGame;

/// <summary>The way to the Triad Ring: its tile of the challenges.</summary>
[ChallengeTile(ChallengeEntry.NFTARENA)]
sealed class ArenaNFTTile : ChallengeMode
{
    public override bool NeedsRequest => Ring.NeedSendRequest || Ring.IsNeedSendRequest;

    public override bool IsMovedByRivals => true;

    public override bool FollowsArena => ArenaNFTProxy.IsNFTHeroCountEnough;

    public override ChallengeStanding Standing
    {
        get
        {
            // A rank shows only for an open ring and a player with the required heroes; otherwise
            // dashes stand in its place.
            var hasRank = Ring.IsOpen && Ring.SelfRank != ArenaNFTProxy.NoRank && ArenaNFTProxy.IsNFTHeroCountEnough;
            return new(hasRank ? ArenaNFTProxy.RankText(Ring.SelfRank) : "---", Ring.IsInPlay ? Ring.ActivityInfo.EndAt : 0);
        }
    }

    static ArenaNFTProxy Ring => ArenaNFTProxy.Instance;

    public override void Request(Action stored) => Ring.AskForAll(() =>
    {
        Ring.NeedSendRequest = false;
        stored();
    });

    public override bool Enter()
    {
        var ui = UIManager.Instance;
        // The first check that applies gives its reason and refuses entry. The second holds the
        // player back only while CloseAt lies ahead.
        if (!Ring.IsOpen) Toast("ui_nft_arena_entry_tips1");
        else if (Ring.Status == NFTArenaStatus.ArenaReadyStart && PlayerProxy.Instance.GetTimeStamp() < Ring.ActivityInfo.CloseAt)
            ui.EnqueueMsg(SeasonTexts.BeginsOn(Ring.ActivityInfo.BeginAt));
        else if (!ArenaNFTProxy.IsNFTHeroCountEnough) ui.ShowUI<ArenaNFTAdmissibilityTips>();
        else return ui.ShowUI<ArenaNFTPage>() != null;
        return false;
    }

    public override void ShowRewards() => UIManager.Instance.ShowUI<ArenaNFTRewardPanel>(true);

    public override void Outdate() => Ring.NeedSendRequest = true;
}
