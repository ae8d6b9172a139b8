/*
 * Plays the tower through its screens, pressing buttons as a player would and then comparing the
 * proxy, the floor cells and the purse with what is due. A test begins with `AtTower`, which sets
 * how many floors are already climbed and opens the page; `Fight` then carries a battle to its
 * decision, and `StatesOf` reads the cells on show. The proxy, the battle and the scenes are
 * reached through static members, so the shared "host" collection matters: xUnit does not run
 * tests of one collection side by side.
 */
using OrvEngine;

namespace OrvTests;

/// <summary>The Beacon Tower, from its tile to its floors, lists and rewards.</summary>
[Collection("host")]
public class TowerTests
{
    static TowerProxy Tower => TowerProxy.Instance;

    [Fact]
    public void A_lost_floor_is_tried_again_the_next_follows_at_once_and_the_climb_survives_scrolling_away()
    {
        using var game = AtTower(stage: 60, floors: 0);
        var coins = Owned(Coins);
        game.Press("btnChallenge");
        Fight(game, won: false);
        game.PressWords("Try again");
        // The defeat leaves `CurrentFloor` at 1 and pays nothing, so the same floor is fought
        // again.
        Assert.Equal((1, coins), (Tower.CurrentFloor, Owned(Coins)));
        Fight(game, won: true);
        game.PressWords("Next floor");
        Fight(game, won: true);
        game.PressWords("Leave");
        var page = game.Until<TowerMainUI>();
        Assert.Equal([FloorState.Passed, FloorState.JustWon, FloorState.Ahead], StatesOf(1, 2, 3));
        // `StatesOf` needs one cell for each floor it is asked about, so after the scroll to 20
        // the list must have floors 2 to 4 in view again. By then floor 2 has gone from `JustWon`
        // to `Passed`, and floor 3 is the current one.
        page.listView.MoveTo(20);
        game.Play(seconds: 6);
        Assert.Equal([FloorState.Passed, FloorState.Current, FloorState.Ahead], StatesOf(2, 3, 4));
        Assert.InRange(Owned(Coins) - coins, 300 + 600 + 20, 3000);
        game.Press("btnBack");
        game.Until<ChallengePage>();
    }

    [Fact]
    public void The_top_floor_is_paid_although_the_connection_breaks_and_leads_no_further()
    {
        // With 29 floors climbed, one win completes the tower.
        using var game = AtTower(stage: 60, floors: 29);
        var coins = Owned(Coins);
        game.Press("btnChallenge");
        Fight(game, won: true);
        game.RetryAfterOutage();
        game.Until<BattleResultUI>(seconds: 60);
        game.Press("nextBtn");
        game.Play(seconds: 6);
        Assert.All(Scenes.FindAll<TowerMainListItem>(), floor => Assert.Equal(FloorState.Passed, floor.State));
        var prize = ItemHelper.ParseItemStrToDict(TableManager.GetTowerByID(TowerProxy.MaxFloor)!.Reward)[Coins];
        // A second payment would bring the gain to twice the prize or more. For a prize of 500,
        // gains from 500 to 999 pass and 1000 fails.
        Assert.InRange(Owned(Coins) - coins, prize, 2 * prize - 1);
    }

    [Fact]
    public void Rewards_that_rivals_have_opened_are_claimed_from_the_foot_of_the_tower()
    {
        using var game = AtTower(stage: 28, floors: 0);
        var prisms = Owned(Prisms);
        TowerFloorRankUI.Open(floor: 5);
        var winners = game.Until<TowerFloorRankUI>().listView.list.Shown
            .Select(row => int.Parse(row.Row.GetComponent<TowerFloorRankItem>()!.card.powerText.Value)).ToList();
        // With fewer than two rows the check of the order below would prove nothing.
        Assert.True(winners.Count > 1);
        Assert.Equal(winners.Order(), winners);
        game.Press("btnClose");
        game.Press("btnReward");
        for (var claimed = 1; claimed <= 3; claimed++)
        {
            Assert.True(Tower.HasCanClaimTowerReward());
            game.PressWords("Claim");
            game.Until<CommonRewardUI>().CloseUI();
        }
        // Claimed rewards move behind those still to come, and both groups keep their rising
        // order.
        Assert.Equal([20, 25, 30, 5, 10, 15], Tower.GetShowRewardList().Select(row => row.NeedTowerLevel));
        Assert.Equal((prisms + 150, false), (Owned(Prisms), IsLit(RedDotEnum.Root_Challenge_Tower_Reward)));
    }

