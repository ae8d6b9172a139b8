using Logic;

namespace OrvGame;

/// <summary>Some stages are milestones with a reward of their own. This knows which are claimed, and claims them.</summary>
[RegisteredProxy(41)]
public sealed class MasterChallengeProxy : Proxy<MasterChallengeProxy>
{
    readonly HashSet<int> mClaimedChallengeIds = [];
    bool mIsRequest;

    public override void OnRegister() => Request.Refusals("master_challenge_claim_reward", code => code switch
    {
        ErrorCode.MasterChallengeClaimed => "ui_glory_road_tips1",
        ErrorCode.MasterChallengeLevel => "ui_glory_road_tips2",
        _ => null,
    });

    /// <summary>Asks which milestones are claimed.</summary>
    public void C2S_GetMasterChallengeInfo(Action? callback = null, Sending? how = null) =>
        Request.Send<S2C_MasterChallengeInfo>(new C2S_MasterChallengeInfo(), "master_challenge_info", reply =>
        {
            Read(reply);
            callback?.Invoke();
        }, how);

    public void Read(S2C_MasterChallengeInfo info)
    {
        mIsRequest = true;
        mClaimedChallengeIds.Clear();
        mClaimedChallengeIds.UnionWith(info.ClaimedIdList);
        Tell(ApplicationFacade.MASTER_CHALLENGE_INFO);
    }

    /// <summary>A refusal means that the list is not what the server knows, so it is asked for again.</summary>
    public void C2S_GetMasterChallengeClaimReward(int id, Action<S2C_MasterChallengeClaimReward>? callback)
    {
        var request = new C2S_MasterChallengeClaimReward { ChallengeId = id };
        Request.Send<S2C_MasterChallengeClaimReward>(request, "master_challenge_claim_reward", reply =>
        {
            AddClaimedChallengeId(id);
            PlayerProxy.Instance.Gain(reply.Rewards);
            Tell(ApplicationFacade.MASTER_CHALLENGE_TASK_CLAIMED);
            callback?.Invoke(reply);
        }, onFail: _ => C2S_GetMasterChallengeInfo());
    }

    /// <summary>All milestones, those that are still to be had first.</summary>
    public List<int> GetChallengeIdList() => [.. TableManager.GetMasterChallenge().Keys.OrderBy(IsClaimed).ThenBy(id => id)];

    public bool IsClaimed(int id) => mClaimedChallengeIds.Contains(id);

    public void AddClaimedChallengeId(int id) => mClaimedChallengeIds.Add(id);

    /// <summary>The next milestone for the home page; 0 until the server has answered once.</summary>
    public int GetFirstChallengeTargetId()
    {
        if (!mIsRequest) return 0;
        var next = 1;
        while (IsClaimed(next)) next++;
        return Math.Min(next, TableManager.GetMasterChallenge().Count);
    }

    /// <summary>Something can be claimed.</summary>
    public bool CheckMasterChallengeRedDotShow() =>
        TableManager.GetMasterChallenge().Values.Any(row => row.Level <= PlayerProxy.Instance.ClearedLevel && !IsClaimed(row.Id));

    [RedDotLeaf(RedDotEnum.Root_MasterChallenge)]
    static int? CountRedDot() => Instance.CheckMasterChallengeRedDotShow() ? 1 : 0;

    [AfterEnterHome(180, ShapesHome = true)]
    static int AskAfterLogin()
    {
        if (UnlockSystemHelper.IsMasterChallengeUnlock()) Ask();
        return 0;
    }

    [OnUnlock("master_challenge", order: 17)]
    static void Ask() => Instance.C2S_GetMasterChallengeInfo(how: Sending.Background);

    static void Tell(string name)
    {
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_MasterChallenge);
        Notify(name);
    }
}
