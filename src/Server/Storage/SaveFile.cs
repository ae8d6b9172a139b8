using Microsoft.Data.Sqlite;

namespace OrvServer;

/// <summary>The database of a server. What a call has changed outlives the program, however that ends.</summary>
sealed class SaveFile : IDisposable
{
    // Each script leads from one version of the schema to the next; the file carries the number of those it has seen.
    static readonly string[] Versions =
    [
        """
        CREATE TABLE setting (name TEXT PRIMARY KEY, value TEXT NOT NULL);
        CREATE TABLE account (
            id INTEGER PRIMARY KEY,
            device TEXT NOT NULL UNIQUE,
            session TEXT NOT NULL,
            banned_until INTEGER NOT NULL DEFAULT 0,
            player BLOB NOT NULL);
        CREATE TABLE announcement (id INTEGER PRIMARY KEY, language TEXT NOT NULL, notice BLOB NOT NULL);
        """,
    ];

    const int FirstUserId = 100001;
    const int SQLiteBusy = 5, SQLiteCorrupt = 11, SQLiteNotADatabase = 26;

    readonly SqliteConnection mDatabase;
    readonly Dictionary<string, SqliteCommand> mCommands = []; // prepared once

    SaveFile(string path)
    {
        // A pooled connection would hold the file open after Dispose.
        var connection = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 1 };
        mDatabase = new SqliteConnection(connection.ToString());
        try
        {
            mDatabase.Open();
            // Players live in memory, so a second server must not open the same file. A power cut may take back the last
            // changes, but never harms the file.
            Execute("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;");
            if (Read<string>("PRAGMA quick_check(1)") != "ok")
                throw new SqliteException("The save file is damaged", SQLiteCorrupt);
            Migrate(path);
        }
        catch
        {
            mDatabase.Dispose();
            throw;
        }
    }

    /// <summary>Opens the file. A damaged one is kept beside it under the name that comes back, and a new one begun.</summary>
    public static SaveFile Open(string folder, DateTimeOffset now, out string? damaged)
    {
        Directory.CreateDirectory(folder);
        var path = Path.Combine(folder, "players.db");
        damaged = null;
        try
        {
            return new SaveFile(path);
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode == SQLiteBusy)
        {
            throw new ServerStartException(StartFailure.AlreadyRunning, "The game is running already.", fault);
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode is SQLiteCorrupt or SQLiteNotADatabase)
        {
            damaged = Path.Combine(folder, $"damaged-{now:yyyyMMdd-HHmmssfff}.db");
            foreach (var part in (string[])["", "-wal", "-shm"])
                if (File.Exists(path + part)) File.Move(path + part, damaged + part);
            return new SaveFile(path);
        }
    }

    public string Setting(string name, Func<string> first)
    {
        if (Read<string>("SELECT value FROM setting WHERE name = $0", name) is { } known) return known;
        var value = first();
        Execute("INSERT INTO setting VALUES ($0, $1)", name, value);
        return value;
    }

    public long? FindAccount(string device) => Read<long?>("SELECT id FROM account WHERE device = $0", device);

    public long CreateAccount(string device, byte[] player) => Read<long>(
        $"INSERT INTO account SELECT coalesce(max(id) + 1, {FirstUserId}), $0, '', 0, $1 FROM account RETURNING id",
        device, player);

    public string? Session(long id) => Read<string>("SELECT session FROM account WHERE id = $0", id);

    public void SetSession(long id, string session) => Execute("UPDATE account SET session = $1 WHERE id = $0", id, session);

    public long BannedUntil(long id) => Read<long>("SELECT banned_until FROM account WHERE id = $0", id);

    public void SetBannedUntil(long id, long time) => Execute("UPDATE account SET banned_until = $1 WHERE id = $0", id, time);

    public byte[] LoadPlayer(long id) => Read<byte[]>("SELECT player FROM account WHERE id = $0", id)
        ?? throw new InvalidOperationException($"No player {id}");

    public void StorePlayer(long id, byte[] player) => Execute("UPDATE account SET player = $1 WHERE id = $0", id, player);

    public void AddAnnouncement(string language, byte[] notice) =>
        Execute("INSERT INTO announcement (language, notice) VALUES ($0, $1)", language, notice);

    // Those without a language are for everybody.
    public IEnumerable<(long Id, byte[] Notice)> Announcements(string language)
    {
        using var rows = Command("SELECT id, notice FROM announcement WHERE language IN ('', $0)", [language]).ExecuteReader();
        while (rows.Read()) yield return (rows.GetInt64(0), rows.GetFieldValue<byte[]>(1));
    }

    public void Dispose() => mDatabase.Dispose();

    void Migrate(string path)
    {
        var version = (int)Read<long>("PRAGMA user_version");
        if (version > Versions.Length) throw new InvalidOperationException($"{path} was written by a newer version of the game");
        for (; version < Versions.Length; version++)
            Execute($"BEGIN; {Versions[version]} PRAGMA user_version = {version + 1}; COMMIT;");
    }

    void Execute(string sql, params object[] values) => Command(sql, values).ExecuteNonQuery();

    T? Read<T>(string sql, params object[] values) =>
        Command(sql, values).ExecuteScalar() is { } value and not DBNull ? (T)value : default;

    SqliteCommand Command(string sql, object[] values)
    {
        if (!mCommands.TryGetValue(sql, out var command))
        {
            command = mDatabase.CreateCommand();
            command.CommandText = sql;
            for (var i = 0; i < values.Length; i++) command.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" });
            mCommands.Add(sql, command);
        }
        for (var i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i];
        return command;
    }
}
