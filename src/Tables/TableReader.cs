using System.Text;

namespace OrvTable;

// Kinds of stored values; a list of a kind has its code plus 100 and is stored element by element.
public enum FieldType
{
    None, Int16, Int32, Int64, UInt16, UInt32, UInt64, Float, String, Bool, Enum, Struct, Double,
    List = 100,
}

// A row of a table, read from its tagged fields.
public interface ITableSerializable
{
    void Deserialize(TableReader reader) => RowLayout.Of(GetType()).Read(this, reader);
}

/// <summary>
/// Reads a table file: little-endian numbers, and before each value a tag with its kind (upper half) and field (lower half).
/// </summary>
public class TableReader(BinaryReader binaryReader, long boundPos)
{
    public const string FileHeader = "KELDOR";
    public const uint FileVersion = 4;

    /// <summary>Stands before the name and the rows of each table.</summary>
    internal static readonly uint TableTag = Tag(FieldType.List + (int)FieldType.Struct, 0);

    // A reader of one row shares the stream of its file but must not read past the row's end.
    readonly BinaryReader _binaryReader = binaryReader;
    readonly long _boundPos = boundPos;

    public TableReader(Stream stream) : this(stream, stream.Length) { }

    public TableReader(Stream stream, long boundPos) : this(new BinaryReader(stream, Encoding.UTF8), boundPos) { }

    // Turns each stored "\n" of two characters into a line feed.
    public bool ConvertNewLine { get; init; }

    public static uint Tag(FieldType type, int field) => (uint)type << 16 | (ushort)field;

    public bool IsDataEnough(uint size) => _binaryReader.BaseStream.Position + size <= _boundPos;

    public void ValidateDataBound(uint size)
    {
        if (!IsDataEnough(size)) throw new InvalidDataException("Out of struct bound");
    }

    public void ConsumeData(uint size)
    {
        ValidateDataBound(size);
        _binaryReader.BaseStream.Position += size;
    }

    public void ReadHeader()
    {
        if (ReadString() != FileHeader) throw new InvalidDataException("Invalid keldor file");
        if (ReadUInt32() != FileVersion) throw new InvalidDataException("Invalid keldor version");
    }

    public bool ReadTag(out uint tag)
    {
        var more = IsDataEnough(sizeof(uint));
        tag = more ? ReadUInt32() : 0;
        return more;
    }

    public int ReadInt32() => Bounded(sizeof(int)).ReadInt32();
    public uint ReadUInt32() => Bounded(sizeof(uint)).ReadUInt32();
    public float ReadFloat() => Bounded(sizeof(float)).ReadSingle();
    public bool ReadBool() => Bounded(sizeof(bool)).ReadBoolean();

    public string ReadString()
    {
        var size = ReadUInt32();
        var text = Encoding.UTF8.GetString(Bounded(size).ReadBytes((int)size));
        return ConvertNewLine ? text.Replace("\\n", "\n") : text;
    }

    public ITableSerializable ReadStruct(Type rowType)
    {
        var size = ReadUInt32();
        ValidateDataBound(size);
        var row = (ITableSerializable)Activator.CreateInstance(rowType)!;
        var end = _binaryReader.BaseStream.Position + size;
        row.Deserialize(new TableReader(_binaryReader, end) { ConvertNewLine = ConvertNewLine });
        return row;
    }

    public IEnumerable<ITableSerializable> ReadStructs(Type rowType)
    {
        for (var count = ReadUInt32(); count > 0; count--) yield return ReadStruct(rowType);
    }

    // Steps over the value of a tag that the caller does not know.
    public void SkipFiled(uint tag)
    {
        var type = (FieldType)(tag >> 16);
        if (type == FieldType.List + (int)FieldType.Struct)
        {
            for (var count = ReadUInt32(); count > 0; count--) ConsumeData(ReadUInt32());
            return;
        }
        if (type is > FieldType.List and < FieldType.List + (int)FieldType.Struct) type -= FieldType.List;
        ConsumeData(type switch
        {
            FieldType.Bool => 1,
            FieldType.Int16 or FieldType.UInt16 => 2,
            FieldType.Int32 or FieldType.UInt32 or FieldType.Float or FieldType.Enum => 4,
            FieldType.Int64 or FieldType.UInt64 or FieldType.Double => 8,
            FieldType.String => ReadUInt32(),
            _ => throw new InvalidDataException("Invalid tag type"),
        });
    }

    BinaryReader Bounded(uint size)
    {
        ValidateDataBound(size);
        return _binaryReader;
    }
}
