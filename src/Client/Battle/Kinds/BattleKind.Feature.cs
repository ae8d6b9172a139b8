namespace OrvGame;

/// <summary>
/// Marks a static method that takes the description of these kinds and answers with what its feature adds to it.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExtendsBattleAttribute(params BattleType[] types) : Attribute
{
    public BattleType[] Types => types;
}

// What only the feature of a kind knows, in the order in which it happens. It is attached by the mark above.
public sealed partial record BattleKind
{
    static readonly Dictionary<BattleType, BattleKind> sKinds = Extended(FieldRows());

    /// <summary>The player has come to the field; its screen opens next.</summary>
    public Action? Entered { get; init; }

    /// <summary>Both armies stand and wait for the player, also when he comes back from the camp.</summary>
    public Action<LoadBattleInfo>? Ready { get; init; }

    /// <summary>Lets the player choose several heroes, given the cards on the platforms.</summary>
    public Action<Dictionary<HeroSlot, ulong>>? ChooseHeroes { get; init; }

    /// <summary>Tells what heroes from a wallet add. Where it is given, the screen has a button for it.</summary>
    public Action? ShowHeroBonus { get; init; }

    /// <summary>The guilds of both players, where they fight for them.</summary>
    public Func<(string Own, string Enemy)>? GuildCodes { get; init; }

    /// <summary>Where the player stands in the ring right now.</summary>
    public Func<DuelStanding> Standing { get; init; } = () => default;

    /// <summary>
    /// The player wants to fight. It calls what it is given to let the fight start, at once or with a reply; it refuses by
    /// <see cref="BattleWays.OnBack"/>; while it does neither, the player stays before the fight.
    /// </summary>
    public Action<Action> Challenge { get; init; } = start => start();

    /// <summary>The fight runs on this screen.</summary>
    public Action<MainBattleUI>? Started { get; init; }

    /// <summary>
    /// The player leaves a running fight: tells the server, then calls the first action, or the second on failure.
    /// </summary>
    public Action<Action, Action<ErrorCode>> GiveUp { get; init; } = (leave, _) => leave();

    /// <summary>
    /// Tells the server how it ended, by <see cref="Sending.ForResult"/>, and shows what comes of it. The action is for a
    /// request that fails. Without a report a battle counts for nothing.
    /// </summary>
    public Action<BattleResultInfo, Action<ErrorCode>> Report { get; init; } = (_, _) => BattleWays.Leave();

    /// <summary>To the page that the battle belongs to, which may celebrate a win.</summary>
    public Action<bool> Return { get; init; } = _ => MainContainer.Instance.BackMain();

    public static BattleKind Of(BattleType type) => sKinds[type];

    static Dictionary<BattleType, BattleKind> Extended(Dictionary<BattleType, BattleKind> kinds)
    {
        foreach (var (mark, extend) in MarkedMethods.Find<ExtendsBattleAttribute, Func<BattleKind, BattleKind>>())
            foreach (var type in mark.Types) kinds[type] = extend(kinds[type]);
        return kinds;
    }
}

/// <summary>Where a player stands in a ring.</summary>
public readonly record struct DuelStanding(int Rank, int Points = 0);
