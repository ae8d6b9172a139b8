using Logic;

namespace OrvGame;

// The ranking by laps, page by page.
public sealed partial class DiceBoardProxy
{
    public const int RankPage = 50;

    readonly List<DiceRankUserInfo> mRankList = [];

    public DiceRankUserInfo? PlayerRankInfo { get; private set; }
    public DiceRankUserInfo? PreChampionRankInfo { get; private set; }

    /// <summary>Rows count from 0, and both ends are included. A page that comes twice takes its own place.</summary>
    public void C2S_RankList(int start, int stop, Action callback, Action? failed = null)
    {
        var request = new C2S_DiceLeaderboardRange { Start = start, Stop = stop };
        Request.Send<S2C_DiceLeaderboardRange>(request, "dice_leaderboard_range", reply =>
        {
            if (start <= mRankList.Count)
            {
                mRankList.RemoveRange(start, mRankList.Count - start);
                mRankList.AddRange(reply.RankInfo);
            }
            PlayerRankInfo = reply.PlayerInfo ?? PlayerRankInfo;
            PreChampionRankInfo = reply.PreChampionInfo ?? PreChampionRankInfo;
            callback();
        }, Sending.Uncovered, onFail: _ => failed?.Invoke());
    }

    /// <summary>Fetches as many rows anew as are held, if the week is not over meanwhile. A reader keeps his place.</summary>
    public void RenewRanks() => C2S_GetDiceBoardInfo(Sending.Background, () =>
    {
        if (IsRunning) C2S_RankList(0, Math.Max(mRankList.Count, RankPage) - 1, () => { });
    });

    /// <summary>Calls back when the next page has come or has failed, and at once when there is none.</summary>
    public void LoadMoreRank(Action loadFinished)
    {
        var (last, limit) = (mRankList.LastOrDefault()?.Rank ?? 0, TableManager.GetConfig().ActivityDiceRankMax);
        if (last < limit) C2S_RankList(last, Math.Min(last + RankPage, limit) - 1, loadFinished, failed: loadFinished);
        else loadFinished();
    }

    public void ClearRankList() => mRankList.Clear();

    public int GetRankCount() => mRankList.Count;

    public DiceRankUserInfo? GetRankByIndex(int index) => mRankList.ElementAtOrDefault(index);
}
