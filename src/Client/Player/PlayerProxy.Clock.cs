using OrvEngine;
using static OrvGame.GameDay;

namespace OrvGame;

// The server's clock, which all rules go by, and the deadlines of the day on it. Times are milliseconds since 1970.
public sealed partial class PlayerProxy
{
    const long Never = -1;

    double realTimeSinceLogin;

    public long ServerTS { get; private set; }

    /// <summary>The game's day ends.</summary>
    public long NextDayTimeStamp { get; set; }

    /// <summary>The calendar's day ends, and the account is a day older.</summary>
    public long NextDayLogTimeStamp { get; private set; }

    /// <summary>The heroes of the player's wallet are looked at again; -1 when that is switched off.</summary>
    public long RefreshNFTTimeStamp { get; private set; } = Never;

    public long GetTimeStamp() => ServerTS + (long)((Time.RealNow - realTimeSinceLogin) * Second);

    public int GetTotalSecondsToNextDay() => (int)((NextDayTimeStamp - GetTimeStamp()) / Second);

    /// <summary>Sets both deadlines anew. A few seconds by chance keep all players from asking at once.</summary>
    public void CaculateReStartTimeStamp()
    {
        var now = GetTimeStamp();
        NextDayTimeStamp = Next(GameConstant.RESTART_TIME_OFFSET * Hour);
        NextDayLogTimeStamp = Next(0);

        long Next(long offset)
        {
            var seconds = (Day - (now - offset) % Day) / Second;
            return now + (seconds + GameHost.Current.Random.Next(6, 13)) * Second;
        }
    }

    public void ResetNftItemRefreshTime()
    {
        var minutes = TableManager.GetConfig().SyncDataTimeForToken;
        RefreshNFTTimeStamp = minutes == 0 ? Never : GetTimeStamp() + minutes * Minute;
    }

    /// <summary>Once a second: tells of the deadlines that have passed, each once.</summary>
    public void CheckDeadlines()
    {
        if (RefreshNFTTimeStamp != Never && GetTimeStamp() >= RefreshNFTTimeStamp)
        {
            ResetNftItemRefreshTime();
            Notify(Commands.REFRESH_NFT_ITEMS);
        }
        if (GetTimeStamp() >= NextDayTimeStamp) Notify(Commands.NEW_DAY_COME);
        if (GetTimeStamp() < NextDayLogTimeStamp) return;
        dayAge++;
        NextDayLogTimeStamp += Day;
    }

    /// <summary>The server says what time it is now.</summary>
    public void SetServerTime(long now)
    {
        ServerTS = now;
        realTimeSinceLogin = Time.RealNow;
    }
}
