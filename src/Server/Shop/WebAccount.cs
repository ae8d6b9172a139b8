using System.Security.Cryptography;
using System.Text;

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
