using System.Runtime.InteropServices;
using OrvEngine;

namespace OrvGame;

/// <summary>What servers want to know about the machine.</summary>
public static class PlatformUtilBase
{
    const string DeviceFile = "device.id";

    /// <summary>
    /// Names this installation. It is made by chance at the first start, since it opens the player's account. For the same reason
    /// it has a file of its own: whatever happens to the save file, the player keeps the account.
    /// </summary>
    public static string GetUdid()
    {
        var path = Path.Combine(GameHost.Current.DataFolder, DeviceFile);
        if (!File.Exists(path))
        {
            File.WriteAllText(path + ".next", Guid.NewGuid().ToString("N"));
            File.Move(path + ".next", path);
        }
        return File.ReadAllText(path);
    }

    public static string GetPlatform() => "desktop";

    public static string GetDeviceModel() => $"{RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores";

    public static string GetOsVersion() => RuntimeInformation.OSDescription;

    /// <summary>Every machine that can start the program can play it.</summary>
    public static bool IsSupportCurrentDevice() => true;
}
