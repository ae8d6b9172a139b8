namespace OrvGame;

/// <summary>What a side button leads to. Its feature gives it with <see cref="SideButtonAttribute"/>.</summary>
public sealed record SideFunction(Action Open)
{
    /// <summary>For a key that the table names and this program does not know: its button shows and does nothing.</summary>
    public static SideFunction None { get; } = new(() => { });

    /// <summary>What the feature needs besides its stage: data, a running event.</summary>
    public Func<bool>? IsOpen { get; init; }

    /// <summary>Whether the button moves and shines, where its red dot is not to decide that.</summary>
    public Func<bool>? IsLively { get; init; }
}

/// <summary>
/// What holds for a side button whatever its feature says: the stage that it waits for, and how a tap is tracked.
/// </summary>
sealed record SideRule(Func<bool>? IsUnlocked = null, string? Tracking = null, int? FunnelStep = null)
{
    /// <summary>The tutorial's steps that ask for a tap on the button.</summary>
    public int[] GuideSteps { get; init; } = [];

    static readonly Dictionary<string, SideRule> sAll = new()
    {
        ["tast"] = new(Tracking: "home_task", FunnelStep: Funnel.TasksOpened) { GuideSteps = [GuideStep.Task] },
        ["first_purchase"] = new(UnlockSystemHelper.IsShopUnlock, "home_first_purchase"),
        ["dice_board"] = new(UnlockSystemHelper.IsActivityDiceUnlock),
        ["setting"] = new(Tracking: "home_setting"),
        ["level_reward"] = new(
            () => UnlockSystemHelper.IsLevelRewardUnlock() && PlayerLevelDataManager.Instance.IsRequested, "home_level_reward"),
        ["bag"] = new(UnlockSystemHelper.IsBagUnlock, "home_bag") { GuideSteps = [GuideStep.Bag] },
        ["activity"] = new(Tracking: "home_event") { GuideSteps = [GuideStep.SignIn, GuideStep.Activity] },
        ["buy_trs"] = new(() => !Global.IsVerifiedVersion() && UnlockSystemHelper.IsTRSExchangeEntranceUnlock()),
        ["web_activity"] = new(() => !Global.IsVerifiedVersion() && UnlockSystemHelper.IsWebActivityUnlock()),
        ["special_offer"] = new(Tracking: "home_special_offer"),
        ["mail"] = new(UnlockSystemHelper.IsEmailUnlock, "home_mail") { GuideSteps = [GuideStep.Email] },
        ["announcement"] = new(UnlockSystemHelper.IsAnnouncementUnlock),
    };

    public static SideRule Of(string key) => sAll.GetValueOrDefault(key) ?? new();
}
