/*
 * Connects the arena with the task links and the challenges screen. Both ways ask the server for
 * the season: Jump opens the page after the reply, while the tile asks for both rings in turn and
 * then reports their standing.
 */
namespace OrvGame;

/// <summary>The ways to the rings: their tile of the challenges, and the link of tasks.</summary>
static class ArenaDoors
{
    static ArenaProxy Ring => ArenaProxy.Instance;

    [JumpLink(nameof(ArenaPage), ArenaProxy.UnlockKey)]
    static void Jump(string param) => Ring.C2S_ActivityInfo(Sending.Covered, () =>
    {
        JumpPageCommand.Show(typeof(ArenaPage).FullName!);
        Notify(ApplicationFacade.ARENA_CHANGE_PAGE_TARGET, (int)ArenaType.Arena);
    });

    [ChallengeTile(ChallengeEntry.ARENA)]
    sealed class Tile : ChallengeMode
    {
        public override bool NeedsRequest => Ring.NeedSendRequest || Ring.ActivityInfo == null;

        public override bool IsMovedByRivals => true;

        public override bool IsReadyForGuide => Ring.ActivityInfo != null;

        public override ChallengeStanding Standing
        {
            get
            {
                // The High Ring goes first if the player can join it. The end time is the lower
                // ring's in every case, and without a season to join the rank is null.
                ArenaSeason best = LegendArenaProxy.Instance.CanJoin ? LegendArenaProxy.Instance : Ring;
                return best.CanJoin ? new(best.SelfRankIndex, Ring.EndAt, best.Kind.Trophy) : new(null, Ring.EndAt);
            }
        }

        public override void Request(Action stored) => Ring.C2S_ActivityInfo(Sending.WhenConnected, () =>
        {
            Ring.NeedSendRequest = false;
            // A failure also calls stored, so the tile doesn't wait forever for the High Ring.
            LegendArenaProxy.Instance.C2S_LegendActivityInfo(Sending.Background, stored, _ => stored());
        });

        public override bool Enter() => UIManager.Instance.ShowUI<ArenaPage>() != null;

        public override void Outdate() => Ring.NeedSendRequest = true;
    }
}
