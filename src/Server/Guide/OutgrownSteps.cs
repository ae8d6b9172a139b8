using static OrvGame.GuideStep;

namespace OrvServer;

/// <summary>What somebody who has played without the tutorial need not be shown any more.</summary>
static class OutgrownSteps
{
    // Whoever has won so many stages since a feature opened has found it.
    const int StagesToOutgrow = 5;

    static readonly Dictionary<string, int[]> StepsOfFunction = new()
    {
        ["drawcard"] = [FirstSkill, HeroChangePos, CardUnlock],
        ["merge"] = [FirstMerge, SoldierBox, GuideStep.LineUp],
        ["idle_reward"] = [CollectGoldBox, CollectGold, HeroBox, HeroExchange],
        ["mail"] = [Email],
        ["bag"] = [GuideStep.Bag],
        ["fast_idle_reward"] = [FastIdle],
        ["task"] = [GuideStep.Task],
        ["btn"] = [Shop],
        ["lottery"] = [GuideStep.Lottery, LotteryByGold, LotteryByDiamond],
        ["sign_in"] = [SignIn],
        ["seven_day"] = [SevenDay],
        ["daily_money"] = [DailyMoney, FirstChallengeDailyMoney, FirstBattleDailyMoney],
        ["altar"] = [Smelt],
        ["species_dungeon"] = [SpDungeon],
        ["tower"] = [Tower],
        ["custom_formation"] = [Presets],
        ["arena"] = [Arena],
        ["daily_boss"] = [DailyBoss],
        ["battle_hall"] = [HallWelcome, HallInspire, HallMorale, HallMoraleNext, HallFlagChooseDes, HallFlagChoose],
        ["nft_arena"] = [NFTArena, NFTArenaDesFirst, NFTArenaChallenge, NFTArenaLineUp, NFTArenaDesEnd],
    };

    /// <summary>The first battle, and the steps of all that opened long before this stage.</summary>
    public static IEnumerable<int> At(int stage) => TableManager.GetUnlock().Values
        .Where(row => row.UnlockCondition + StagesToOutgrow < stage)
        .SelectMany(row => StepsOfFunction.GetValueOrDefault(row.Function, []))
        .Append(FirstBattle);
}
