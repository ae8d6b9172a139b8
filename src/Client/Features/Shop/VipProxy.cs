using System.Globalization;
using Logic;

namespace OrvGame;

/// <summary>The player's privileges, and what each of them gives. The server replaces the whole list when one changes.</summary>
[RegisteredProxy(35)]
public sealed class VipProxy : Proxy<VipProxy>
{
    IReadOnlyList<Privilege> privileges = [];

    /// <summary>As the number yyyymmdd.</summary>
    public static int Today => int.Parse($"{TimeUtils.LocalNow:yyyyMMdd}", CultureInfo.InvariantCulture);

    public override void OnRegister()
    {
        PlayerProxy.Instance.ReadLogin(login => SetPrivileges(login.UserData.Privileges));
        Request.Hear<S2C_NoticePrivilegeChange>("notice_privilege_change", push =>
        {
            var longerIdle = GetIdleTimeSecondsAdded();
            SetPrivileges(push.Privileges);
            // How long the war chest has filled is counted back from when it is full.
            if (GetIdleTimeSecondsAdded() != longerIdle) StagedRequests.Send(() => PlayerProxy.AskForIdleReward());
            Notify(ApplicationFacade.VIP_CHARGE_PANEL_UPDATE);
        });
    }

    public void SetPrivileges(IEnumerable<Privilege> all)
    {
        privileges = [.. all];
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_FastIdel);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_SpecialOffer_VipCharge);
        Notify(ApplicationFacade.BUY_IDLE_REWARD_TOMORROW_FRESH);
    }

    /// <summary>For the debug console: one of each privilege, which the server knows nothing of.</summary>
    public void Test() => SetPrivileges(
    [
        .. privileges,
        new() { Id = 1 }, new() { Id = 2 }, new() { Id = 3, EndTime = 1671507118000 }, new() { Id = 4 },
        new() { Id = 5, Para = new() { I = 2 } }, new() { Id = 6 }, new() { Id = 7 },
    ]);

    public Privilege? GetPrivilege(PrivilegeCategory privilege) => privileges.FirstOrDefault(held => held.Id == (int)privilege);

    /// <summary>Multiplies the coins of a stage, as long as the privilege's battles last.</summary>
    public int GetKillCoinFactor() =>
        GetKillCoinFactorLimit() != 0 ? (int)ValueOf(PrivilegeCategory.Level_Coin_Add, 1) : 1;

    public int GetKillCoinFactorLimit() => ParamOf(PrivilegeCategory.Level_Coin_Add_Limit_Times);

    public float GetBattleSpeedUp() => ValueOf(PrivilegeCategory.Battle_speed_up, 1);

    /// <summary>Stages that are fought one after the other without a tap.</summary>
    public int GetMaxKeepOnBattleCount() => (int)ValueOf(PrivilegeCategory.Level_Keep_On_Battle, 0);

    public int GetIdleTimeSecondsAdded() => (int)ValueOf(PrivilegeCategory.Add_Idle_Chest_Time, 0);

    public int GetBuyIdleChestFreeChanceAdded() => ParamOf(PrivilegeCategory.Add_Free_Fast_Idle_Reward);

    /// <summary>Takes a free chance if one is left. The server counts for itself.</summary>
    public bool CheckAndConsumeIdleFreeChances()
    {
        if (GetBuyIdleChestFreeChanceAdded() <= 0) return false;
        GetPrivilege(PrivilegeCategory.Add_Free_Fast_Idle_Reward)!.Para.I--;
        return true;
    }

    /// <summary>Somebody without the pass has asked for one of its privileges: tells where it is sold, or from when on.</summary>
    public static void TellWhereSold(string key)
    {
        if (UnlockSystemHelper.IsFunctionUnlock("vip_charge")) Toast(key);
        else UIManager.Instance.EnqueueMsg(I18N.T("ui_common_colon", "num", I18N.T("vip_card_title"))
            + UnlockSystemHelper.LockedText("vip_charge"));
    }

    /// <summary>The buff of the player's stage.</summary>
    public List<int> GetBuffIds()
    {
        if (GetPrivilege(PrivilegeCategory.Level_Buff) == null) return [];
        return Privileges.BuffAt(PlayerProxy.Instance.CurrentLevel.Value) is { } buff ? [buff] : [];
    }

    /// <summary>Nothing runs, and the player has not looked at the offer today.</summary>
    public bool CheckVipChargeRedDotShow()
    {
        var now = PlayerProxy.Instance.GetTimeStamp();
        if (GetPrivilege(PrivilegeCategory.Level_Keep_On_Battle) is { } card && card.EndTime >= now) return false;
        return Today != UserDataManager.Instance.UserDataByID.VipChargeRecodeDate;
    }

    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_SpecialOffer_VipCharge)]
    static int? CountRedDot() => UnlockSystemHelper.IsFunctionUnlock("vip_charge") && Instance.CheckVipChargeRedDotShow() ? 1 : 0;

    int ParamOf(PrivilegeCategory privilege) => GetPrivilege(privilege)?.Para?.I ?? 0;

    // A privilege without a readable row gives what everybody has.
    float ValueOf(PrivilegeCategory privilege, float without) => GetPrivilege(privilege) != null
        && float.TryParse(Privileges.ValueOf(privilege), CultureInfo.InvariantCulture, out var value) ? value : without;
}
