using OrvEngine;

namespace OrvTour;

/// <summary>Opens the chests whose time is up, and pays for the waiting ones once their cards are worth it.</summary>
sealed class ChestsErrand(CarefulRobot robot) : Errand
{
    const int WorthPrismsFrom = 50, MostPrisms = 50;

    public override bool IsDue => Scenes.FindAll<HomeChest>().Any(chest => chest.IsReady || IsWorthHurrying(chest));

    public override bool IsQuick => true;

    public override void Run()
    {
        while (Scenes.FindAll<HomeChest>().FirstOrDefault(chest => chest.IsReady || IsWorthHurrying(chest)) is { } next)
        {
            robot.Do(next.chestBtn);
            if (Scenes.Find<DisplayBoxDetailUI>() is { } detail) robot.Do(detail.coinBtnImage);
            robot.ComeHome();
        }
    }

    // The last one opens by itself until the next sitting.
    static bool IsWorthHurrying(HomeChest chest) => chest is { Kind: UIBoxType.Soilder, Count: > 1 }
        && CarefulRobot.Stage > WorthPrismsFrom && CarefulRobot.Affords(Prisms, MostPrisms);
}
