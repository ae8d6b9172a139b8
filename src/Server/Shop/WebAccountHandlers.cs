using System.Security.Cryptography;
using System.Text;
using OrvGame;

namespace OrvServer;

partial class Player
{
    public List<WebAccount> WebAccounts { get; set; } = [];

    // Refuses a token that is unknown or has run out.
    public WebAccount WebAccountOf(string token, long now) =>
        WebAccounts.Find(account => account.Holds(token) && now < account.TokenEnd)
            ?? throw new PracticeRefusal("web_store_signed_out");
}

/// <summary>An account of the practice web store. Of its password and its token only hashes are kept.</summary>
record WebAccount(string Id, string Name, WebIdentity? Identity)
{
    const int Rounds = 100_000, Bytes = 32;

    public byte[] Salt { get; set; } = RandomNumberGenerator.GetBytes(Bytes);
    public byte[] PasswordHash { get; set; } = [];
    public byte[] TokenHash { get; set; } = [];
    public long TokenEnd { get; set; }

    public void SetPassword(string password) => PasswordHash = Stretch(password);

    public bool HasPassword(string password) => CryptographicOperations.FixedTimeEquals(PasswordHash, Stretch(password));

    public bool Holds(string token) => CryptographicOperations.FixedTimeEquals(TokenHash, Hash(token));

    /// <summary>It lasts a day, and ends the one before it.</summary>
    public WebToken NewToken(long now)
    {
        var token = RandomNumberGenerator.GetHexString(2 * Bytes);
        (TokenHash, TokenEnd) = (Hash(token), now + GameDay.Day);
        return new(token);
    }

    byte[] Stretch(string password) => Rfc2898DeriveBytes.Pbkdf2(password, Salt, Rounds, HashAlgorithmName.SHA256, Bytes);

    static byte[] Hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));
}

/// <summary>Signs a player up and in at the practice web store.</summary>
class WebAccountHandlers : Handlers
{
    const int MostNamedAccounts = 10, LongestName = 24, ShortestPassword = 6, LongestPassword = 64;

    [Practice]
    PracticeDone SignUp(Player player, WebSignUp request)
    {
        if (request.Name.Trim().Length is 0 or > LongestName) throw new PracticeRefusal("web_store_bad_name");
        if (request.Password.Length is < ShortestPassword or > LongestPassword)
            throw new PracticeRefusal("web_store_bad_password");
        if (Named(player, request.Name) != null) throw new PracticeRefusal("web_store_name_taken");
        if (player.WebAccounts.Count(account => account.Identity == null) >= MostNamedAccounts)
            throw new PracticeRefusal("web_store_too_many");
        Add(player, request.Name.Trim(), identity: null).SetPassword(request.Password);
        return new();
    }

    [Practice]
    WebToken SignIn(Player player, WebSignIn request) => Named(player, request.Name) is { } account
        && account.HasPassword(request.Password) ? account.NewToken(Now) : throw new PracticeRefusal("web_store_wrong_password");

    // The session of the game vouches for the device and the practice networks.
    [Practice]
    WebToken SignIn(Player player, WebSignInAs request)
    {
        if (!Enum.IsDefined(request.Identity)) throw new Refusal("There is no such way in");
        var known = player.WebAccounts.Find(account => account.Identity == request.Identity);
        return (known ?? Add(player, "", request.Identity)).NewToken(Now);
    }

    [Practice]
    WebUser Check(Player player, CheckWebToken request) => new(player.WebAccountOf(request.Token, Now).Id);

    // However old it is, as long as no newer one has ended it.
    [Practice]
    WebToken Renew(Player player, RenewWebToken request) => player.WebAccountOf(request.Token, now: 0).NewToken(Now);

    static WebAccount? Named(Player player, string name) => player.WebAccounts
        .Find(account => account.Identity == null && account.Name.Equals(name.Trim(), StringComparison.OrdinalIgnoreCase));

    static WebAccount Add(Player player, string name, WebIdentity? identity)
    {
        player.WebAccounts.Add(new($"{player.UserId}-{player.WebAccounts.Count + 1}", name, identity));
        return player.WebAccounts[^1];
    }
}
