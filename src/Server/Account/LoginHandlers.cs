/*
 * Answers a login with a snapshot of the player's account, to which each feature may add its own
 * part, and answers heartbeats once their token proves readable.
 */
using Account;
using Com;
using Logic;

namespace OrvServer;

/// <summary>The login on a fresh connection, and its heartbeat.</summary>
class LoginHandlers : Handlers
{
    public const string Key = "account-login";

    const int NeverLoggedOut = -1;

    [Handles(Key)]
    S2C_Login Login(Player player, C2S_Login request)
    {
        var reply = new S2C_Login
        {
            ServerTS = Game.Clock.Tell(player),
            LanguageVersion = Game.HotTexts.Version,
            UserData = new UserData
            {
                UserID = $"{player.UserId}",
                Items = { player.Bag.Items.Where(item => item.Count > 0) },
                CreateTime = player.CreateTime / GameDay.Second,
                LogoutTime = player.LogoutTime == 0 ? NeverLoggedOut : player.LogoutTime,
                LastLoginTime = player.LoginTime,
                DayAge = player.AgeInDaysAt(Now),
            },
        };
        reply.Formations.Add(player.Formations);
        foreach (var feature in Game.Features) feature.Describe(player, reply.UserData);
        // Set only after the reply and the features' parts are built, so LastLoginTime in the
        // reply is the login before this one.
        player.LoginTime = Now;
        // An unknown code leaves the language of an earlier login in place.
        if (Languages.IsKnown(request.Language)) player.Language = request.Language;
        return reply;
    }

    [Handles("base-breath")]
    S2C_Breath Breathe(Player player, C2S_Breath request) =>
        Game.Tokens.Read(request.Token, "breath") != null ? new S2C_Breath()
            : throw new Refusal("Unreadable token");
}
