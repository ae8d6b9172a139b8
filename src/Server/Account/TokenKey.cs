using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace OrvServer;

/// <summary>The key pair that tokens are encrypted for, made when the server first starts.</summary>
sealed class TokenKey
{
    const int Bits = 1024; // a token is one block of this size
    const string SettingName = "token key";

    readonly RSA mKey = RSA.Create();

    public TokenKey(SaveFile save)
    {
        // Nothing that is saved depends on the key, so one that can't be read is simply replaced.
        if (save.Setting(SettingName) is not { } saved || !TryUse(saved))
        {
            using var made = RSA.Create(Bits);
            var text = made.ToXmlString(includePrivateParameters: true);
            save.SetSetting(SettingName, text);
            mKey.FromXmlString(text);
        }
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
            or InvalidOperationException or ArgumentException)
        {
            return null;
        }
    }

    bool TryUse(string text)
    {
        try
        {
            mKey.FromXmlString(text);
            mKey.Decrypt(mKey.Encrypt([1], RSAEncryptionPadding.Pkcs1), RSAEncryptionPadding.Pkcs1);
            return true;
        }
        catch (Exception fault) when (fault is CryptographicException or FormatException)
        {
            return false;
        }
    }
}
