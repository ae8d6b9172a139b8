/*
 * Fights stages of the road to a win, a march, a loss or a day's limit on coins, and opens the
 * reports behind the results. A scenario presses the fight button on offer and then lets the
 * battle run or ends it with EndFight. Lose calls Prepare, StartClient and UntilHome itself,
 * because it needs a player without an army.
 */
namespace OrvTour;

sealed class BattleTour : Tour
{
    public void Win()
    {
        AtHome(clearedLevels: 31);
        EnterBattle();
        See<MainBattleUI>("ready", after: 2);
        Press("fightBtnInOneByOneMode");
        See<MainBattleUI>("fight", after: 4);
        Press("pauseBtn");
        See<BattlePauseUI>();
        Press("btnResume");
        Play(5);
        this.EndFight(won: true);
        See<BattleVictoryUI>(after: 3);
        Press("detailsObject");
        See<BattleReportPveUI>();
    }

    public void March()
    {
        AtHome(clearedLevels: 30);
        EnterBattle();
        Press("fightBtnOneByOne");
        this.EndFight(won: true);
        // After a win the march goes on to the next stage by itself. The second EndFight has to
        // wait until that battle is running, or it would meet the one just won.
        Until(() => Battle.Instance.LoadBattleInfos.LevelIndexInAutoOneByOne == 1 && Battle.Instance.Running);
        this.EndFight(won: false);
        See<BattleVictoryUI>("held out", after: 3);
        Press("detailsObject");
        See<BattleReportPveUI>("lost fight");
    }

    public void Lose()
    {
        Prepare(clearedLevels: 12, army: false);
        StartClient();
        UntilHome();
        EnterBattle();
        Press("fightBtn");
        See<BattleLoseUI>(after: 2);
    }

    public void LoseAtLimit()
    {
        // The key is the stage about to be fought: with 12 cleared, that is 13.
        AtHome(clearedLevels: 12, player => player.Today.CoinsInVain[13] = 250);
        EnterBattle();
        Press("fightBtn");
        // Take is lazy, so ToArray picks the nine enemies before the first one blows up and the
        // loop doesn't depend on RedSides staying unchanged.
        foreach (var enemy in Battle.Instance.World.RedSides.Take(9).ToArray()) enemy.Blew();
        this.EndFight(won: false);
        See<BattleLoseUI>(after: 2);
    }

    public void WinLastAtLimit()
    {
        // Here the key equals the number of cleared stages: 150 is the last stage and is fought
        // again.
        AtHome(clearedLevels: 150, player => player.Today.CoinsInVain[150] = 300);
        EnterBattle();
        Press("fightBtnInOneByOneMode");
        this.EndFight(won: true);
        See<BattleVictoryUI>(after: 3);
    }

    public void Bonuses()
    {
        AtHome(clearedLevels: 60);
        EnterBattle();
        Press("attributeContainerBtn");
        See<BattleAttributeAdditionUI>();
    }

    public void LevelUp()
    {
        AtHome(clearedLevels: 2);
        EnterBattle();
        Press("fightBtn");
        See<BattleVictoryUI>(after: 3);
        Press("nextBtn");
        See<LevelUpUI>(after: 2);
    }
}
