/*
 * Opens the daily modes from outside, by links and by tiles of the challenges. A link makes sure
 * that the mode's state is known before its page is shown. A tile instead reports whether a
 * request is needed, and offers Request and Enter as separate steps.
 */
namespace OrvGame;

/// <summary>The ways into the daily modes: their tiles of the challenges, and the links of tasks.</summary>
static class DungeonDoors
{
    [JumpLink(nameof(DailyMoneyMainUI), DailyMoneyProxy.UnlockKey)]
    static void ToTollRoad(string param) => Jump<DailyMoneyMainUI>(DailyMoneyProxy.Instance);

    [JumpLink(nameof(DailyBossMainUI), DailyBossProxy.UnlockKey)]
    static void ToBeastHunt(string param) => Jump<DailyBossMainUI>(DailyBossProxy.Instance);

    [JumpLink("SpDungeon", DungeonProxy.UnlockKey)]
    static void ToProvingGrounds(string param) => Jump<DungeonMainUI>(DungeonProxy.Instance);

    /// <summary>
    /// Shows the page at once if the state is known, otherwise only after the server's reply.
    /// </summary>
    static void Jump<TPage>(DungeonModeProxy mode) => mode.WhenKnown(() => JumpPageCommand.Show(typeof(TPage).FullName!));

    [ChallengeTile(ChallengeEntry.DAILYMONEY)]
    sealed class TollRoad() : Tile<DailyMoneyMainUI>(() => DailyMoneyProxy.Instance);

    [ChallengeTile(ChallengeEntry.DAILYBOSS)]
    sealed class BeastHunt() : Tile<DailyBossMainUI>(() => DailyBossProxy.Instance);

    [ChallengeTile(ChallengeEntry.SP)]
    sealed class ProvingGrounds() : Tile<DungeonMainUI>(() => DungeonProxy.Instance);

    /// <summary>
    /// Takes a function, not the proxy itself, so that the proxy is looked up at each use rather
    /// than when the tile is made.
    /// </summary>
    abstract class Tile<TPage>(Func<DungeonModeProxy> mode) : ChallengeMode where TPage : DungeonPage
    {
        public override bool NeedsRequest => mode().IsNeedSendRequest;

        public override ChallengeStanding Standing => new(mode().LeftChallengeTimes);

        public override void Request(Action stored) => mode().C2S_Info(stored, Sending.WhenConnected);

        public override bool Enter() => UIManager.Instance.ShowUI<TPage>() != null;
    }
}
