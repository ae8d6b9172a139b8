/*
 * Answers the requests about the tower from two sources: the player's own TowerClimbs and a
 * ranking that sets the player among the rivals. The length of TowerClimbs is the player's highest
 * floor, and the entry at floor - 1 is when that floor was won. Climb and SetFloor change that
 * list, and the ranking is then asked again with the new length. Claim goes by the best floor of
 * anybody, so it can pay for floors the player has not won.
 */
using Logic;

namespace OrvServer;

partial class Player
{
    // When each floor was won, from the first on.
    public List<long> TowerClimbs { get; set; } = [];

    // The floors whose reward for everybody was taken.
    public HashSet<int> ClaimedTowerFloors { get; set; } = [];
}

/// <summary>The Beacon Tower: its floors are won in order, and its rewards open when anybody has come far enough.</summary>
class TowerHandlers : Handlers
{
    const string Function = "tower";
    const int TowerId = 1;
    const int LongestPage = 51, FirstPassers = 5, PlayersOfFloor = 20;

    /// <summary>
    /// MaxLevel is the best floor of anybody; the player's own is in SelfInfo.
    /// </summary>
    [Handles("logic-tower_info", Function = Function)]
    S2C_TowerInfo Look(Player player, C2S_TowerInfo request) => new()
    {
        TowerID = TowerId, MaxLevel = BestFloor(player), TakedLevelIdx = { player.ClaimedTowerFloors },
        SelfInfo = OwnRecord(player),
    };

    [Handles("logic-tower_climb", Function = Function)]
    S2C_TowerClimb Climb(Player player, C2S_TowerClimb fight)
    {
        // With 4 floors won only floor 5 is accepted. A repeated or skipped floor is refused,
        // which keeps the list without gaps and its length equal to the highest floor.
        if (TableManager.GetTowerByID(fight.LevelIdx) is not { } floor || floor.Id != player.TowerClimbs.Count + 1)
            throw new Refusal($"Floor {fight.LevelIdx} is not next");

        var coins = KillCoins.Count(fight.KilledUnits, Game.Levels.Enemies(floor.ProgramLevel)) * KillCoins.Each(100, extra: 0);
        // This comes before OwnRecord, so that the answer already shows the new floor.
        player.TowerClimbs.Add(Now);
        var paid = player.Bag.Add([.. Rewards(floor.Reward), (Coins, coins)], Now);
        return new() { Rewards = { paid }, SelfInfo = OwnRecord(player) };
    }

    [Handles("logic-tower_range", Function = Function)]
    S2C_TowerRange Range(Player player, C2S_TowerRange request)
    {
        // Both ends count, so 0 to 50 gives 51 rows, and a stop before the start gives none. The
        // cast to long keeps the subtraction from overflowing.
        var count = (int)Math.Clamp((long)request.Stop - request.Start + 1, 0, LongestPage);
        return new() { UserInfo = { RankingOf(player).Page(request.Start, count).Select(row => RecordOf(player, row)) } };
    }

    /// <summary>
    /// A floor asked for twice is answered once, and one that nobody has won adds no entry.
    /// </summary>
    [Handles("logic-tower_rewards_info", Function = Function)]
    S2C_TowerRewardsInfo FirstPlayers(Player player, C2S_TowerRewardsInfo request) => new()
    {
        MaxLevel = BestFloor(player),
        Infos = { request.LevelIdxes.Distinct().SelectMany(floor => FirstOn(player, floor, count: 1)) },
    };

    [Handles("logic-tower_take_rewards", Function = Function)]
    S2C_TowerTakeRewards Claim(Player player, C2S_TowerTakeRewards request)
    {
        var rewards = new List<(int, long)>();
        foreach (var floor in request.LevelIdx)
        {
            var row = TableManager.GetTowerSeverReward().Values.FirstOrDefault(row => row.NeedTowerLevel == floor);
            if (row == null || floor > BestFloor(player)) throw new Refusal($"No reward is open on floor {floor}");
            // Add is false for a floor already in the set, so a floor listed twice in one request
            // is refused too.
            if (!player.ClaimedTowerFloors.Add(floor)) throw new Refusal($"The reward of floor {floor} is taken");
            rewards.AddRange(Rewards(row.Reward));
        }
        return new() { Rewards = { player.Bag.Add(rewards, Now) } };
    }

