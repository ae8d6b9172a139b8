using System.Globalization;
using Microsoft.Data.Sqlite;
using OrvEngine;

namespace OrvServer;

/// <summary>
/// A server's folder: the save, and good copies of it from this run and the two before. A damaged save is set aside, and
/// play goes on from the latest copy that passes the same check. What another program puts in the save's place while the game
/// runs does not count.
/// </summary>
sealed class SaveFolder : IDisposable
{
    const int Copies = 3, ChangesBetweenCopies = 50;
    const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    // The database keeps these beside a file while it works on it.
    static readonly string[] FileEndings = ["", "-journal", "-wal", "-shm"];

    readonly GameServerOptions mOptions;
    readonly FileStream mLock;
    int mChangesSinceCopy;
    bool mIsReplaced;

    SaveFolder(GameServerOptions options)
    {
        mOptions = options;
        mLock = LockFolder();
        try
        {
            Save = OpenOrRecover();
        }
        catch
        {
            mLock.Dispose();
            throw;
        }
        Copy(keepingTheLast: true);
        Save.Stored += OnStored;
        Save.Erasing += DeleteCopies;
        Save.Erased += () => Copy();
    }

    public SaveFile Save { get; }

    /// <summary>Null if the save was found in order, or if there never was one.</summary>
    public SaveRecovery? Recovery { get; private set; }

    string SavePath => PathOf("players.db");

    string JournalPath => SavePath + "-journal";

    // Files are written under this name and then renamed, so that none is ever half there.
    string NextPath => PathOf("next.db");

    public static SaveFolder Open(GameServerOptions options)
    {
        try
        {
            return new SaveFolder(options);
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode == SQLitePCL.raw.SQLITE_BUSY)
        {
            // The folder itself was free, so this is hardly another game.
            throw new ServerStartException(StartFailure.AlreadyRunning,
                $"Another program uses the save in {options.DataFolder}, or its disk cannot lock files.", fault);
        }
        catch (Exception fault) when (IsDiskFault(fault))
        {
            throw CannotWrite(options, fault);
        }
    }

    public static bool IsDiskFault(Exception fault) => fault is IOException or UnauthorizedAccessException or SqliteException;

    public static ServerStartException CannotWrite(GameServerOptions options, Exception cause) => new(StartFailure.CannotWrite,
        $"The game cannot save in {options.DataFolder}: it is read-only, its disk is full, or another program holds its files.",
        cause);

    public void Dispose()
    {
        Copy();
        Save.Dispose();
        mLock.Dispose();
    }

