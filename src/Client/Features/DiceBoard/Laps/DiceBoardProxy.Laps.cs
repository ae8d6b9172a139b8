/*
 * Keeps which lap rewards are claimed on the free and the purchased track, and sends the claims.
 * The reply to C2S_DiceRoundRewardInfo replaces the whole map, while claim replies go through
 * BookClaim and overwrite just the laps they name. The queries combine this map with CircleCount
 * and IsPurchased from the same proxy, so they depend on both the board info and the lap info.
 */
using Logic;

namespace OrvGame;

// The rewards of the laps, on a free and on a purchased track.
public sealed partial class DiceBoardProxy
{
    /// <summary>
    /// Keyed by lap; a lap without an entry counts as unclaimed on both tracks.
    /// </summary>
    readonly Dictionary<int, RoundRewardClaimed> mRoundRewardClaimedMap = [];

    public bool IsPurchased { get; private set; }
    /// <summary>
    /// Guards the red dot and the claim bar: before the first reply the map is empty, and complete
    /// laps would look unclaimed.
    /// </summary>
    public bool IsLoadedClaimedInfo { get; private set; }

    public void C2S_DiceRoundRewardInfo(Action? callBack = null) =>
        Request.Send<S2C_DiceRoundRewardInfo>(new C2S_DiceRoundRewardInfo(), "dice_round_reward_info", reply =>
        {
            (IsPurchased, IsLoadedClaimedInfo) = (reply.IsPurchased, true);
            mRoundRewardClaimedMap.Clear();
            AddClaimedInfoMap(reply.ClaimedInfo);
            callBack?.Invoke();
            FreshRedDot();
        }, Sending.Uncovered);

    public void C2S_DiceRoundRewardClaim(int roundID, bool isPurchase, bool isAll, Action<IList<Item>> callBack)
    {
        // For a lap beyond the list, GetClaimRoundIdList gathers the open ones up to it. If 10
        // laps were listed, lap 13 with 12 already claimed would send 11 and 13.
        var request = new C2S_DiceRoundRewardClaim
        {
            RoundIds = { GetClaimRoundIdList(roundID, isPurchase, isAll) }, IsPurchase = isPurchase, IsAll = isAll,
        };
        Request.Send<S2C_DiceRoundRewardClaim>(request, "dice_round_reward_claim",
            reply => BookClaim(reply.ClaimedInfo, reply.Reward, callBack));
    }

    public void C2S_DiceRoundRewardClaimAll(Action<IList<Item>> callBack) =>
        Request.Send<S2C_DiceRoundRewardClaimAll>(new C2S_DiceRoundRewardClaimAll(), "dice_round_reward_claim_all",
            reply => BookClaim(reply.ClaimedInfo, reply.Reward, callBack));

    public bool IsHaveUnClaimedRoundReward() => IsLoadedClaimedInfo && Laps(1, CircleCount).Any(IsUnclaimed);

    /// <summary>The last complete lap when all is claimed, and never less than 1.</summary>
    public int GetFirstUnClaimedRoundId() => Laps(1, CircleCount).FirstOrDefault(IsUnclaimed, Math.Max(1, CircleCount));

    public bool CheckRoundRewardIsClaimed(int roundId, bool isPurchase) =>
        mRoundRewardClaimedMap.TryGetValue(roundId, out var claimed) && (isPurchase ? claimed.ExtRewarded : claimed.Rewarded);

    /// <summary>The complete laps from this one on whose reward on a track is not claimed, bought or not.</summary>
    public int GetOverlayCanClaimCount(int startCount, bool isPurchase) =>
        Laps(startCount, CircleCount).Count(lap => !CheckRoundRewardIsClaimed(lap, isPurchase));

    /// <summary>A listed lap is claimed alone, a later one together with all others beyond the list.</summary>
    public List<int> GetClaimRoundIdList(int roundId, bool isPurchase, bool isAll) => roundId <= DiceBoardRules.ListedLaps
        ? [roundId]
        :
        [
            .. Laps(DiceBoardRules.ListedLaps + 1, roundId)
                .Where(lap => isAll ? IsUnclaimed(lap) : !CheckRoundRewardIsClaimed(lap, isPurchase)),
        ];

    public void AddClaimedInfoMap(IDictionary<int, RoundRewardClaimed> newClaimedInfo)
    {
        foreach (var (lap, claimed) in newClaimedInfo) mRoundRewardClaimedMap[lap] = claimed;
    }

    /// <summary>
    /// Both ends count: Laps(1, 3) gives 1, 2, 3. Laps(1, 0) is empty, and the floor of 0 keeps
    /// Range from throwing on a negative count.
    /// </summary>
    static IEnumerable<int> Laps(int first, int last) => Enumerable.Range(first, Math.Max(0, last - first + 1));

    /// <summary>
    /// The purchased reward counts only once the track is bought; the free one counts either way.
    /// </summary>
    bool IsUnclaimed(int lap) =>
        !CheckRoundRewardIsClaimed(lap, isPurchase: false) || IsPurchased && !CheckRoundRewardIsClaimed(lap, isPurchase: true);

    /// <summary>
    /// The claims are booked before the callback, which asks again what is still unclaimed.
    /// </summary>
    void BookClaim(IDictionary<int, RoundRewardClaimed> claimed, IList<Item> reward, Action<IList<Item>> callBack)
    {
        AddClaimedInfoMap(claimed);
        Player.Gain(reward);
        callBack(reward);
        FreshRedDot();
    }
}
