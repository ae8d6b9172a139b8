/*
 * Walks a new player from loading into the first battle, and a settled one at home into a
 * maintenance that the server announces.
 */
using Account;

namespace OrvTour;

sealed class StartTour : Tour
{
    public void NewPlayer()
    {
        Begin();
        See<LoadingContainer>(after: 0);
        See<MainBattleUI>(after: 2);
    }

    public void Maintenance()
    {
        AtHome(clearedLevels: 5);
        var start = Clock.Now.ToUnixTimeMilliseconds();
        Server.Maintain(new ServerMaintainInfo { StartAt = start, EndAt = start + 2 * TimeSpan.MillisecondsPerHour });
        UntilServer(Shows<ServerMaintainUI>);
        See<ServerMaintainUI>();
    }
}
