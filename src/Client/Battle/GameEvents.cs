using OrvSDK;

namespace OrvGame;

/// <summary>What happens in a battle and around it, for whoever listens on <see cref="EventManager"/>.</summary>
public static class GameEvents
{
    /// <summary>The units begin; the first wave is 1.</summary>
    public readonly record struct BattleStart(int Wave);

    /// <summary>The player has won.</summary>
    public readonly record struct BattleWin;

    public readonly record struct BattleFailed;

    /// <summary>After either of the two.</summary>
    public readonly record struct BattleOver;

    /// <summary>The camera goes to the fight.</summary>
    public readonly record struct BattleStartForFormation;

    /// <summary>An enemy has died, with its unit and the coins that it was worth.</summary>
    public readonly record struct KillOneEnemy(int itemId, int coinNum);

    /// <summary>Body of the notification about a blue hero's health.</summary>
    public sealed record HeroHpChanged(int heroId, float hpPercent);

    /// <summary>The player has seen a new soldier, who may be used from now on.</summary>
    public readonly record struct UnlockSoldier(int soldierId);

    /// <summary>A form closes; nothing may point at it any more.</summary>
    public readonly record struct ClearGuideFlag(UIBase form);

    /// <summary>Texts are to be shown in another language.</summary>
    public readonly record struct LanguageChange;
}
