namespace OrvGame;

/// <summary>The chests that get ready on the home page. Their kind is the type of their item.</summary>
public static class ChestRules
{
    public const int OfSoldiers = 14, OfHeroes = 15;

    public static readonly int[] Kinds = [OfSoldiers, OfHeroes];

    const int StepSeconds = 300;

    public static int SecondsToOpen(int chest) =>
        TableManager.GetChestByID(TableManager.GetItemByID(chest)?.MappingId ?? 0)?.CdTime ?? 0;

    /// <summary>So many videos a day shorten the wait.</summary>
    public static int VideosADay(int kind) =>
        kind == OfHeroes ? TableManager.GetConfig().HeroChestOpenCount : TableManager.GetConfig().SoldierChestOpenCount;

    /// <summary>What it costs not to wait for so many seconds.</summary>
    public static (int Item, int Count) PriceOfWaiting(int kind, int seconds)
    {
        var config = TableManager.GetConfig();
        var price = kind == OfHeroes ? config.HeroChestOpenPrice : config.SoldierChestOpenPrice;
        var ofStep = ItemHelper.ParseItemStrToIntList(price)[0];
        return (ofStep[0], ofStep[1] * StepsIn(seconds));
    }

    /// <summary>Each step that has begun is paid.</summary>
    public static int StepsIn(int seconds) => (Math.Max(0, seconds) + StepSeconds - 1) / StepSeconds;
}
