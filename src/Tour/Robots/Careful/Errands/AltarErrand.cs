using Logic;
using OrvEngine;

namespace OrvTour;

/// <summary>Forges the cards that no longer find a place on the field into those of the next colour.</summary>
sealed class AltarErrand(CarefulRobot robot) : Errand
{
    // It pays no more than this part of the Crowns for one.
    const int SmallPart = 5;

    const int Yellow = 4;

    public override bool IsDue => Ventures.IsOpen(VenturesBuilding.altar) && robot.IsEvening && NextOffer() != null;

    public override void Run()
    {
        var altar = robot.Enter<SmeltMainUI>(VenturesBuilding.altar);
        while (NextOffer() is { } cards)
        {
            for (var turns = 0; turns < Yellow && !ShowsColourOf(cards[0]); turns++) robot.Do("rightBtn");
            foreach (var card in cards) robot.Seek<SoldierCardUI>(altar.loopGridView, shown => shown.ItemData?.ID == card.ID);
            // It asks once or twice whether that is meant.
            for (var asked = 0; asked <= 2 && !altar.busyObj.Active; asked++) robot.Do("confirmBtn");
            robot.Until(() => altar.aniObj.Active);
            robot.Look();
            robot.BackTo<SmeltMainUI>();
            robot.Do(altar.NewCardSript);
            robot.BackTo<SmeltMainUI>();
        }
    }

    static bool ShowsColourOf(Item card) => Scenes.FindAll<SoldierCardUI>()
        .Any(shown => shown.ItemData is { } other && UnitRules.ColourOf(other.TempID) == UnitRules.ColourOf(card.TempID));

    // Three of one colour and rank, that have no equal to merge with.
    static Item[]? NextOffer()
    {
        var (camp, road) = (CampManager.Instance, CampManager.Instance.GetFormation((int)FormationType.Pve));
        var offers = from card in camp.GetSoldierList()
                     where !road.Contains(card.ID) && !camp.IsCanMerge(card)
                     group card by (Colour: UnitRules.ColourOf(card.TempID) + 1, Rank: card.SoldierLevel()) into same
                     where same.Count() >= Smelting.Cards && same.Key.Colour <= Yellow
                         && Smelting.StageOf(same.Key.Colour) < CarefulRobot.Stage
                     let cards = same.Take(Smelting.Cards).ToArray()
                     let price = Smelting.Price(same.Key.Colour, cards.Select(card => card.TempID))
                     where CarefulRobot.Affords(price.Item, SmallPart * price.Amount)
                     orderby same.Key
                     select cards;
        return offers.FirstOrDefault();
    }
}
