namespace OrvServer;

/// <summary>Draws the picture of a name in the first practice network: a shield whose colours and charge come by lot.</summary>
static class SocialPortrait
{
    public const string Path = "/portrait";

    const int Size = 200, Header = 54, Ink = 0x1E1B3A, Sky = 0x7CC4FF;

    static readonly int[] Fields = [0x2F6BE8, 0xE03B30, 0x2E9A48, 0x7A40D6], Metals = [0xFFD75A, 0xFFF3DC];

    // Each says whether a point, measured from the middle of the shield, lies on the charge.
    static readonly Func<int, int, bool>[] Charges =
    [
        (x, y) => Math.Abs(x) < 12 || Math.Abs(y + 12) < 12,
        (x, y) => Math.Abs(y + 20 - Math.Abs(x)) < 16,
        (x, y) => Math.Abs(Math.Abs(x) - Math.Abs(y + 6)) < 14,
        (x, y) => 4 * Math.Abs(x) + 3 * Math.Abs(y + 6) < 130,
        (x, y) => x < 0 == y < -8,
    ];

    /// <summary>As a bitmap file of three bytes a point, from the bottom up.</summary>
    public static byte[] Draw(string id)
    {
        var lot = new Lot(0).For(id);
        var (field, metal) = (lot.For("field").Pick(Fields), lot.For("metal").Pick(Metals));
        var charge = lot.For("charge").Pick(Charges);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write("BM"u8);
        const int InfoBytes = 40, OnePlaneOf24Bits = 1 | (24 << 16);
        int[] header = [Header + 3 * Size * Size, 0, Header, InfoBytes, Size, Size, OnePlaneOf24Bits, 0, 0, 0, 0, 0, 0];
        foreach (var number in header) writer.Write(number);
        for (var y = Size / 2; y > -Size / 2; y--)
            for (var x = -Size / 2; x < Size / 2; x++)
            {
                var colour = !IsOnShield(x, y, rim: 0) ? Sky : !IsOnShield(x, y, rim: 9) ? Ink : charge(x, y) ? metal : field;
                writer.Write([(byte)colour, (byte)(colour >> 8), (byte)(colour >> 16)]);
            }
        return file.ToArray();
    }

    static bool IsOnShield(int x, int y, int rim) => Math.Abs(x) < 66 - rim && y > rim - 74 && Math.Abs(x) + y < 88 - 1.4 * rim;
}
