namespace OrvGame;

/// <summary>The points of one list of tasks: their icon, the quality of its frame, and what flies when they are won.</summary>
public sealed record PointKind(string Icon, int Quality, CollectGoldObject.Token Token)
{
    public static PointKind Daily { get; } = new("icon_item_integral_daily", 2, CollectGoldObject.Token.Daily);

    public static PointKind Weekly { get; } = new("icon_item_integral_week", 3, CollectGoldObject.Token.Weekly);

    public static PointKind SevenDay { get; } = new("icon_item_integral_7day", 3, CollectGoldObject.Token.Seven);

    public static PointKind OfCycle(int type) => type == GameConstant.TASK_TYPE_DAILY ? Daily : Weekly;
}
