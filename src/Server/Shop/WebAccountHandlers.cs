/*
 * Accounts live in the player's own list, so a name is looked up among that player's accounts
 * only. Signing up stores a named account but hands out no token; either way of signing in issues
 * one, which checking and renewing then look up through the player.
 */
namespace OrvServer;

/// <summary>Signs a player up and in at the practice web store.</summary>
class WebAccountHandlers : Handlers
{
    const int MostNamedAccounts = 10, LongestName = 24, ShortestPassword = 6, LongestPassword = 64;

    [Practice]
    PracticeDone SignUp(Player player, WebSignUp request)
    {
        // Measured after trimming, as the name is stored, so one of blanks only counts as empty
        // and 24 letters with a space behind them pass.
        if (request.Name.Trim().Length is 0 or > LongestName) throw new PracticeRefusal("web_store_bad_name");
        if (request.Password.Length is < ShortestPassword or > LongestPassword)
            throw new PracticeRefusal("web_store_bad_password");
        if (Named(player, request.Name) != null) throw new PracticeRefusal("web_store_name_taken");
        // Accounts made through an identity don't count here: with ten named ones, the eleventh is
        // refused.
        if (player.WebAccounts.Count(account => account.Identity == null) >= MostNamedAccounts)
            throw new PracticeRefusal("web_store_too_many");
        Add(player, request.Name.Trim(), identity: null).SetPassword(request.Password);
        return new();
    }

    /// <summary>
    /// An unknown name and a wrong password get the same refusal.
    /// </summary>
    [Practice]
    WebToken SignIn(Player player, WebSignIn request) => Named(player, request.Name) is { } account
        && account.HasPassword(request.Password) ? account.NewToken(Now) : throw new PracticeRefusal("web_store_wrong_password");

    // The session of the game vouches for the device and the practice networks.
    [Practice]
    WebToken SignIn(Player player, WebSignInAs request)
    {
        // An enum can hold a number that has no member, which would otherwise get an account of
        // its own below.
        if (!Enum.IsDefined(request.Identity)) throw new Refusal("There is no such way in");
        var known = player.WebAccounts.Find(account => account.Identity == request.Identity);
        return (known ?? Add(player, "", request.Identity)).NewToken(Now);
    }

    [Practice]
    WebUser Check(Player player, CheckWebToken request) => new(player.WebAccountOf(request.Token, Now).Id);

    // However old it is, as long as no newer one has ended it.
    [Practice]
    WebToken Renew(Player player, RenewWebToken request) => player.WebAccountOf(request.Token, now: 0).NewToken(Now);

    /// <summary>
    /// Accounts with an identity have an empty name and no password, so they are passed over.
    /// </summary>
    static WebAccount? Named(Player player, string name) => player.WebAccounts
        .Find(account => account.Identity == null && account.Name.Equals(name.Trim(), StringComparison.OrdinalIgnoreCase));

    static WebAccount Add(Player player, string name, WebIdentity? identity)
    {
        // The count is taken before adding: player 100001 with two accounts gets "100001-3". Ids
        // stay distinct only as long as no account leaves the list.
        player.WebAccounts.Add(new($"{player.UserId}-{player.WebAccounts.Count + 1}", name, identity));
        return player.WebAccounts[^1];
    }
}
