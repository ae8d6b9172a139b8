using OrvTable;

namespace OrvGame;

/// <summary>
/// The door to all design data. Before the first load every lookup answers null, also those that are declared without it
/// for the sake of their callers, which all run later.
/// </summary>
public static partial class TableManager
{
    static Table? mTableInstance;

    // A damaged file leaves the tables that were there before.
    public static void InitTableByStream(Stream stream)
    {
        stream.Position = 0;
        var table = new Table();
        table.Deserialize(new TableReader(stream));
        mTableInstance = table;
    }

    public static void LoadTablePackagedAsset(byte[]? tableAsset)
    {
        if (tableAsset == null) return;
        using var stream = new MemoryStream(tableAsset);
        InitTableByStream(stream);
    }

    public static Tab_Config GetConfig() => mTableInstance?.GetKeyValueConfig!;
    public static Tab_Constant GetConstant() => mTableInstance?.GetKeyValueConstant!;

    static TRow? Find<TKey, TRow>(OrderedDictionary<TKey, TRow>? rows, TKey? key) where TKey : notnull where TRow : class =>
        rows != null && key != null && rows.TryGetValue(key, out var row) ? row : null;
}
