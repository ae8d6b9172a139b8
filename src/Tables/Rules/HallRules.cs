using System.Globalization;

namespace OrvGame;

/// <summary>What client and server both know of the Hall of Banners.</summary>
public static class HallRules
{
    public const int RedSlot = 0, BlueSlot = 1;

    /// <summary>Each flag has a strength of its own between these, in ten-thousandths.</summary>
    public const int WeakestFlag = 100, StrongestFlag = 500;

    /// <summary>The attributes that inspirations raise, each with its limit in ten-thousandths.</summary>
    public static IEnumerable<(int Attribute, int Most)> Limits =>
        ItemHelper.ParseItemStrToIntList(Setting("hall_addition_max")).Select(pair => (pair[0], pair[1]));

    public static int Number(string setting) => int.Parse(Setting(setting), CultureInfo.InvariantCulture);

    /// <summary>A flag that is not listed as blue is red.</summary>
    public static int SlotOf(int flag) =>
        Setting("blue_war_flag_item").Split('|').Contains(flag.ToString(CultureInfo.InvariantCulture)) ? BlueSlot : RedSlot;

    /// <summary>The fires that an inspiration has lit. Morale that has not risen has gone once round.</summary>
    public static int MoraleIncrease(int before, int now, int most) =>
        now < most && now > before ? now - before : now + most - before;

    static string Setting(string id) => TableManager.GetWarHallBaseByID(id)?.Param ?? "";
}
