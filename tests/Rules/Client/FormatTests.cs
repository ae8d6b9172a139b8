/*
 * Checks the Encrypter's DES and RC4 against known results, and the writing, reading and
 * calculating of numbers with suffixes. NumberUtils turns a BigInteger into text in two ways and a
 * number with a suffix back into a BigInteger, while MoneyNumber calculates with the suffixes
 * themselves. The tests share no state.
 */
using System.Numerics;
using System.Text;

namespace OrvTests;

/// <summary>Ciphers and very large numbers.</summary>
public class FormatTests
{
    // The first block of CBC from a vector of zeros is the block of the published tables.
    [Fact]
    public void DES_matches_its_published_vector_and_tells_failure_from_emptiness()
    {
        // The same eight characters serve as key and as text; only the first block of the result
        // is compared.
        var ones = new string('\x11', 8);
        Assert.StartsWith("F40379AB9E0EC533", Convert.ToHexString(Convert.FromBase64String(new Encrypter(ones).Encrypt(ones))));
        var cipher = new Encrypter("marshkey");
        Assert.All(["", "黑湖 über"], text => Assert.Equal(text, cipher.Decrypt(cipher.Encrypt(text))));
        // Four base64 characters hold three bytes, less than a DES block, and give null, whereas
        // an encrypted empty text gives an empty text.
        Assert.Null(cipher.Decrypt("AAAA"));
        Assert.Throws<FormatException>(() => cipher.Decrypt("no base64!"));
        Assert.ThrowsAny<Exception>(() => new Encrypter("short").Encrypt("text"));
    }

    [Theory]
    [InlineData("\x01\x02\x03\x04\x05", "\0\0\0\0\0\0\0\0", "B2396305F03DC027")]
    [InlineData("Key", "Plaintext", "BBF316E8D940AF0AD3")]
    [InlineData("Key", "", "")]
    public void RC4_matches_its_published_vectors(string key, string plain, string cipher) =>
        Assert.Equal(cipher, Convert.ToHexString(Encrypter.RC4(Encoding.ASCII.GetBytes(key), Encoding.ASCII.GetBytes(plain))));

    /// <summary>
    /// 304 with 13 zeros is 3.04 times 10^15, so "aa" stands for 10^15. The two writers differ
    /// below a thousand, at exactly 1000 and for negative numbers.
    /// </summary>
    [Theory]
    [InlineData(999, 0, "999.0", "999")]
    [InlineData(1000, 0, "1K", "1.0K")]
    [InlineData(1050, 0, "1.05K", "1.05K")]
    [InlineData(999_999, 3, "999.999M", "999.999M")]
    [InlineData(304, 13, "3.04aa", "3.04aa")]
    [InlineData(999_999, 246, "999.999aA", "999.999aA")]
    [InlineData(-1234, 0, "-1,234.0", "-1.234K")]
    public void Large_numbers_are_written_short(int digits, int zeros, string text, string buffered)
    {
        var value = digits * BigInteger.Pow(10, zeros);
        Assert.Equal((text, buffered), (NumberUtils.ToIdleString(value), NumberUtils.ToCharArray(value).ToString()));
    }

    [Fact]
    public void Suffixes_are_read_and_calculated_with()
    {
        // The fraction of 1.5 is dropped, and the suffix "x" gives 0, where the constructor of
        // MoneyNumber throws for "n".
        BigInteger[] read = [NumberUtils.ParseTo(1.5f, ""), NumberUtils.ParseTo(2.22f, "M"), NumberUtils.ParseTo(1, "x")];
        Assert.Equal([1, 2_220_000, 0], read);
        MoneyNumber thousand = new(1, "K"), million = new(1, "M");
        MoneyNumber[] results =
            [5 * million - thousand * 10, thousand * 12, thousand - 3 * million, new MoneyNumber(2, "m") * thousand];
        Assert.Equal("4.99M 12K -2.999M 2o", string.Join(' ', results));
        // Equality goes by the number and suffix as they stand; 1000K equals 1M only after Update
        // has carried it over.
        Assert.NotEqual(new(1000, "K"), million);
        Assert.Equal(new MoneyNumber(1000, "K").Update(), million);
        Assert.Throws<OverflowException>(() => new MoneyNumber(1, "Zz") * thousand);
        Assert.Throws<OverflowException>(() => NumberUtils.ToIdleString(NumberUtils.Limit));
        Assert.Throws<ArgumentException>(() => new MoneyNumber(1, "n"));
    }
}
