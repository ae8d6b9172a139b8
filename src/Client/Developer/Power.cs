using System.Globalization;

namespace OrvGame;

/// <summary>What the system says of its battery, in a folder with a file for each value. What it does not say is 0.</summary>
public sealed class Power(string folder)
{
    const string Supplies = "/sys/class/power_supply";

    public static Power OfThisMachine { get; } =
        new(Directory.Exists(Supplies) ? Directory.EnumerateDirectories(Supplies, "BAT*").FirstOrDefault(Supplies) : Supplies);

    /// <summary>Volts.</summary>
    public float voltage { get; } = Read(folder, "voltage_now") / 1e6f;

    /// <summary>Milliampere-hours of a full charge, judged by what is left.</summary>
    public int capacity { get; } =
        Read(folder, "capacity") is var percent and > 0 ? (int)(ToMA(Read(folder, "charge_now")) * 100 / percent) : 0;

    /// <summary>Milliamperes at this moment. Some systems count a discharge as negative.</summary>
    public float electricity => MathF.Abs(ToMA(Read(folder, "current_now")));

    /// <summary>Systems answer in milli or in micro; no battery reaches ten thousand of the first.</summary>
    public static float ToMA(float maOrua) => MathF.Abs(maOrua) < 10_000 ? maOrua : maOrua / 1000;

    static float Read(string folder, string name)
    {
        try
        {
            var text = File.ReadAllText(Path.Combine(folder, name));
            return float.TryParse(text, CultureInfo.InvariantCulture, out var read) ? read : 0;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return 0;
        }
    }
}
