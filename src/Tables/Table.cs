using System.Collections;
using System.Reflection;

namespace OrvTable;

/// <summary>All tables of one table file, each indexed by its key and kept in the order of the file.</summary>
public partial class Table
{
    // Tables without key; only their first row counts.
    public readonly List<Tab_Config> Configs = [];
    public readonly List<Tab_Constant> Constants = [];

    // By the name of the row class: the rows of "arena_3v3_buff" are Tab_Arena3v3Buff.
    static readonly Dictionary<string, TableShape> Shapes = typeof(Table).GetFields()
        .Select(field => new TableShape(field)).ToDictionary(shape => shape.RowType.Name, StringComparer.OrdinalIgnoreCase);

    public Tab_Config? GetKeyValueConfig => Configs.FirstOrDefault();
    public Tab_Constant? GetKeyValueConstant => Constants.FirstOrDefault();

    // Null if there is no such table.
    public static TableShape? ShapeOf(string tableName) => Shapes.GetValueOrDefault("Tab_" + tableName.Replace("_", ""));

    public void Deserialize(TableReader reader)
    {
        reader.ReadHeader();
        while (reader.ReadTag(out var tag))
        {
            if (tag != TableReader.TableTag) continue;
            if (ShapeOf(reader.ReadString()) is { } shape) shape.Add(this, reader.ReadStructs(shape.RowType));
            else reader.SkipFiled(tag);
        }
    }
}

/// <summary>How <see cref="Table"/> holds one of its tables: the field, and the key that the field is named after.</summary>
public class TableShape(FieldInfo holder)
{
    public Type RowType { get; } = holder.FieldType.GetGenericArguments()[^1];

    // Null for tables of one row.
    public FieldInfo? Key => RowType.GetField(holder.Name[(holder.Name.LastIndexOf("By", StringComparison.Ordinal) + 2)..]);

    // Of two rows with one key the later one stays, at the place of the first.
    public void Add(Table table, IEnumerable<ITableSerializable> rows)
    {
        var held = holder.GetValue(table)!;
        var key = Key;
        foreach (var row in rows)
        {
            if (key != null) ((IDictionary)held)[key.GetValue(row)!] = row;
            else ((IList)held).Add(row);
        }
    }
}