    // Players live in memory, so a second server must not work in the same folder.
    FileStream LockFolder()
    {
        var folder = Directory.CreateDirectory(mOptions.DataFolder);
        if (!OperatingSystem.IsWindows() && (folder.UnixFileMode & ~OwnerOnly) != 0) folder.UnixFileMode &= OwnerOnly;
        var path = PathOf("in-use");
        try
        {
            return PatientFiles.Do(() => new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None));
        }
        catch (IOException fault) when (File.Exists(path))
        {
            throw new ServerStartException(StartFailure.AlreadyRunning, "The game is running already.", fault);
        }
    }

    SaveFile OpenOrRecover()
    {
        // The database would take a file that may not be written for a damaged one.
        PatientFiles.Do(() => File.WriteAllBytes(NextPath, []));
        var wasThere = File.Exists(SavePath);
        if (wasThere)
        {
            PatientFiles.OpenWrite(SavePath).Dispose();
            if (HasNeedlessJournal())
            {
                // First: played into the rewritten save, it would destroy that. As long as it can't be emptied, there is no start.
                using (var journal = PatientFiles.OpenWrite(JournalPath)) journal.SetLength(0);
                try
                {
                    PatientFiles.Move(NextPath, SavePath, overwrite: true);
                }
                catch (Exception fault) when (IsDiskFault(fault))
                {
                    mOptions.Log($"The save stays as the last run left it: {fault.Message}"); // which is sound, too
                }
            }
            if (TryOpen(SavePath) is { } sound) return sound;
        }

        var copy = Enumerable.Range(1, Copies).Select(CopyPath).FirstOrDefault(PrepareFrom);
        if (copy == null)
        {
            Delete(NextPath);
            SaveFile.Create(NextPath, mOptions.SyncsDisk).Dispose();
        }
        var damaged = SetAside();
        PatientFiles.Move(NextPath, SavePath);
        if (wasThere || copy != null)
            Recovery = new SaveRecovery(wasThere ? damaged : null, copy == null ? null : File.GetLastWriteTimeUtc(copy));
        return SaveFile.Open(SavePath, mOptions.SyncsDisk);
    }

    // True if the save is sound without the journal that the last run left, which may belong to another file. A rewritten save then
    // lies ready as the next file.
    bool HasNeedlessJournal()
    {
        try
        {
            if (new FileInfo(JournalPath) is not { Exists: true, Length: > 0 } || !PrepareFrom(SavePath)) return false;
            using var save = SaveFile.Open(NextPath, mOptions.SyncsDisk);
            save.ClearFreePages(); // an account may be half erased
            return true;
        }
        catch (Exception fault) when (IsDiskFault(fault))
        {
            TryDelete(NextPath); // there was no room to find out
            return false;
        }
    }

    // True if the copy is a good one; it then lies ready as the next file.
    bool PrepareFrom(string copy)
    {
        if (!File.Exists(copy)) return false;
        Delete(NextPath);
        PatientFiles.Do(() => File.Copy(copy, NextPath));
        Sync(NextPath);
        using var sound = TryOpen(NextPath);
        return sound != null;
    }

    SaveFile? TryOpen(string path)
    {
        try
        {
            return SaveFile.Open(path, mOptions.SyncsDisk);
        }
        catch (Exception fault) when (SaveFile.IsDamage(fault))
        {
            mOptions.Log($"{path} is damaged: {LogText.Of(fault.Message)}");
            return null;
        }
    }

    string SetAside()
    {
        var day = mOptions.Clock.GetUtcNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        var kept = Enumerable.InfiniteSequence(1, 1).Select(number => PathOf($"damaged-{day}-{number}.db"))
            .First(path => !FileEndings.Any(ending => File.Exists(path + ending)));
        foreach (var ending in FileEndings)
            if (File.Exists(SavePath + ending)) PatientFiles.Move(SavePath + ending, kept + ending);
        return kept;
    }

    void OnStored()
    {
        if (++mChangesSinceCopy >= ChangesBetweenCopies || IsReplaced()) Copy();
    }

    // No copy may bring a deleted account back.
    void DeleteCopies()
    {
        for (var age = 1; age <= Copies; age++) Delete(CopyPath(age));
    }

    // A backup may be put back, or a folder kept alike on two machines. Windows replaces no open file. Elsewhere the save lives
    // on without its name, so from then on each change brings a copy to its place.
    bool IsReplaced()
    {
        if (mIsReplaced || !Save.IsReplaced) return mIsReplaced;
        mOptions.Log("Another file was put in the save's place. The running game's own goes back there.");
        return mIsReplaced = true;
    }

    // Play goes on without a fresh copy: the save itself is written already.
    void Copy(bool keepingTheLast = false)
    {
        mChangesSinceCopy = 0;
        try
        {
            Delete(NextPath);
            Save.CopyTo(NextPath);
            PatientFiles.Do(() => File.SetLastWriteTimeUtc(NextPath, mOptions.Clock.GetUtcNow().UtcDateTime));
            Sync(NextPath);
            for (var age = Copies - 1; keepingTheLast && age >= 1; age--)
                if (File.Exists(CopyPath(age))) PatientFiles.Move(CopyPath(age), CopyPath(age + 1), overwrite: true);
            PatientFiles.Move(NextPath, CopyPath(1), overwrite: true);
            if (!IsReplaced()) return;
            PatientFiles.Do(() => File.Copy(CopyPath(1), NextPath));
            Sync(NextPath);
            PatientFiles.Move(NextPath, SavePath, overwrite: true);
        }
        catch (Exception fault) when (IsDiskFault(fault) || SaveFile.IsDamage(fault))
        {
            mOptions.Log($"No copy of the save was made: {fault.Message}");
            TryDelete(NextPath); // half a copy may have taken the room that the save needs
        }
    }

    void Sync(string path)
    {
        using var file = PatientFiles.OpenWrite(path);
        file.Flush(flushToDisk: mOptions.SyncsDisk);
    }

    string CopyPath(int age) => PathOf($"copy-{age}.db");

    string PathOf(string name) => Path.Combine(mOptions.DataFolder, name);

    static void Delete(string database)
    {
        foreach (var ending in FileEndings) PatientFiles.Delete(database + ending);
    }

    // What can't be deleted now goes before the next copy.
    static void TryDelete(string database)
    {
        try
        {
            Delete(database);
        }
        catch (Exception fault) when (IsDiskFault(fault)) { }
    }
}
