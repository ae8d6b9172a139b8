namespace OrvEngine;

/// <summary>Folders and files that other users of this computer can't read. Windows sees to that by itself.</summary>
public static class PrivateFiles
{
    const UnixFileMode ReadAndWrite = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>A folder that exists already stays as it is: it may hold more than the game's files.</summary>
    public static void CreateFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, ReadAndWrite | UnixFileMode.UserExecute);
    }

    /// <summary>The file is on the disk when this returns, and is never half there.</summary>
    public static void Write(string path, string text)
    {
        var next = path + ".next";
        using (var file = PatientFiles.Do(() => File.Create(next)))
        {
            if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(next, ReadAndWrite);
            file.Write(System.Text.Encoding.UTF8.GetBytes(text));
            file.Flush(flushToDisk: true);
        }
        PatientFiles.Move(next, path, overwrite: true);
    }
}
