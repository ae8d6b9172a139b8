using System.Globalization;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using OrvEngine;

namespace OrvServer;

/// <summary>
/// The database of a server. What a call has changed is on the disk when it returns, and every row carries a checksum, so
/// that damage is found when the file is opened.
/// </summary>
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
        """
        ALTER TABLE setting ADD seal INTEGER;
        ALTER TABLE account ADD seal INTEGER;
        ALTER TABLE announcement ADD seal INTEGER;
        UPDATE setting SET seal = checksum(name, value);
        UPDATE account SET seal = checksum(id, device, banned_until, player);
        UPDATE announcement SET seal = checksum(language, notice);
        """,
    ];

    const string CountBrokenSeals = """
        SELECT (SELECT count(*) FROM setting WHERE seal IS NOT checksum(name, value))
            + (SELECT count(*) FROM account WHERE seal IS NOT checksum(id, device, banned_until, player) OR session IS NULL)
            + (SELECT count(*) FROM announcement WHERE seal IS NOT checksum(language, notice))
        """;

    const int FirstSealedVersion = 2;
    const int MostVersions = 100; // a higher number comes from damage, not from a later game
    const int FirstUserId = 100001;
    const int HasMoved = 20; // the database's number for that question
    const string LastDeleted = "highest deleted account"; // clients remember things by user id, so none is given twice

    readonly SqliteConnection mDatabase;
    readonly Dictionary<string, SqliteCommand> mCommands = []; // prepared once

    SaveFile(string path, bool isNew, bool syncsDisk)
    {
        // On Windows, a virus scanner that reads the last run's journal would keep the database from writing it. It can't begin to
        // as long as the journal is open to write here.
        var left = path + "-journal";
        using var journal = File.Exists(left) ? PatientFiles.OpenWrite(left) : null;

        // A pooled connection would hold the file open after Dispose.
        var connection = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 1 };
        mDatabase = PatientFiles.Do(() => OpenToWrite(connection.ToString()));
        try
        {
            mDatabase.CreateFunction("checksum", Checksum, isDeterministic: true);
            Execute($"PRAGMA locking_mode = EXCLUSIVE; PRAGMA synchronous = {(syncsDisk ? "FULL" : "OFF")};");

            // A file that fails is left as it was found.
            Execute("BEGIN EXCLUSIVE");
            CheckAndUpgrade(isNew);
            Execute("COMMIT");

            // No write-ahead log: if that second file were lost or cut, its changes would be gone without a trace.
            Execute("PRAGMA journal_mode = TRUNCATE");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Raised after a player's record has been stored.</summary>
    public event Action? Stored;

    /// <summary>Raised before an account is erased, which a failure here prevents, and after it.</summary>
    public event Action? Erasing, Erased;

    /// <summary>Whether another file has its name by now, or none.</summary>
    /// <remarks>The database tells, since its lock refuses every other handle on a Mac.</remarks>
    public bool IsReplaced => AskFile(mDatabase.Handle!, null, HasMoved, out var moved) == 0 && moved != 0;

    public static SaveFile Create(string path, bool syncsDisk) => new(path, isNew: true, syncsDisk);

    /// <summary>Opens the file and checks all of it; <see cref="IsDamage"/> tells what a failure means.</summary>
    public static SaveFile Open(string path, bool syncsDisk) => new(path, isNew: false, syncsDisk);

    /// <summary>Whether the fault lies in the file's content, and not in the disk or in another program.</summary>
    public static bool IsDamage(Exception fault) => fault is InvalidDataException or SqliteException
    {
        SqliteErrorCode: not (SQLitePCL.raw.SQLITE_BUSY or SQLitePCL.raw.SQLITE_FULL or SQLitePCL.raw.SQLITE_IOERR
            or SQLitePCL.raw.SQLITE_CANTOPEN or SQLitePCL.raw.SQLITE_PERM or SQLitePCL.raw.SQLITE_NOMEM),
    };

    public string? Setting(string name) => Read<string>("SELECT value FROM setting WHERE name = $0", name);

    public void SetSetting(string name, string value) =>
        Write("REPLACE INTO setting VALUES ($0, $1, checksum($0, $1))", name, value);

    public long? FindAccount(string device) => Read<long?>("SELECT id FROM account WHERE device = $0", device);

    /// <summary>Reads the records until one fits; a machine has few.</summary>
    public long? FindAccount(Func<Player, bool> fits) => Players().FirstOrDefault(fits)?.UserId;

    public IEnumerable<Player> Players() =>
        Rows("SELECT id, player FROM account").Select(row => Player.Load(row.Id, row.Bytes));

    /// <summary>From now on this device opens the account, and the one before doesn't.</summary>
    public void SetDevice(long id, string device) =>
        Write("UPDATE account SET device = $1, seal = checksum(id, $1, banned_until, player) WHERE id = $0", id, device);

    public bool Holds(long id) => Session(id) != null;

    public void DeleteAccount(long id)
    {
        if (!Holds(id)) return;
        if (id > HighestDeleted()) SetSetting(LastDeleted, id.ToString(CultureInfo.InvariantCulture));
        ClearFreePages();
        Execute("PRAGMA secure_delete = ON");
        Erasing?.Invoke();
        Write("DELETE FROM account WHERE id = $0", id);
        Erased?.Invoke();
    }

    /// <summary>They keep earlier states of the records.</summary>
    public void ClearFreePages() => Write("VACUUM");

    public long CreateAccount(string device, byte[] player)
    {
        var id = Math.Max(Read<long?>("SELECT max(id) + 1 FROM account") ?? FirstUserId, HighestDeleted() + 1);
        Write("INSERT INTO account VALUES ($0, $1, '', 0, $2, checksum($0, $1, 0, $2))", id, device, player);
        return id;
    }

    public string? Session(long id) => Read<string>("SELECT session FROM account WHERE id = $0", id);

    public void SetSession(long id, string session) => Write("UPDATE account SET session = $1 WHERE id = $0", id, session);

    public long BannedUntil(long id) => Read<long>("SELECT banned_until FROM account WHERE id = $0", id);

    public void SetBannedUntil(long id, long time) =>
        Write("UPDATE account SET banned_until = $1, seal = checksum(id, device, $1, player) WHERE id = $0", id, time);

    public byte[] LoadPlayer(long id) => Read<byte[]>("SELECT player FROM account WHERE id = $0", id)
        ?? throw new InvalidOperationException($"No player {id}");

    public void StorePlayer(long id, byte[] player)
    {
        Write("UPDATE account SET player = $1, seal = checksum(id, device, banned_until, $1) WHERE id = $0", id, player);
        Stored?.Invoke();
    }

    /// <summary>Writes all that is saved to a new file, unless a checksum shows that it has been damaged meanwhile.</summary>
    public void CopyTo(string path)
    {
        CheckSeals();
        Execute("VACUUM INTO $0", path);
    }

    public void Dispose()
    {
        foreach (var command in mCommands.Values) command.Dispose();
        mDatabase.Dispose();
    }

    // While another program holds the file, the database opens it only to read, and then calls each change a fault of the file.
    static SqliteConnection OpenToWrite(string connection)
    {
        var database = new SqliteConnection(connection);
        database.Open();
        if (SQLitePCL.raw.sqlite3_db_readonly(database.Handle!, "main") == 0) return database;
        database.Dispose();
        throw new IOException("Another program holds the save, or it is read-only.", PatientFiles.SharingViolation);
    }

    long HighestDeleted() => long.Parse(Setting(LastDeleted) ?? "0", CultureInfo.InvariantCulture);

    void CheckAndUpgrade(bool isNew)
    {
        if (Read<string>("PRAGMA integrity_check(1)") != "ok") throw new InvalidDataException("Its pages don't fit together");
        var found = (int)Read<long>("PRAGMA user_version");
        if (!isNew && found is <= 0 or > MostVersions) throw new InvalidDataException("It is empty or of no version");
        if (found > Versions.Length) throw NewerSave();

        foreach (var script in Versions[found..]) Execute(script);
        // Written every time: one wrong byte in the file's header makes the database read-only, which no check reports.
        Execute($"PRAGMA user_version = {Versions.Length}");
        CheckSeals();
        CheckPlayers(wereSealed: found >= FirstSealedVersion);
    }

    void CheckSeals()
    {
        if (Read<long>(CountBrokenSeals) > 0) throw new InvalidDataException("A row differs from its checksum");
    }

    // A record that is as it was written, and still can't be read, holds something that this game doesn't know yet.
    void CheckPlayers(bool wereSealed)
    {
        try
        {
            foreach (var (id, record) in Rows("SELECT id, player FROM account")) Player.Load(id, record);
        }
        catch (JsonException fault)
        {
            throw wereSealed ? NewerSave(fault) : new InvalidDataException(fault.Message, fault);
        }
    }

    static ServerStartException NewerSave(Exception? cause = null) => new(StartFailure.NewerSave,
        "Your saved game was written by a newer version of the game, so please update before you play on.", cause);

    static long Checksum(object?[] values)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var value in values)
        {
            var bytes = value as byte[] ?? Encoding.UTF8.GetBytes(Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");
            hash.AppendData([(byte)Convert.GetTypeCode(value), .. BitConverter.GetBytes(bytes.Length)]);
            hash.AppendData(bytes);
        }
        return BitConverter.ToInt64(hash.GetHashAndReset());
    }

    void Write(string sql, params object[] values)
    {
        try
        {
            Execute(sql, values);
        }
        catch (SqliteException fault) when (!IsDamage(fault) || fault.SqliteErrorCode == SQLitePCL.raw.SQLITE_READONLY)
        {
            throw new UnsavedException(fault);
        }
    }

    void Execute(string sql, params object[] values) => Command(sql, values).ExecuteNonQuery();

    T? Read<T>(string sql, params object[] values) =>
        Command(sql, values).ExecuteScalar() is { } value and not DBNull ? (T)value : default;

    IEnumerable<(long Id, byte[] Bytes)> Rows(string sql, params object[] values)
    {
        using var rows = Command(sql, values).ExecuteReader();
        while (rows.Read()) yield return (rows.GetInt64(0), rows.GetFieldValue<byte[]>(1));
    }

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

    [DllImport("e_sqlite3", EntryPoint = "sqlite3_file_control")]
    static extern int AskFile(SQLitePCL.sqlite3 database, string? name, int question, out int answer);
}
