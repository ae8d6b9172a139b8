using OrvTable;

namespace OrvPacker;

/// <summary>The rows of all tables: those that are written down, and those that follow from units, levels and texts.</summary>
public class TableSet
{
    // Texts of this file are needed before the tables are there, so they are also packed on their own.
    const string StartTexts = "content/texts/start.csv";

    readonly Dictionary<string, List<ITableSerializable>> mTables = [];
    readonly Dictionary<(string Table, string Key), SourceLine> mSources = [];

    public TableSet(Content content)
    {
        foreach (var file in content.Files("content/tables", "*.csv"))
        {
            var table = Path.GetFileNameWithoutExtension(file);
            var shape = Table.ShapeOf(table) ?? throw new ContentException(file, 1, $"There is no table {table}.");
            mTables[table] = [];
            // Features add rows to a table that many share in files of their own, in a folder of the table's name.
            foreach (var line in content.Files($"content/tables/{table}", "*.csv").Prepend(file).SelectMany(content.Rows))
                Add(table, line.Fill((ITableSerializable)Activator.CreateInstance(shape.RowType)!), line);
        }
        foreach (var unit in content.Units) unit.AddRows(this);
        foreach (var ability in content.Abilities) ability.AddRows(this);
        LevelRows.Complete(this, content.Levels);
        foreach (var file in content.Files("content/texts", "*.csv"))
            foreach (var line in content.Rows(file))
            {
                var text = line.Fill(new Tab_Dictionaries());
                Add("dictionaries", text, line);
                if (file == StartTexts) BuiltInTexts.Add(text);
            }
    }

    public List<ITableSerializable> BuiltInTexts { get; } = [];

    public IEnumerable<string> Names => mTables.Keys.Order(StringComparer.Ordinal);

    public IReadOnlyCollection<ITableSerializable> this[string table] => mTables.GetValueOrDefault(table) ?? [];

    /// <summary>The line that a row was made from.</summary>
    public SourceLine SourceOf(string table, ITableSerializable row) => mSources[(table, KeyOf(table, row))];

    public void Add(string table, ITableSerializable row, SourceLine source)
    {
        var key = KeyOf(table, row);
        if (!mSources.TryAdd((table, key), source)) throw source.Error($"{table} has two rows {key}.");
        if (!mTables.TryGetValue(table, out var rows)) mTables[table] = rows = [];
        rows.Add(row);
    }

    // Tables without keys have one row.
    static string KeyOf(string table, ITableSerializable row) => Table.ShapeOf(table)!.Key?.GetValue(row)?.ToString() ?? "";
}
