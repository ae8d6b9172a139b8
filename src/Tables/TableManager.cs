using OrvTable;

namespace OrvGame;

/// <summary>
/// The door to all design data. Before the first load every lookup answers null, also those that are declared without it
/// for the sake of their callers, which all run later.
/// </summary>
public static partial class TableManager
{
    static Table? mLoaded;
    [ThreadStatic] static Table? mInUse;

    static Table? mTableInstance => mInUse ?? mLoaded;

    /// <summary>Until the scope ends, this thread reads these tables and not the loaded ones. A server does so.</summary>
    public static Scope Use(Table tables)
    {
        var scope = new Scope(mInUse);
        mInUse = tables;
        return scope;
    }

    // A damaged file leaves the tables that were there before.
    public static void InitTableByStream(Stream stream)
    {
        stream.Position = 0;
        var table = new Table();
        table.Deserialize(new TableReader(stream));
        mLoaded = table;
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

    /// <summary>Ends a <see cref="Use"/>; it can't be held across an await, after which another thread may go on.</summary>
    public readonly ref struct Scope(Table? before)
    {
        public void Dispose() => mInUse = before;
    }
}
