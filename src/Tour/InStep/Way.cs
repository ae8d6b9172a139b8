using System.Text.Json.Nodes;
using OrvEngine;
using OrvServer;

namespace OrvTour;

/// <summary>
/// How the player has come to the screen in front, to come there again: what was open when the way began, and the touches since.
/// It begins at home, and anew behind what can't be done twice: a battle, or a touch that has cost or brought something.
/// </summary>
sealed class Way
{
    // What a touch can cost, bring or change for good. The rest of a player's record also changes by mere looking.
    static readonly string[] sLasting =
    [
        nameof(Player.Bag), nameof(Player.Board), nameof(Player.ClearedLevel), nameof(Player.Formations),
        nameof(Player.HallMorale), nameof(Player.LastOrderId), nameof(Player.Names), nameof(Player.Wallet),
        $"{nameof(Player.DailyTasks)}.{nameof(TaskPeriod.ClaimedTasks)}",
        $"{nameof(Player.WeeklyTasks)}.{nameof(TaskPeriod.ClaimedTasks)}",
        $"{nameof(Player.Guild)}.{nameof(GuildRecord.Chat)}",
        $"{nameof(Player.Guild)}.{nameof(GuildRecord.Members)}",
    ];

    readonly List<Action> mTouches = [];
    OpenForms mStart = new([], MainChromeTap.None);
    string mState = "";
    bool mHasEnded;

    /// <summary>Notes a touch that the game has not felt yet.</summary>
    public void Add(Playthrough game, Action touch)
    {
        if (mHasEnded || !IsLoggedIn) return;
        BeginIfNew(game);
        mTouches.Add(touch);
    }

    /// <summary>The player is there; what follows is no part of the way.</summary>
    public void End(Playthrough game)
    {
        if (IsLoggedIn) BeginIfNew(game);
        mHasEnded = true;
    }

    /// <summary>Goes the way again. False when it did not lead to its end, or has cost or brought something.</summary>
    /// <param name="end">The forms that were open there.</param>
    /// <param name="pause">Called between the touches, with seconds.</param>
    public bool TakeAgain(Playthrough game, OpenForms end, Action<double> pause)
    {
        var state = StateOf(game);
        try
        {
            mStart.Show();
            foreach (var touch in mTouches)
            {
                pause(1);
                touch();
            }
            pause(1);
        }
        catch (PlaythroughException)
        {
            // Something on the way is out of reach now.
        }
        return end.AreShown && StateOf(game) == state;
    }

    /// <summary>From now on the way is to open these forms with what they were opened with.</summary>
    public void Shorten(OpenForms forms)
    {
        mStart = forms;
        mTouches.Clear();
    }

    void BeginIfNew(Playthrough game)
    {
        var state = StateOf(game);
        if (Front is not HomePage && state == mState) return;
        (mStart, mState) = (OpenForms.Now, state);
        mTouches.Clear();
    }

    static string StateOf(Playthrough game)
    {
        var record = JsonNode.Parse(game.Read(PlayerRecord.Write));
        var settings = GameHost.Current.Save.Get<JsonNode?>(GameConstant.SETTING_DATA_SAVE_KEY, null);
        var lasting = sLasting.Select(path => path.Split('.').Aggregate(record, (part, name) => part?[name])).Append(settings);
        var place = $"{Scenes.Current?.Name} {ApplicationFacade.Instance.State} ";
        return place + string.Join(' ', lasting.Select(part => part?.ToJsonString()));
    }
}
