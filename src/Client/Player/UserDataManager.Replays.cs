namespace OrvGame;

// How often each level was fought again, for analytics. To record is to count a new fight; the first one is number 0.
public sealed partial class UserDataManager
{
    static UserData Counts => Instance.UserData;

    public static int RecordLevelRePlayTimes(int stage) => Record(Counts.LevelRetryCount, stage);
    public static int GetLevelReplayTimes(int stage) => Replays(Counts.LevelRetryCount, stage);

    public static int RecordTowerReplayTimes(int floor) => Record(Counts.TowerRetryCount, floor);
    public static int GetTowerReplayTimes(int floor) => Replays(Counts.TowerRetryCount, floor);

    public static int RecordSpReplayTimes(int level) => Record(Counts.SpRetryCount, level);
    public static int GetSpReplayTimes(int level) => Replays(Counts.SpRetryCount, level);

    public static int RecordDailyMoneyReplayTimes(int difficulty) => Record(Counts.DailyMoneyRetryCount, difficulty);
    public static int GetDailyMoneyReplayTimes(int difficulty) => Replays(Counts.DailyMoneyRetryCount, difficulty);

    public static int RecordDailyBossReplayTimes(int difficulty) => Record(Counts.DailyBossRetryCount, difficulty);
    public static int GetDailyBossReplayTimes(int difficulty) => Replays(Counts.DailyBossRetryCount, difficulty);

    static int Record(Dictionary<int, int> counts, int level) =>
        counts[level] = counts.TryGetValue(level, out var before) ? before + 1 : 0;

    // Whoever asks has fought there at least once.
    static int Replays(Dictionary<int, int> counts, int level) => counts[level] = counts.GetValueOrDefault(level);
}
