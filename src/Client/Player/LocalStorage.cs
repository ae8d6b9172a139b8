using OrvEngine;

namespace OrvSDK;

/// <summary>Single numbers and texts that this machine remembers. Values of any other type are not kept.</summary>
public static class LocalStorage
{
    public static void SetItem<T>(string key, T value)
    {
        if (Keeps<T>()) GameHost.Current.Save.Set(key, value);
    }

    public static T GetItem<T>(string key, T defaultValue) =>
        Keeps<T>() ? GameHost.Current.Save.Get(key, defaultValue) : default!;

    static bool Keeps<T>() => typeof(T) == typeof(int) || typeof(T) == typeof(float) || typeof(T) == typeof(string);
}
