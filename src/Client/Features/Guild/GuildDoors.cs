using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>The buttons of the guild's pages that lead to screens of other folders.</summary>
public enum GuildDoor { Sign, Donation, Shop, Activity, Rank, SeasonRewards }

/// <summary>Marks the static method that opens what lies behind a button of the guild's page.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GuildDoorAttribute(GuildDoor door) : Attribute
{
    public GuildDoor Door { get; } = door;
}

/// <summary>Marks a form that only members see. It is closed when the player is no longer one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GuildFormAttribute : Attribute;

/// <summary>Opens the forms that only members see.</summary>
public static class GuildForms
{
    static readonly Dictionary<GuildDoor, Action> sDoors =
        MarkedMethods.Find<GuildDoorAttribute, Action>().ToDictionary(found => found.Mark.Door, found => found.Call);

    /// <summary>Nothing opens for a player who was removed while its data were on their way.</summary>
    public static void Show<TForm>() where TForm : UIBase => Show<TForm>(null);

    public static void Show<TForm>(object? data) where TForm : UIBase
    {
        if (GuildProxy.Instance.playerGuildBase != null) UIManager.Instance.ShowUI<TForm>(data);
    }

    public static void Open(GuildDoor door)
    {
        if (GuildProxy.Instance.playerGuildBase == null) return;
        if (sDoors.TryGetValue(door, out var open)) open();
        else Toast("common_tips_01");
    }

    /// <summary>Lets a button show a bubble with this text.</summary>
    public static void Explain(Button button, string key, bool below = false) => button.OnClickWithSound(
        () => UIManager.Instance.ShowUI<CommonTips>(new CommonTipsVO("", I18N.T(key), button.Object.Rect, towardDown: below)));
}
