using OrvEngine;

namespace OrvGame;

/// <summary>What servers want to know about the machine.</summary>
public static class PlatformUtilBase
{
    const string DeviceKey = "device.id";

    /// <summary>Names this installation. It is made by chance at the first start, since it opens the player's account.</summary>
    public static string GetUdid()
    {
        var save = GameHost.Current.Save;
        if (!save.Has(DeviceKey)) save.Set(DeviceKey, Guid.NewGuid().ToString("N"));
        return save.Get(DeviceKey, "");
    }

    public static string GetPlatform() => "desktop";
}
