/*
 * Lowers level locks in the loaded tables, then gives side buttons, buildings and challenges that
 * have no entry yet one that does nothing. TryAdd keeps whatever was registered before the call.
 */
namespace OrvTour;

/// <summary>Opens the doors that no feature stands behind, so that the main pages can be seen whole.</summary>
static class SampleDoors
{
    const long Season = 62 * 3_600_000L;

    public static void FillEmpty()
    {
        var doors = Doors.Instance;
        // The comparison is strict: with a MaxLevel of 100, a row at 101 drops to 1 and one at 100
        // stays.
        foreach (var row in TableManager.GetUnlock().Values.Where(row => row.UnlockCondition > TableManager.GetConfig().MaxLevel))
            row.UnlockCondition = 1;
        foreach (var row in TableManager.GetSidebar().Values) doors.SideButtons.TryAdd(row.Function, new(() => { }));
        foreach (var building in Enum.GetValues<VenturesBuilding>()) doors.Buildings.TryAdd(building, () => { });
        // Counted once, from the time of this call, and shared by the added modes outside group 1.
        var ring = new ChallengeStanding(33, PlayerProxy.Instance.GetTimeStamp() + Season, "arena_trophy");
        foreach (var entry in ChallengeEntry.All) doors.Challenges.TryAdd(entry.Type, new Mode(entry.Group == 1 ? new(2) : ring));
    }

    sealed class Mode(ChallengeStanding standing) : ChallengeMode
    {
        public override bool NeedsRequest => false;

        public override ChallengeStanding Standing => standing;

        /// <summary>
        /// Nothing is fetched, so the callback runs before this returns.
        /// </summary>
        public override void Request(Action stored) => stored();

        public override bool Enter() => false;
    }
}
