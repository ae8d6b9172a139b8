namespace OrvGame;

/// <summary>What the pages behind the bottom bar have to offer, and where the tutorial leads next.</summary>
public static class MainTabs
{
    /// <summary>Something on the page is open to the player.</summary>
    public static bool HasOffer(MainChromeTap tap) => Doors.Instance.Pages.ContainsKey(tap) && tap switch
    {
        MainChromeTap.Shop => UnlockSystemHelper.IsShopUnlock(),
        MainChromeTap.Venture => Enum.GetValues<VenturesBuilding>().Any(Ventures.IsOpen),
        MainChromeTap.Challenge => ChallengeEntry.All.Any(entry => entry.IsOpen),
        _ => true,
    };

    /// <summary>The page with the most urgent lesson that the player has not had; none if the hubs have no lesson left.</summary>
    public static MainChromeTap PageOfNextLesson()
    {
        if (Ventures.HasLotteryLesson || Ventures.HasAltarLesson) return MainChromeTap.Venture;
        if (ChallengeEntry.All.Any(entry => entry.HasLesson)) return MainChromeTap.Challenge;
        return Ventures.HasHallLesson ? MainChromeTap.Venture : MainChromeTap.None;
    }
}
