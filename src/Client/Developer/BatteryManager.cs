/*
 * Keeps the last current and its time, from which both texts work out power and hours, while
 * capacity and voltage are read from Source whenever a text is built.
 */
using System.Globalization;
using OrvEngine;

namespace OrvGame;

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
            // Sampling at once keeps the old source's current from being combined with the new
            // one's capacity. The initializer does not run this setter, so OnCreated takes the
            // first sample.
            Sample();
        }
    } = Power.OfThisMachine;

    public string Content => string.Create(CultureInfo.InvariantCulture,
        $"电池总容量{Source.capacity}毫安,电压{Source.voltage}伏\n" +
        $"实时电流{mCurrent}毫安,实时功率{(int)(mCurrent * Source.voltage)},满电量能玩{Hours:F2}小时");

    string InEnglish => string.Create(CultureInfo.InvariantCulture, $"Capacity {Source.capacity} mAh, {Source.voltage} V\n" +
        $"Now {mCurrent} mA, {(int)(mCurrent * Source.voltage)} mW, a full charge lasts {Hours:F2} hours");

    /// <summary>
    /// 4000 mAh at 500 mA gives 8 hours; a current of zero or less gives 0, not an infinite or
    /// negative time.
    /// </summary>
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
