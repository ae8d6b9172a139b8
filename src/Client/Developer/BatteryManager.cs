using System.Globalization;
using OrvEngine;
using OrvSDK;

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

/// <summary>Samples the battery's current once a second, and tells how long a full charge would last.</summary>
public sealed class BatteryManager : ComponentSingleton<BatteryManager>
{
    const float SampleSeconds = 1;

    float mCurrent;
    double mSampledAt;

    public Power Source
    {
        get;
        set
        {
            field = value;
            Sample();
        }
    } = Power.OfThisMachine;

    public string Content => string.Create(CultureInfo.InvariantCulture,
        $"电池总容量{Source.capacity}毫安,电压{Source.voltage}伏\n" +
        $"实时电流{mCurrent}毫安,实时功率{(int)(mCurrent * Source.voltage)},满电量能玩{Hours:F2}小时");

    string InEnglish => string.Create(CultureInfo.InvariantCulture, $"Capacity {Source.capacity} mAh, {Source.voltage} V\n" +
        $"Now {mCurrent} mA, {(int)(mCurrent * Source.voltage)} mW, a full charge lasts {Hours:F2} hours");

    float Hours => mCurrent > 0 ? Source.capacity / mCurrent : 0;

    protected override void OnCreated() => Sample();

    protected override void OnUpdate()
    {
        if (Time.Now - mSampledAt > SampleSeconds) Sample();
    }

    [DebugCommand("battery", "Tells the battery's capacity, voltage and current, and how long a full charge lasts")]
    static void Print() =>
        DebugConsole.Print(I18N.Instance.CurrentLanguage is Language.CHS or Language.CHT ? Instance.Content : Instance.InEnglish);

    void Sample() => (mCurrent, mSampledAt) = (Source.electricity, Time.Now);
}
