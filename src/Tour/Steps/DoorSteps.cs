using OrvEngine;

namespace OrvTour;

/// <summary>The ways from the home page to the features.</summary>
static class DoorSteps
{
    /// <summary>Goes from a main page into a building of the quarters.</summary>
    public static void OpenBuilding(this Playthrough game, VenturesBuilding building)
    {
        game.Press(MainChromeTap.Venture);
        game.Press<VenturesItem>(item => item.building == building);
    }

    /// <summary>Goes from a main page to that of a mode, by its tile of the challenges.</summary>
    public static void OpenChallenge(this Playthrough game, string type)
    {
        game.Press(MainChromeTap.Challenge);
        // The last tile lies below the edge of the screen.
        if (type == ChallengeEntry.NFTARENA)
        {
            game.Drag("scrollRect", 0, 600, hold: .2f);
            game.Play(seconds: 1);
        }
        game.Press<ChallengeItem>(tile => tile.mChallengeType == type && tile.mState == ChallengeItem.State.Loaded);
    }

    /// <summary>Presses a button at the side of the home page, pulling its column first where it lies beyond the edge.</summary>
    public static void PressSideButton(this Playthrough game, string key)
    {
        var name = $"prefab_side_btn_{key}";
        if (Scenes.FindAll<HomeSidebarItem>().FirstOrDefault(button => button.Name == name) is { } button && !IsInSight(button))
        {
            var column = button.Object.GetInParents<ScrollView>()!;
            var held = column.Object.GetAllInChildren<HomeSidebarItem>(inactive: false).First(IsInSight);
            var way = held.Object.Rect.Middle.Y - button.Object.Rect.Middle.Y;
            game.Drag(held.Name, 0, way * Screen.UnitsPerWorld);
            game.Play(seconds: 1);
        }
        game.Press(name);

        static bool IsInSight(HomeSidebarItem button) =>
            ClipRect.Of(button.Object.GetInParents<ScrollView>()!.Object.Rect).Contains(button.Object.Rect.Middle);
    }

    public static void OpenOffer(this Playthrough game, string page)
    {
        game.PressSideButton("special_offer");
        game.TurnToOffer(page);
    }

    public static void TurnToOffer(this Playthrough game, string page) =>
        game.Press<SpecialOfferMenuItem>(tab => tab.GetMenuType == page);

    public static void OpenHall(this Playthrough game)
    {
        game.OpenBuilding(VenturesBuilding.battle_hall);
        game.Until<BattleHallUI>();
    }

    public static void OpenMusterHall(this Playthrough game)
    {
        game.OpenBuilding(VenturesBuilding.lottery);
        game.Until<LotteryUI>();
    }

    public static void OpenVault(this Playthrough game)
    {
        game.Until(() => ActivityLotteryProxy.Instance.IsLotteryOpen(ActivityLotteryProxy.Vault));
        game.OpenOffer(ActivityLotteryProxy.PageName);
        game.Until<HeroDrawPanelUI>();
    }

    public static void PressTab(this Playthrough game, string name) =>
        game.Press<SingleToggleButton>(tab => tab.Object.Name == name);
}
