namespace OrvGame;

/// <summary>
/// Steps of a new player's way, as analytics numbers them. Those that come with each stage or soldier stand in tables where
/// they are reported.
/// </summary>
public static class Funnel
{
    public const int LoggedIn = 100, Loaded = 200;
    public const int DrawPressed = 700, DrawnCardTaken = 800;
    public const int NewSoldierShown = 1210, NewSoldierLeft = 1220;
    public const int GuidedSoldierShown = 4010, GuidedSoldierLeft = 4020;
    public const int WarChestOpened = 5110, WarChestLeft = 5120;
    public const int ChapterWon = 6800, ChapterRewardShown = 6900, ChapterRewardLeft = 7000, NextChapterShown = 7100;
    public const int HeroChestOpened = 6910, HeroChestLeft = 6920;
    public const int MapLeft = 7200;
    public const int SkillUsed = 7600;
    public const int TasksOpened = 7810, TasksLeft = 7820;
    public const int VenturesOpened = 8910, LotteryOpened = 8920, LotteryDrawn = 8930, LotteryLeft = 8940;
    public const int ChallengesOpened = 11000, DailyMoneyOpened = 11200, DailyMoneyChosen = 11300;
}
