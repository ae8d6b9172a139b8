using System.Text;

namespace OrvGame;

/// <summary>Texts as Base64 and back; in UTF-8 unless another encoding is given.</summary>
public static class Base64Helper
{
    public static string Base64Encrypt(string input, Encoding? encode = null) =>
        Convert.ToBase64String((encode ?? Encoding.UTF8).GetBytes(input));

    public static string Base64Decrypt(string input, Encoding? encode = null) =>
        (encode ?? Encoding.UTF8).GetString(Convert.FromBase64String(input));
}
