namespace OrvGame;

/// <summary>The rows of the guide table that code fires or asks about.</summary>
public static class GuideStep
{
    // Battle and camp.
    public const int FirstBattle = 2, FirstSkill = 4, FirstMerge = 6, DrawCard = 7, Reinforce = 8, HeroExchange = 10,
        HeroChangePos = 12, SoldierChangePos = 31, FirstBattleDailyMoney = 41, SecondBattle = 42, FirstDraw = 57, LineUp = 59,
        Presets = 61;

    // The home page.
    public const int HomeBattle = 1, SoldierBox = 5, HeroBox = 9, CollectGoldBox = 11, Bag = 13, Email = 14,
        RightSidebar = 15, LeftSidebar = 16, FastIdle = 17, Task = 18, SignIn = 21, SevenDay = 22, Activity = 28,
        HomeHint = 35, FirstPurchase = 40, CollectGold = 43, CardUnlock = 58;

    // The bar at the lower edge.
    public const int Shop = 19, Ventures = 26, Challenge = 27, ShopBackToHome = 32, VenturesBackToHome = 33,
        ChallengeBackToHome = 34, HeroTraining = 60;

    // Ventures.
    public const int Lottery = 20, Smelt = 24, LotteryByGold = 29, LotteryByDiamond = 30, BattleHall = 49;

    // Challenges.
    public const int Arena = 23, Tower = 25, SpDungeon = 36, DailyMoney = 37, DailyBoss = 38, FirstChallengeDailyMoney = 39,
        NFTArena = 44;

    // The first visits to the Triad Ring and to the battle hall.
    public const int NFTArenaDesFirst = 45, NFTArenaChallenge = 46, NFTArenaLineUp = 47, NFTArenaDesEnd = 48;
    public const int HallWelcome = 50, HallInspire = 51, HallMorale = 52, HallMoraleNext = 53, HallSetFlag = 54,
        HallFlagChooseDes = 55, HallFlagChoose = 56;
}
