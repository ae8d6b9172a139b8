using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace OrvServer;

/// <summary>The key pair that tokens are encrypted for, made when the server first starts.</summary>
sealed class TokenKey
{
    const int Bits = 1024; // a token is one block of this size

    readonly RSA mKey = RSA.Create();

    public TokenKey(SaveFile save)
    {
        mKey.FromXmlString(save.Setting("token key", () =>
        {
            using var made = RSA.Create(Bits);
            return made.ToXmlString(includePrivateParameters: true);
        }));
        PublicXml = mKey.ToXmlString(includePrivateParameters: false);
    }

    public string PublicXml { get; }

    // A member of the token's JSON object; null if the token is not one of ours.
    public string? Read(string token, string member)
    {
        try
        {
            var text = mKey.Decrypt(Convert.FromBase64String(token), RSAEncryptionPadding.Pkcs1);
            return JsonNode.Parse(text)?[member]?.GetValue<string>();
        }
        catch (Exception fault) when (fault is FormatException or CryptographicException or JsonException
            or InvalidOperationException)
        {
            return null;
        }
    }
}
