namespace OrvGame;

/// <summary>How the tables say when a deal is offered, and how a good is paid.</summary>
public static class Deals
{
    public const int ForNewcomers = 1, Daily = 2, Weekly = 3, Monthly = 4, OfDailyBag = 5, OfValuePacks = 6;

    /// <summary>Types of groups of value packs.</summary>
    public const int FreeGroup = 4, GroupOfVault = 5;

    /// <summary>The gifts of the daily bag; the last two are soldiers, for three and for five bought in a week.</summary>
    public const int FreeGift = 1, BoughtGift = 2, ForThree = 3, ForFive = 4;

    public const int Free = 0, ForMoney = 1, ForItems = 2, ForVideo = 3;
}
