namespace OrvGame;

/// <summary>Marks a form that only members see. It is closed when the player is no longer one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GuildFormAttribute : Attribute;

/// <summary>Opens the forms that only members see.</summary>
public static class GuildForms
{
    /// <summary>Nothing opens for a player who was removed while its data were on their way.</summary>
    public static void Show<TForm>() where TForm : UIBase => Show<TForm>(null);

    public static void Show<TForm>(object? data) where TForm : UIBase
    {
        if (GuildProxy.Instance.playerGuildBase != null) UIManager.Instance.ShowUI<TForm>(data);
    }
}
