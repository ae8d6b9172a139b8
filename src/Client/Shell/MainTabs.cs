namespace OrvGame;

/// <summary>What the pages behind the bottom bar have to offer, and where the tutorial leads next.</summary>
public static class MainTabs
{
    /// <summary>Something on the page is open to the player.</summary>
    public static bool HasOffer(MainChromeTap tap) => tap switch
    {
        MainChromeTap.Shop => UnlockSystemHelper.IsShopUnlock(),
        MainChromeTap.Venture => Enum.GetValues<VenturesBuilding>().Any(Ventures.IsOpen),
        MainChromeTap.Challenge => ChallengeEntry.All.Any(entry => entry.IsOpen),
        _ => true,
    };

    /// <summary>The page with the most urgent tutorial step that is still to come; none if the hubs have none left.</summary>
    public static MainChromeTap PageOfNextStep()
    {
        if (Ventures.HasLotteryStep || Ventures.HasAltarStep) return MainChromeTap.Venture;
        if (ChallengeEntry.All.Any(entry => entry.HasStep)) return MainChromeTap.Challenge;
        return Ventures.HasHallStep ? MainChromeTap.Venture : MainChromeTap.None;
    }
}