    [Handles("logic-tower_level_pass", Function = Function)]
    S2C_TowerLevelPass Passers(Player player, C2S_TowerLevelPass request) =>
        new() { UsersInfo = { FirstOn(player, request.LevelIdx, FirstPassers) } };

    // Those who have only just passed tell best what army the floor takes.
    [Handles("logic-tower_level_info", Function = Function)]
    S2C_TowerLevelInfo Winners(Player player, C2S_TowerLevelInfo request) => new()
    {
        UsersInfo =
        {
            WinnersOf(player, request.LevelIdx).TakeLast(PlayersOfFloor)
                .Select(row => RecordOf(player, row with { Score = request.LevelIdx })),
        },
    };

    [GameMaster("set_tower_level")]
    void SetFloor(Player player, int won)
    {
        won = Math.Clamp(won, 0, TableManager.GetTower().Count);
        // With 3 floors won, setting 5 gains the fourth and fifth, which are dated now and paid.
        // Setting 2 gains nothing and only shortens the list.
        var gained = TableManager.GetTower().Values.Take(won).Skip(player.TowerClimbs.Count).ToList();
        player.TowerClimbs = [.. player.TowerClimbs.Take(won), .. gained.Select(_ => Now)];
        var rewards = player.Bag.Add(gained.SelectMany(floor => Rewards(floor.Reward)), Now);
        Push("logic-tower_climb", new S2C_TowerClimb { SelfInfo = OwnRecord(player), Rewards = { rewards } });
    }

    Ranking RankingOf(Player player) => RivalsOf(player).Tower(player.TowerClimbs.Count);

    /// <summary>
    /// The ranking has the best first and includes the player, so the first row exists even if
    /// nobody has won a floor.
    /// </summary>
    int BestFloor(Player player) => RankingOf(player).Rows[0].Score;

    /// <summary>
    /// TakeWhile depends on the rows falling in score. A floor that the table lacks has no winners.
    /// </summary>
    IEnumerable<Standing> WinnersOf(Player player, int floor) =>
        TableManager.GetTowerByID(floor) == null ? [] : RankingOf(player).Rows.TakeWhile(row => row.Score >= floor);

    /// <summary>
    /// Ordered by when this floor was won, not by rank. The score is replaced by the floor, so that
    /// RecordOf gives the time of this floor and not of the winner's best.
    /// </summary>
    IEnumerable<TowerOtherUserInfo> FirstOn(Player player, int floor, int count) => WinnersOf(player, floor)
        .OrderBy(row => WonAt(player, row.Rival, floor)).Take(count)
        .Select((row, earlier) => RecordOf(player, new(earlier + 1, row.Rival, floor)));

    TowerOtherUserInfo OwnRecord(Player player) => RecordOf(player, RankingOf(player).Own);

    /// <summary>
    /// Places count from 1 and Rank from 0. A row without a rival is the player, whose power is
    /// that of the Pve formation.
    /// </summary>
    TowerOtherUserInfo RecordOf(Player player, Standing row) => new()
    {
        Base = CardOf(player, row.Rival), Rank = row.Place - 1, Level = row.Score,
        Timestamp = WonAt(player, row.Rival, row.Score),
        CombatEFT = row.Rival?.Power ?? PowerOf(player, FormationType.Pve),
    };

    /// <summary>
    /// Without a rival the player's list is read, where floor 3 is at index 2. Floor 0 means
    /// nothing won yet and would otherwise read index -1.
    /// </summary>
    static long WonAt(Player player, Rival? rival, int floor) =>
        floor == 0 ? 0 : rival?.ReachedTowerFloorAt(floor) ?? player.TowerClimbs[floor - 1];
}
