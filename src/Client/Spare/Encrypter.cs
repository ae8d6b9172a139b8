using System.Security.Cryptography;
using System.Text;

namespace OrvSDK;

/// <summary>DES for texts and RC4 for bytes. Both are broken: they serve old formats, and must not protect anything.</summary>
/// <param name="encryptKey">Eight ASCII characters.</param>
public sealed class Encrypter(string encryptKey)
{
    static readonly byte[] sZeroVector = new byte[8];

    public string Encrypt(string data) => DESEncrypt(data);

    public string? Decrypt(string data) => DESDecrypt(data);

    /// <summary>As Base64. A key that is none throws.</summary>
    public string DESEncrypt(string data)
    {
        using var cipher = Cipher();
        return Convert.ToBase64String(cipher.EncryptCbc(Encoding.UTF8.GetBytes(data), sZeroVector));
    }

    /// <summary>None for what is damaged or was written with another key; what is no Base64 throws.</summary>
    public string? DESDecrypt(string encrypt)
    {
        var bytes = Convert.FromBase64String(encrypt);
        using var cipher = Cipher();
        try
        {
            return Encoding.UTF8.GetString(cipher.DecryptCbc(bytes, sZeroVector));
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    /// <summary>Enciphers and deciphers alike.</summary>
    public static byte[] RC4(byte[] pwd, byte[] data)
    {
        ArgumentOutOfRangeException.ThrowIfZero(pwd.Length);
        var state = Enumerable.Range(0, 256).Select(value => (byte)value).ToArray();
        byte i = 0, j = 0;
        for (var at = 0; at < state.Length; at++)
        {
            j += (byte)(state[at] + pwd[at % pwd.Length]);
            (state[at], state[j]) = (state[j], state[at]);
        }
        j = 0;
        return Array.ConvertAll(data, plain =>
        {
            j += state[++i];
            (state[i], state[j]) = (state[j], state[i]);
            return (byte)(plain ^ state[(byte)(state[i] + state[j])]);
        });
    }

    DES Cipher()
    {
        var cipher = DES.Create();
        cipher.Key = Encoding.UTF8.GetBytes(encryptKey);
        return cipher;
    }
}
