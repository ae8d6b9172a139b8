namespace OrvGame;

/// <summary>Remembers what the page of the rings shows, also while the player is away in a fight.</summary>
[RegisteredProxy(31)]
public sealed class ArenasManageProxy : Proxy<ArenasManageProxy>
{
    public ArenaType currentArenaType { get; set; }

    public ArenaSeason Current => Of(currentArenaType);

    /// <summary>The panel that the last fight was begun from; the page opens it once more.</summary>
    public Type? PanelToReopen { get; set; }

    public static ArenaSeason Of(ArenaType type) => type == ArenaType.Legend ? LegendArenaProxy.Instance : ArenaProxy.Instance;

    /// <summary>0 for a ring in which the player takes no part.</summary>
    public static int GetSelfRankByType(ArenaType type) => Of(type) is { CanJoin: true } ring ? ring.SelfRankIndex : 0;
}
