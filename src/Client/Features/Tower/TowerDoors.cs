/*
 * Ties the tower to the battle flow. The jump link opens the page through WhenKnown, and Floors
 * adds to the tower's battle kind what happens on entry, report and return. Report sends a win to
 * the server and shows the victory only after the reply, whose rewards the screen needs. The
 * nested tile offers the tower among the challenges.
 */
using Logic;

namespace OrvGame;

/// <summary>The ways into the Beacon Tower, into its battles, and back from them.</summary>
static class TowerDoors
{
    static TowerProxy Tower => TowerProxy.Instance;

    [JumpLink(nameof(TowerMainUI), TowerProxy.UnlockKey)]
    static void Jump(string param) => Tower.WhenKnown(() => JumpPageCommand.Show(typeof(TowerMainUI).FullName!));

    [ExtendsBattle(BattleType.Tower)]
    static BattleKind Floors(BattleKind kind) => kind with
    {
        Entered = () => UIManager.Instance.CloseUI<TowerMainUI>(),
        Report = Report,
        Return = won => MainContainer.Instance.BackTower(won),
    };

    // It names the floor that was fought: a login between two tries may have made the next one the current.
    static void Report(BattleResultInfo result, Action<ErrorCode> failed)
    {
        // A defeat is shown at once and sends no climb.
        if (!result.IsWon)
        {
            (ResultScreen.Defeat(result) with { Repeat = ("ui_battle_retry", TryAgain) }).Show();
            return;
        }
        Tower.C2SClimb(result.battleInfo.RowId, result.killedUnits, reply =>
        {
            result.AddRewards(reply.Rewards);
            var victory = ResultScreen.Victory(result) with
            {
                HasFlags = true,
                Note = reply.Rewards.Count == 0 ? I18N.T("ui_tower_paid") : "",
            };
            // Past the last floor there is nothing to fight next: if MaxFloor were 100, a
            // CurrentFloor of 101 would get the top note, which replaces the one about payment,
            // and no button for a next floor.
            if (Tower.CurrentFloor > TowerProxy.MaxFloor) (victory with { Note = I18N.T("ui_tower_top") }).Show();
            else (victory with { Repeat = ("ui_tower_next", FightNextFloor) }).Show();
        }, failed);
    }

    static void TryAgain()
    {
        TrackingManager.Instance.TrackingClick("try_again");
        BattleWays.FightAgain();
    }

    static void FightNextFloor()
    {
        Tower.UpdateFloorState();
        BattleWays.Fight(new(Tower.CurrentFloor, BattleType.Tower));
        Notify(ApplicationFacade.HOME_UPDATE_COIN_ANI);
        Notify(ApplicationFacade.HOME_UPDATE_DIA_ANI);
    }

    [DebugCommand("tower", "Sets how many floors of the tower are won", Chinese = "跳转到指定的爬塔关卡")]
    public static void JumpTowerLevel(int level)
    {
        if (!UnlockSystemHelper.IsTowerUnlock()) throw new WrongCommandException("The tower is not open yet.");
        Tower.WhenKnown(() =>
        {
            // The listener is set before the command goes out, so that the climb it brings is not
            // missed.
            Request.Hear<S2C_TowerClimb>("tower_climb", climb => Tower.ReadClimb(climb, setCurrencyAnimationData: false));
            GameMaster.Send("set_tower_level", [level]);
        });
    }

    [ChallengeTile(ChallengeEntry.TOWER)]
    sealed class Tile : ChallengeMode
    {
        public override bool NeedsRequest => Tower.IsNeedSendRequest;

        /// <summary>
        /// CurrentFloor is the one to fight next, so 8 means that 7 are won.
        /// </summary>
        public override ChallengeStanding Standing => new(Tower.CurrentFloor - 1);

        public override void Request(Action stored) => Tower.C2SInfo(stored, Sending.WhenConnected);

        public override bool Enter() => UIManager.Instance.ShowUI<TowerMainUI>() != null;

        public override void Tick() => Tower.CheckAutoRefresh();
    }
}