    [Fact]
    public void A_reward_whose_answer_was_lost_is_not_offered_for_ever()
    {
        using var game = AtTower(stage: 28, floors: 0);
        game.Play(seconds: 20);
        game.Press("btnReward");
        game.Until<TowerRewardUI>();
        // The record now holds floor 5 as claimed while the open window still offers it, as after
        // an answer that never arrived. The first "Claim" must therefore end with floor 5 marked
        // as taken, and the second must get on to floor 10.
        game.Change(player => player.ClaimedTowerFloors.Add(5));
        game.Expect("floor 5 is taken");
        game.PressWords("Claim");
        game.Until(() => Tower.HasClaimedTowerReward(5));
        game.PressWords("Claim");
        game.Until<CommonRewardUI>();
        Assert.True(Tower.HasClaimedTowerReward(10));
    }

    [Fact]
    public void Pages_of_the_ranking_join_without_a_gap_and_a_late_one_stays_out_of_a_new_list()
    {
        using var game = AtTower(stage: 60, floors: 12);
        game.Press("btnRank");
        var ranking = game.Until<TowerBattleRankUI>();
        Tower.LoadMoreRank(() => { });
        game.Until(() => Tower.rankList.Count > 50);
        // Ranks count from zero here, so 101 joined rows run from 0 to 100; a gap or a repeated
        // row at the join would break the equality.
        Assert.Equal(Enumerable.Range(0, 101), Tower.rankList.Select(row => row.Rank));
        // This page is still under way when the list is asked for anew. If its rows were added to
        // the new list, there would be more than the 50 expected.
        Tower.LoadMoreRank(() => { });
        var loaded = false;
        Tower.LoadFirstRanks(() => loaded = true);
        game.Until(() => loaded);
        Assert.Equal(Enumerable.Range(0, 50), Tower.rankList.Select(row => row.Rank));

        // The others climb on each day, and the own row follows.
        var place = OwnPlace();
        game.LetPass(TimeSpan.FromDays(1));
        Shorthand.Notify(Commands.NEW_DAY_COME);
        game.Until(() => OwnPlace() > place && ranking.listView.ownRow.place.number.Value == $"{OwnPlace()}");

        static int OwnPlace() => Tower.rankList.Single(row => PlayerCard.IsOwn(row.Base)).Rank + 1;
    }

    /// <summary>
    /// Each climbed floor is one entry in `TowerClimbs`, so `floors: 0` gives an empty list and a
    /// player who stands before floor 1.
    /// </summary>
    static TestGame AtTower(int stage, int floors)
    {
        var game = TestGame.AtHome(stage, player => player.TowerClimbs = [.. Enumerable.Repeat(1L, floors)], army: true);
        game.OpenChallenge(ChallengeEntry.TOWER);
        return game;
    }

    /// <summary>
    /// Expects the armies to be on their way already, and returns as soon as the battle is over,
    /// with the result still to be dealt with by the caller.
    /// </summary>
    static void Fight(TestGame game, bool won)
    {
        game.UntilArmies();
        game.Press("fightBtn");
        game.Play(seconds: 1);
        game.EndFight(won);
        game.Until(() => Battle.Instance.IsOver, seconds: 200);
    }

    static IEnumerable<FloorState> StatesOf(params int[] floors) =>
        floors.Select(floor => Scenes.FindAll<TowerMainListItem>().Single(cell => cell.Floor == floor).State);
}
