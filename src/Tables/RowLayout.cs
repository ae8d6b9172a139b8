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

/// <summary>How a row class is stored: its public fields in the order of their declaration.</summary>
public class RowLayout
{
    static readonly ConcurrentDictionary<Type, RowLayout> Layouts = new();

    static readonly Dictionary<Type, (FieldType Type, Func<TableReader, object> Read, Action<BinaryWriter, object> Write)> Kinds = new()
    {
        [typeof(int)] = (FieldType.Int32, reader => reader.ReadInt32(), (writer, value) => writer.Write((int)value)),
        [typeof(float)] = (FieldType.Float, reader => reader.ReadFloat(), (writer, value) => writer.Write((float)value)),
        [typeof(bool)] = (FieldType.Bool, reader => reader.ReadBool(), (writer, value) => writer.Write((bool)value)),
        [typeof(string)] = (FieldType.String, reader => reader.ReadString(), (writer, value) => writer.WriteText((string)value)),
    };

    readonly Dictionary<uint, Column> mByTag;

    RowLayout(Type rowType)
    {
        var index = -1;
        Columns = rowType.GetFields().OrderBy(field => field.MetadataToken)
            .Select(field => new Column(field, index = field.GetCustomAttribute<FieldIndexAttribute>()?.Index ?? index + 1))
            .ToList();
        mByTag = Columns.ToDictionary(column => column.Tag);
    }

    public IReadOnlyList<Column> Columns { get; }

    public static RowLayout Of(Type rowType) => Layouts.GetOrAdd(rowType, type => new RowLayout(type));

    public void Read(object row, TableReader reader)
    {
        while (reader.ReadTag(out var tag))
        {
            if (mByTag.TryGetValue(tag, out var column)) column.Add(row, Kinds[column.Kind].Read(reader));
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
                Kinds[column.Kind].Write(writer, value);
            }
        }
    }

    /// <summary>A field of a row class: one value, or a list of them.</summary>
    public class Column
    {
        readonly FieldInfo mField;
        readonly bool mIsList;
        readonly object? mDefault;

        public Column(FieldInfo field, int index)
        {
            mField = field;
            mIsList = field.FieldType.IsGenericType;
            Kind = mIsList ? field.FieldType.GetGenericArguments()[0] : field.FieldType;
            Tag = TableReader.Tag(Kinds[Kind].Type + (mIsList ? (int)FieldType.List : 0), index);
            mDefault = Kind == typeof(string) ? "" : Activator.CreateInstance(Kind);
        }

        public string Name => mField.Name;
        public Type Kind { get; }
        public bool IsList => mIsList;
        public uint Tag { get; }

        // Sets a single value, appends to a list.
        public void Add(object row, object value)
        {
            if (mIsList) ((IList)mField.GetValue(row)!).Add(value);
            else mField.SetValue(row, value);
        }

        public IEnumerable<object> Values(object row)
        {
            var value = mField.GetValue(row)!;
            return mIsList ? ((IList)value).Cast<object>() : value.Equals(mDefault) ? [] : [value];
        }
    }
}
