/*
 * Walks the Beacon Tower with three records: a climber who wins a fight, a player without a climb
 * who opens the lists, and one with thirty climbs. Each walk begins with AtTower, which fills the
 * record before the client starts and then opens the tower from the home page.
 */
namespace OrvTour;

/// <summary>The Beacon Tower.</summary>
sealed class TowerTour : Tour
{
    public void Climb()
    {
        AtTower(clearedLevels: 80, floors: 3);
        See<TowerMainUI>();
        Press("btnTips");
        See<CommonTips>();
        Tap(100, 900);
        Press("btnChallenge");
        UntilArmies();
        Press("fightBtn");
        See<BattleResultUI>(after: 2);
        Press("leaveBtn");
        See<TowerMainUI>("JustWon", after: 1.1);
        See<TowerMainUI>("Climbed", after: 3);
    }

    public void Lists()
    {
        AtTower(clearedLevels: 28, floors: 0);
        See<TowerMainUI>("Foot");
        Press("btnFlag");
        See<TowerFloorRankUI>();
        Press("btnClose");
        Press("btnRank");
        See<TowerBattleRankUI>();
        Press("btnClose");
        Press("btnReward");
        See<TowerRewardUI>();
        Press("btnLook");
        See<TowerLevelPassUI>();
        Press("btnClose");
        Press("btnLook", skip: 3);
        See<TowerLevelPassUI>("Nobody");
    }

    public void Top()
    {
        AtTower(clearedLevels: 149, floors: 30);
        See<TowerMainUI>();
    }

    void AtTower(int clearedLevels, int floors)
    {
        // A climb is kept as its time, so 3 floors make a list of three equal times and 0 an empty
        // list.
        AtHome(clearedLevels, player => player.TowerClimbs = [.. Enumerable.Repeat(Clock.Now.ToUnixTimeMilliseconds(), floors)]);
        this.OpenChallenge(ChallengeEntry.TOWER);
    }
}
