/*
 * Claims a milestone that 20 cleared levels have already earned.
 */
namespace OrvTour;

sealed class MilestonesTour : Tour
{
    public void Claim()
    {
        AtHome(clearedLevels: 20);
        Press("masterChallengeBtn");
        See<MasterChallengeUI>();
        Press("receiveBtn");
        See<CommonRewardUI>();
    }
}
