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
        AtHome(clearedLevels: 12, player => player.Today.CoinsInVain[13] = 250);
        EnterBattle();
        Press("fightBtn");
        foreach (var enemy in Battle.Instance.World.RedSides.Take(9).ToArray()) enemy.Blew();
        this.EndFight(won: false);
        See<BattleLoseUI>(after: 2);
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
