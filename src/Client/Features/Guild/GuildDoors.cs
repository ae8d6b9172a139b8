using OrvSDK;

namespace OrvGame;

/// <summary>The buttons of the guild's page that lead to screens of other folders.</summary>
public enum GuildDoor { Sign, Donation, Shop, Activity, Rank }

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
    /// <summary>Nothing opens for a player who was removed while its data were on their way.</summary>
    public static void Show<TForm>() where TForm : UIBase
    {
        if (GuildProxy.Instance.playerGuildBase != null) UIManager.Instance.ShowUI<TForm>();
    }
}
