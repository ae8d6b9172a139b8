using Com;
using Logic;
using static OrvGame.SignState;
using static OrvGame.TaskRules;

namespace OrvServer;

partial class Player
{
    public int SignedDays { get; set; } // of the calendar that is running
    public long LastSignDay { get; set; }
}

/// <summary>The list of open activities, and the sign-in calendar that is one of them.</summary>
class ActivityHandlers : Handlers
{
    [Handles("logic-activity")]
    S2C_Activity List(Player player, C2S_Activity request)
    {
        var reply = new S2C_Activity();
        // The parameter lets the player sign in by hand.
        if (player.HasOpened("sign_in"))
            reply.Activities[SignIn] = new Activity { ID = SignIn, Complete = HasSigned(player), Params = { new Param() } };
        if (Game.Feature<SevenDayHandlers>().ActivityOf(player) is { } targets)
            reply.Activities[targets] = new Activity { ID = targets };
        return reply;
    }

    [Handles("logic-activity_sign", Function = "sign_in")]
    S2C_ActivitySign Sign(Player player, C2S_ActivitySign request)
    {
        var calendar = TableManager.GetActivitySign();
        var reply = new S2C_ActivitySign();
        var today = 0;
        if (!HasSigned(player))
        {
            today = player.SignedDays % calendar.Count + 1; // after the last day it begins anew
            player.SignedDays = today;
            player.LastSignDay = GameDay.DayOf(Now);
            reply.RewardItems.Add(player.Bag.Add(Rewards(calendar[today].Reward), Now));
        }
        reply.Days.Add(Enumerable.Range(1, calendar.Count)
            .Select(day => new SignDay { State = day == today ? SignedNow : day <= player.SignedDays ? Signed : Open }));
        return reply;
    }

    bool HasSigned(Player player) => player.LastSignDay == GameDay.DayOf(Now);
}
