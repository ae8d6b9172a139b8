using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace OrvTable;

// Gives a field its place in the stored row when places before it are left free; the fields after it follow on.
[AttributeUsage(AttributeTargets.Field)]
public class FieldIndexAttribute(int index) : Attribute
{
    public int Index => index;
}

// The key of a table is the first field of its rows, or the one that has this mark.
[AttributeUsage(AttributeTargets.Field)]
public class KeyAttribute : Attribute;

// A table of one row, which needs no key.
[AttributeUsage(AttributeTargets.Class)]
public class OneRowAttribute : Attribute;

/// <summary>How a row class is stored: its public fields in the order of their declaration.</summary>
public class RowLayout
{
    static readonly ConcurrentDictionary<Type, RowLayout> Layouts = new();

    internal delegate void WriteValue(BinaryWriter writer, object value);

    static readonly Dictionary<Type, (FieldType Type, Func<TableReader, object> Read, WriteValue Write)> Kinds = new()
    {
        [typeof(int)] = (FieldType.Int32, reader => reader.ReadInt32(), (writer, value) => writer.Write((int)value)),
        [typeof(float)] = (FieldType.Float, reader => reader.ReadFloat(), (writer, value) => writer.Write((float)value)),
        [typeof(bool)] = (FieldType.Bool, reader => reader.ReadBool(), (writer, value) => writer.Write((bool)value)),
        [typeof(string)] = (FieldType.String, reader => reader.ReadString(), (writer, value) => writer.WriteText((string)value)),
    };

    // By their place in the row; null where a place is free.
    readonly Column?[] mPlaces;

    RowLayout(Type rowType)
    {
        var index = -1;
        Columns = rowType.GetFields().OrderBy(field => field.MetadataToken)
            .Select(field => new Column(field, index = field.GetCustomAttribute<FieldIndexAttribute>()?.Index ?? index + 1))
            .ToList();
        mPlaces = new Column?[index + 1];
        foreach (var column in Columns) mPlaces[column.Tag & 0xFFFF] = column;
    }

    public IReadOnlyList<Column> Columns { get; }

    public static RowLayout Of(Type rowType) => Layouts.GetOrAdd(rowType, type => new RowLayout(type));

    public void Read(object row, TableReader reader)
    {
        while (reader.ReadTag(out var tag))
        {
            var place = (int)(tag & 0xFFFF);
            if (place < mPlaces.Length && mPlaces[place] is { } column && column.Tag == tag) column.Add(row, column.Read(reader));
            else reader.SkipFiled(tag);
        }
    }

    // Defaults are left out, as the reader starts from them.
    public void Write(object row, BinaryWriter writer)
    {
        foreach (var column in Columns)
        {
            foreach (var value in column.Values(row))
            {
                writer.Write(column.Tag);
                column.Write(writer, value);
            }
        }
    }

    /// <summary>A field of a row class: one value, or a list of them.</summary>
    public class Column
    {
        readonly FieldInfo mField;
        readonly object? mDefault;

        public Column(FieldInfo field, int index)
        {
            mField = field;
            IsList = field.FieldType.IsGenericType;
            Kind = IsList ? field.FieldType.GetGenericArguments()[0] : field.FieldType;
            (var type, Read, Write) = Kinds[Kind];
            Tag = TableReader.Tag(type + (IsList ? (int)FieldType.List : 0), index);
            mDefault = Kind == typeof(string) ? "" : Activator.CreateInstance(Kind);
        }

        public string Name => mField.Name;
        public Type Kind { get; }
        public bool IsList { get; }
        public uint Tag { get; }
        internal Func<TableReader, object> Read { get; }
        internal WriteValue Write { get; }

        // Sets a single value, appends to a list.
        public void Add(object row, object value)
        {
            if (IsList) ((IList)mField.GetValue(row)!).Add(value);
            else mField.SetValue(row, value);
        }

        public IEnumerable<object> Values(object row)
        {
            var value = mField.GetValue(row)!;
            return IsList ? ((IList)value).Cast<object>() : value.Equals(mDefault) ? [] : [value];
        }
    }
}
