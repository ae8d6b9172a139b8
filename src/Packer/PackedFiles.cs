using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using OrvTable;

namespace OrvPacker;

/// <summary>The packed files that are made, not copied: levels, tables, and the versions that lead the client to them.</summary>
public static class PackedFiles
{
    // Players are divided into three groups, which may get different tables; so far they are the same.
    static readonly int[] Groups = [0, 1, 2];

    public static IEnumerable<(string Place, byte[] Bytes)> Make(Content content)
    {
        var tables = new TableSet(content);
        return Levels(content, tables).Concat(Tables(tables)).Append((ReferenceArmy.Place, Armies(content)));
    }

    static byte[] Armies(Content content) => ReferenceArmy.Write(content.Armies.Select(army => new ReferenceArmy(
        army.Number,
        army.Rows.ConvertAll(row => row.ConvertAll(troop => troop.Unit.PlayerId * 100 + troop.Rank)),
        army.Heroes.FirstOrDefault().Level)));

    static IEnumerable<(string Place, byte[] Bytes)> Levels(Content content, TableSet tables)
    {
        var themes = LevelRows.Named(tables).ToLookup(level => level.LevelId, level => level.Theme);
        foreach (var (id, level) in content.Levels)
        {
            var file = level.ToLevel(id, themes[id].FirstOrDefault(1)).ToJson();
            yield return (LevelDefinition.PlaceOf(id), Encoding.UTF8.GetBytes(file));
        }
    }

    static IEnumerable<(string Place, byte[] Bytes)> Tables(TableSet tables)
    {
        var file = TableWriter.Write(tables.Names.Select(name => (name, tables[name])));
        var packed = Compress(file);
        var version = $"{Md5Text(packed)}_{packed.Length}";
        foreach (var group in Groups)
        {
            yield return ($"dmtableconfig{group}_{version.ToLowerInvariant()}.bytes", packed);
            yield return ($"text/tabletxts/dmtableconfig{group}.bytes", file);
        }
        yield return ("tableversion.txt", Json(new { group0Md5 = version, group1Md5 = version, group2Md5 = version }));
        yield return ("versions.txt", Json(new { otaVersion = typeof(PackedFiles).Assembly.GetName().Version!.ToString(3) }));
        yield return ("text/localstringconfig.bytes", TableWriter.Write([("dictionaries", tables.BuiltInTexts)]));
    }

    static byte[] Compress(byte[] bytes)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal)) zip.Write(bytes);
        return packed.ToArray();
    }

    // The form in which versions are compared: no leading zero in any byte.
    static string Md5Text(byte[] bytes) => string.Concat(MD5.HashData(bytes).Select(part => part.ToString("X")));

    static byte[] Json<T>(T value) => JsonSerializer.SerializeToUtf8Bytes(value);
}
