/*
 * Visits Toll Road, Beast Hunt and Proving Grounds, each opened with OpenChallenge and its own
 * entry. For the first two, Veteran records how far the player has come and hands out march
 * orders; Proving Grounds keeps its progress in Grounds instead. Fights are played to their
 * result, ended early with EndFight, or left once the field is reached.
 */
using OrvServer;

namespace OrvTour;

/// <summary>Toll Road, Beast Hunt and Proving Grounds.</summary>
sealed class DungeonsTour : Tour
{
    public void TollRoad()
    {
        AtHome(clearedLevels: 65, player => Veteran(player, "daily_gold", cleared: 2));
        this.OpenChallenge(ChallengeEntry.DAILYMONEY);
        Press("sweepToggle");
        See<DailyMoneyMainUI>();
        Press("tipsBtn");
        See<CommonTips>();
        CloseBubble();
        Press("rewardTipsBtn");
        See<DailyMoneyRewardUI>();
        Press("btnClose");
        Press("addTimesBtn");
        See<ConfirmationUI>();
        Press("leftBtn");
        Press("challengeBtn");
        UntilArmies();
        See<MainBattleUI>();
        Press("fightBtn");
        // Round 2 means that two waves are won, so the loss that follows still has waves to show
        // in its result.
        Until(() => Battle.Instance.Round == 2, seconds: 200);
        this.EndFight(won: false);
        See<BattleResultUI>("SomeWaves", after: 2);
    }

    public void BeastHunt()
    {
        AtHome(clearedLevels: 60, player => Veteran(player, "daily_boss", cleared: 1));
        this.OpenChallenge(ChallengeEntry.DAILYBOSS);
        See<DailyBossMainUI>();
        Press("challengeBtn");
        UntilArmies();
        See<MainBattleUI>();
        Press("fightBtn");
        See<BattleResultUI>(after: 2);
        Press("nextBtn");
        // Moves the list on to the hunts that this player can't enter yet.
        Drag("listView", 0, 1000);
        See<DailyBossMainUI>("Locked");
    }

    public void LostHunt()
    {
        AtHome(clearedLevels: 110, player => Veteran(player, "daily_boss", cleared: 7));
        this.OpenChallenge(ChallengeEntry.DAILYBOSS);
        // The index counts from zero: with seven hunts cleared, 7 is the eighth, the first one not
        // yet beaten.
        Until<DailyBossMainUI>().listView.MoveTo(7);
        Press("challengeBtn");
        UntilArmies();
        Press("fightBtn");
        See<MainBattleUI>(after: 6);
        this.EndFight(won: false);
        See<BattleResultUI>(after: 2);
    }

    public void ProvingGrounds()
    {
        // The player stands at level 102, and MaxEFT is read from the row of 101, the level
        // before, so it follows the table if that row changes.
        AtHome(clearedLevels: 60, player => player.Grounds[1] = new()
        {
            LevelID = 102, MaxEFT = TableManager.GetSpeciesDungeonByID(101)!.RaidFighting,
        });
        this.OpenChallenge(ChallengeEntry.SP);
        See<DungeonMainUI>("Humans");
        // The page opens on Humans, so only the other three are pressed. Each button's name ends
        // in the number of its species, and the challenge below is entered from the last, Orcs.
        foreach (var species in (SpeciesType[])[SpeciesType.Undead, SpeciesType.Elves, SpeciesType.Orcs])
        {
            Press($"speciesItemList{(int)species}");
            See<DungeonMainUI>($"{species}");
        }
        Press("challengeBtn");
        UntilArmies();
        See<MainBattleUI>();
    }

    public void FirstGrounds()
    {
        AtHome(clearedLevels: 26);
        this.OpenChallenge(ChallengeEntry.SP);
        See<DungeonMainUI>();
    }

    /// <summary>
    /// The mode is the key under which the cleared difficulty is kept, and it has to match the
    /// challenge that is opened next. The value is set and not added to.
    /// </summary>
    static void Veteran(Player player, string mode, int cleared)
    {
        player.ClearedDifficulties[mode] = cleared;
        player.Bag.Add([(MarchOrder, 3)], now: 0);
    }
}
