using System.Globalization;
using System.Runtime.InteropServices;
using OrvEngine;

namespace OrvGame;

/// <summary>What servers want to know about the machine.</summary>
public static class PlatformUtilBase
{
    static readonly string[] DeviceFiles = ["device.id", "device.spare"];

    /// <summary>
    /// Names this installation. It is made by chance at the first start, since it opens the player's account. For the same reason
    /// it has a file of its own, and a spare: whatever happens to the save file, the player keeps the account.
    /// </summary>
    public static string GetUdid()
    {
        var paths = DeviceFiles.Select(name => Path.Combine(GameHost.Current.DataFolder, name)).ToList();
        var found = paths.ConvertAll(path => File.Exists(path) ? PatientFiles.Do(() => File.ReadAllText(path)).Trim() : "");
        var id = found.Find(text => Guid.TryParseExact(text, "N", out _)) ?? Guid.NewGuid().ToString("N");
        foreach (var (path, text) in paths.Zip(found))
            if (!Guid.TryParseExact(text, "N", out _)) PrivateFiles.Write(path, id);
        return id;
    }

    public static string GetPlatform() => "desktop";

    // A desktop has no advertising ids; these stand in their place.
    public static string GetAdvertisingId() => "editor_advertising_id";

    public static string GetAdid() => "editor_ad_id";

    /// <summary>Who has installed the game, and how.</summary>
    public static string GetInstallStore() => "none_Standalone";

    public static string GetDeviceModel() => $"{RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores";

    public static string GetOsVersion() => RuntimeInformation.OSDescription;

    public static string GetDeviceName() => Environment.MachineName;

    /// <summary>From 0 to 1; -1 where there is none.</summary>
    public static float GetBattery() => GameHost.Current.Battery;

    public static string GetPackageName() => "Dunmarch";

    public static string GetNativeVersion() => "editor_version";

    public static string GetLang() => CultureInfo.CurrentUICulture.EnglishName.Split(' ')[0];

    /// <summary>In bytes, on the disk of the saved game.</summary>
    public static long GetAvailableStorageSpace() =>
        new DriveInfo(Path.GetFullPath(GameHost.Current.DataFolder)).AvailableFreeSpace;

    /// <summary>Every machine that can start the program can play it.</summary>
    public static bool IsSupportCurrentDevice() => true;
}
