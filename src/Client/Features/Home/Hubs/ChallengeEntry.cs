namespace OrvGame;

/// <summary>A tile of the challenges: what it is called, when it opens, and which step of the tutorial introduces it.</summary>
/// <param name="Type">Names its row of the table "challenge_enter" and its picture.</param>
public sealed record ChallengeEntry(string Type, string UnlockKey, RedDotEnum RedDot, string NameKey, string InfoKey, int Step)
{
    public const string ARENA = "arena", TOWER = "tower", SP = "species_dungeon", DAILYMONEY = "daily_gold",
        DAILYBOSS = "daily_boss", NFTARENA = "nft_arena";

    /// <summary>In the order in which their tutorial steps are offered.</summary>
    public static IReadOnlyList<ChallengeEntry> All { get; } =
    [
        new(DAILYBOSS, "daily_boss", RedDotEnum.Root_Challenge_DailyBoss,
            "ui_daily_boss_title_against", "ui_daily_boss_lab_remain", GuideStep.DailyBoss)
        {
            Refresh = ApplicationFacade.REFRESH_DAILYBOSS_ACTIVITY_DATA,
        },
        new(DAILYMONEY, "daily_money", RedDotEnum.Root_Challenge_DailyMoney,
            "ui_daily_gold_title_castlewar", "ui_daily_gold_lab_remain", GuideStep.DailyMoney)
        {
            Refresh = ApplicationFacade.REFRESH_DAILYMONEY_ACTIVITY_DATA, FunnelStep = Funnel.DailyMoneyOpened,
            LaterStep = GuideStep.FirstChallengeDailyMoney,
        },
        new(SP, "species_dungeon", RedDotEnum.Root_Challenge_SpDungeon,
            "ui_species_dungeon_lab_01", "ui_species_dungeon_lab_02", GuideStep.SpDungeon)
        {
            Refresh = ApplicationFacade.REFRESH_SP_ACTIVITY_DATA,
        },
        new(ARENA, "arena", RedDotEnum.Root_Challenge_Arena, "challenge_arena_lbl_01", "challenge_arena_lbl_02", GuideStep.Arena)
        {
            Refresh = ApplicationFacade.REFRESH_ARENA_ACTIVITY_DATA, IsTracked = true, TipKey = "ui_reward_show_01",
            ClosedKey = "arena_new_season_create_tips",
        },
        new(TOWER, "tower", RedDotEnum.Root_Challenge_Tower, "challenge_tower_lbl_01", "challenge_tower_lbl_02", GuideStep.Tower)
        {
            IsTracked = true,
        },
        new(NFTARENA, "nft_arena", RedDotEnum.Root_Challenge_NFTArena,
            "ui_nft_arena_entry_name", "ui_nft_arena_entry_rank", GuideStep.NFTArena)
        {
            Refresh = ApplicationFacade.REFRESH_NFT_ARENA_ACTIVITY_DATA, IsTracked = true, TipKey = "ui_reward_show_02",
            HasRewardButton = true,
        },
    ];

    /// <summary>The notification after which the tile shows its standing anew.</summary>
    public string? Refresh { get; init; }

    /// <summary>A line about what can be won.</summary>
    public string? TipKey { get; init; }

    /// <summary>What the tile says when the server has closed the mode.</summary>
    public string ClosedKey { get; init; } = "ui_arena_lab_14";

    public bool HasRewardButton { get; init; }

    /// <summary>Entering counts as a click of the type's name.</summary>
    public bool IsTracked { get; init; }

    public int? FunnelStep { get; init; }

    /// <summary>Whoever has had this step needs no introduction.</summary>
    public int? LaterStep { get; init; }

    public ChallengeMode Mode => Doors.Instance.Challenges[Type];

    public bool IsOpen => UnlockSystemHelper.IsFunctionUnlock(UnlockKey);

    /// <summary>The heading under which it stands, from 1.</summary>
    public int Group => TableManager.GetChallengeEnter().Values.First(row => row.Challenge == Type).ChallengeType;

    public bool OffersStep => IsOpen && !Guide.Rests(Step)
        && !(LaterStep is { } later && (Guide.IsCompleted(later) || Guide.Rests(later)));

    /// <summary>The bottom bar is to lead here. A step that a later one follows counts only once it is saved.</summary>
    public bool HasStep => OffersStep && Mode.IsReadyForGuide
        && !(LaterStep == null ? Guide.IsCompleted(Step) : PlayerProxy.Instance.IsGuideCompleted(Step));

    /// <summary>As the page lists them: by group, then by the stage that opens them.</summary>
    public static List<ChallengeEntry> Sorted()
    {
        var sorted = All.OrderBy(entry => entry.Group).ThenBy(entry => UnlockSystemHelper.GetFunctionUnlockLevel(entry.Type))
            .ToList();
        foreach (var follower in All.Where(entry => entry.IsOpen && entry.Mode.FollowsArena))
        {
            sorted.Remove(follower);
            sorted.Insert(sorted.FindIndex(entry => entry.Type == ARENA) + 1, follower);
        }
        return sorted;
    }
}
