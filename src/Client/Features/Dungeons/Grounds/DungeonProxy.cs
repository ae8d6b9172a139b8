/*
 * Tracks the next level and the record army power of each species, on top of the chances that the
 * base class counts for all species together. The server's info fills both dictionaries, and won
 * fights update them afterwards, while sweeps bring only rewards. The page reads them to decide
 * which levels are locked, fought or swept.
 */
using Logic;
using OrvTable;

namespace OrvGame;

/// <summary>
/// The numbers matter: they are compared with DungeonType and used as offsets into battle and
/// formation types, with Human as 1.
/// </summary>
public enum SpeciesType { All, Human, Orcs, Elves, Undead }

/// <summary>The Proving Grounds: a ladder of levels for each species, and one pool of chances for all.</summary>
[RegisteredProxy(9)]
public sealed class DungeonProxy() : DungeonModeProxy(sMode)
{
    public const string UnlockKey = GroundsRules.Function;

    static readonly DungeonMode sMode = new("sp_dungeon", UnlockKey, RedDotEnum.Root_Challenge_SpDungeon, LootKind: 0,
        ApplicationFacade.DUNGEON_MAIN_SHOW_BUYTIMES, ApplicationFacade.DUNGEON_MAIN_UPDATE_CHALLENGETIMES,
        ApplicationFacade.REFRESH_SP_ACTIVITY_DATA);

    // By species.
    readonly Dictionary<int, long> mMaxEFTDic = [];
    /// <summary>
    /// Holds the next place to win, not the last one won. A missing species falls back to 1 if it
    /// is unlocked, else to 0.
    /// </summary>
    readonly Dictionary<int, int> mCurrentLevelDic = [];

    public static DungeonProxy Instance => Registered<DungeonProxy>();

    public override ChancePrices Prices => ChancePrices.SpeciesDungeon;

    /// <summary>The place in its ladder of the level that is next; 0 while the species is closed.</summary>
    public int GetCurrentLevel(int species) => mCurrentLevelDic.GetValueOrDefault(species,
        UnlockSystemHelper.IsFunctionUnlock(GroundsRules.FunctionOf(species)) ? 1 : 0);

    /// <summary>The power of the strongest army of this species that has won here.</summary>
    public long GetCurrentMaxEFT(int species) => mMaxEFTDic.GetValueOrDefault(species);

    /// <summary>It has never been won, and so takes no chance.</summary>
    public bool IsFirstChallenge(Tab_SpeciesDungeon level) => level.Sort == GetCurrentLevel(level.DungeonType);

    public override void C2S_Info(Action? callback, Sending how) =>
        AskInfo<S2C_SpeciesDungeonInfo>(new C2S_SpeciesDungeonInfo(), info =>
        {
            // A species that the reply leaves out then has a record of 0.
            mMaxEFTDic.Clear();
            foreach (var (species, progress) in info.Dungeons)
            {
                mMaxEFTDic[species] = progress.MaxEFT;
                mCurrentLevelDic[species] = GroundsRules.PlaceAfter(progress.LevelID);
            }
            return (info.LeftChallengTimes, info.LeftBuyTimes);
        }, callback, how);

    public override void C2S_BuyChallengeChances(Action? callback) => Buy<S2C_SpeciesDungeonBuy>(new C2S_SpeciesDungeonBuy(),
        reply => (reply.Consume, reply.LeftChallengTimes, reply.LeftBuyTimes), callback);

    /// <summary>
    /// Only a win takes a chance, and a first win is free. IsFirstChallenge has to be read here,
    /// before the reply is booked, since booking moves the next level on.
    /// </summary>
    public void Report(BattleResultInfo result, Action<IList<Item>> answered, Action<ErrorCode> failed)
    {
        var level = TableManager.GetSpeciesDungeonByID(result.battleInfo.RowId)!;
        C2S_DungeonChallenge(level, new() { LevelID = level.Id, IsSucess = result.IsWon, KilledUnits = { result.killedUnits } },
            new(Sending.ForResult, answered, failed, ShouldPay: result.IsWon, IsFree: IsFirstChallenge(level)));
    }

    /// <summary>
    /// Takes a chance each time, by the defaults of Attempt, since a sweep is not marked as free.
    /// </summary>
    public void Sweep(Tab_SpeciesDungeon level, Action<IList<Item>> answered)
    {
        TrackSweep(level.Id, FormationType.Sp1 + level.DungeonType - 1);
        C2S_DungeonChallenge(level, new() { LevelID = level.Id, IsQuick = true, IsSucess = true },
            new(Sending.Covered, answered));
    }

    /// <summary>
    /// Rewards are merged for fights and sweeps alike, but only a won fight touches the record and
    /// the ladder.
    /// </summary>
    void C2S_DungeonChallenge(Tab_SpeciesDungeon level, C2S_SpeciesDungeonChallenge request, Attempt attempt) =>
        Challenge<S2C_SpeciesDungeonChallenge>(request, attempt, reply =>
        {
            Player.MergeBags(reply.Rewards, setCurrencyAnimationData: request.IsQuick, tryAddSoldiersToFormation: true);
            if (request is { IsSucess: true, IsQuick: false })
            {
                mMaxEFTDic[level.DungeonType] = reply.MaxEFT;
                // With 4 next, a win at 4 makes 5 next; a win at 2 leaves it at 4.
                if (IsFirstChallenge(level)) mCurrentLevelDic[level.DungeonType] = level.Sort + 1;
            }
            return reply.Rewards;
        });

    /// <summary>
    /// Gives 1 however many chances are left, and 0 if there are none or the mode is closed.
    /// </summary>
    [RedDotLeaf(RedDotEnum.Root_Challenge_SpDungeon)]
    static int? CountRedDot() => sMode.IsOpen && Instance.LeftChallengeTimes > 0 ? 1 : 0;

    /// <summary>
    /// Answers 1 if nothing is asked, and 2 if a refresh is sent.
    /// </summary>
    [AfterEnterHome(130)]
    static int AfterLogin() => Instance.AskAfterLogin(leastPauses: 1);

    [OnUnlock(UnlockKey, order: 11)]
    static void Opened() => Instance.Refresh();

    [OnNewDay(40)]
    static int BeginDay()
    {
        if (sMode.IsOpen) Instance.Refresh();
        return 0;
    }
}
