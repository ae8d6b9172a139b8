/*
 * Builds the whole file in memory: header and version, then for each table its tag, name, row
 * count and rows. Lengths and counts go before what they measure, because the reader bounds or
 * loops by them.
 */
using System.Text;

namespace OrvTable;

/// <summary>Writes table files as <see cref="TableReader"/> reads them.</summary>
public static class TableWriter
{
    public static byte[] Write(IEnumerable<(string Name, IReadOnlyCollection<ITableSerializable> Rows)> tables)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.WriteText(TableReader.FileHeader);
        writer.Write(TableReader.FileVersion);
        foreach (var (name, rows) in tables)
        {
            writer.Write(TableReader.TableTag);
            writer.WriteText(name);
            writer.Write(rows.Count);
            foreach (var row in rows) WriteRow(row, writer);
        }
        return file.ToArray();
    }

    internal static void WriteText(this BinaryWriter writer, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        // Counts bytes, not characters: "é" gets length 2.
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }

    static void WriteRow(ITableSerializable row, BinaryWriter writer)
    {
        // The size of a row must precede its fields, so they are collected here first.
        using var fields = new MemoryStream();
        using var fieldWriter = new BinaryWriter(fields);
        RowLayout.Of(row.GetType()).Write(row, fieldWriter);
        writer.Write((int)fields.Length);
        // The buffer may be longer than what was written, hence the explicit length.
        writer.Write(fields.GetBuffer(), 0, (int)fields.Length);
    }
}
