using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using OrvEngine;

namespace OrvGame;

/// <summary>Short proofs of who we are, which only the game server can read.</summary>
public sealed class JWTInstance : Singleton<JWTInstance>
{
    // What fits into the one block that a token is, beside the rest of it.
    const int LongestId = 70;

    JWTInstance() { }

    public string EnCode(string clientId) => Token("cId", Shorten(clientId));

    public string EnBreathCode() => Token("breath", Guid.NewGuid().ToString());

    public static string RSAEncrypt(string content)
    {
        using var key = RSA.Create();
        key.FromXmlString(NetworkConnectionManager.Instance.TokenKey);
        return Convert.ToBase64String(key.Encrypt(Encoding.UTF8.GetBytes(content), RSAEncryptionPadding.Pkcs1));
    }

    // Letters outside English take more room once they are written as JSON.
    static string Shorten(string id)
    {
        var length = Math.Min(id.Length, LongestId);
        while (JsonEncodedText.Encode(id[..length]).EncodedUtf8Bytes.Length > LongestId) length--;
        return id[..length];
    }

    static string Token(string name, string value) => RSAEncrypt(JsonSerializer.Serialize(new Dictionary<string, object>
    {
        [name] = value,
        ["cha"] = GameVersion.CHANNEL,
        ["dt"] = DeviceClock.UtcNow.ToUnixTimeMilliseconds(),
    }));
}
