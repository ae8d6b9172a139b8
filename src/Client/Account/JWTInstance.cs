using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using OrvSDK;

namespace OrvGame;

/// <summary>Short proofs of who we are, which only the game server can read.</summary>
public sealed class JWTInstance : Singleton<JWTInstance>
{
    // A longer id would not fit into the one block that a token is.
    const int LongestId = 70;

    JWTInstance() { }

    public string EnCode(string clientId) => Token("cId", clientId.Length > LongestId ? clientId[..LongestId] : clientId);

    public string EnBreathCode() => Token("breath", Guid.NewGuid().ToString());

    public static string RSAEncrypt(string content)
    {
        using var key = RSA.Create();
        key.FromXmlString(GameBoot.Settings.TokenKey);
        return Convert.ToBase64String(key.Encrypt(Encoding.UTF8.GetBytes(content), RSAEncryptionPadding.Pkcs1));
    }

    static string Token(string name, string value) => RSAEncrypt(JsonSerializer.Serialize(new Dictionary<string, object>
    {
        [name] = value,
        ["cha"] = GameVersion.CHANNEL,
        ["dt"] = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(),
    }));
}
