/*
 * Redraws the chat strip when the guild's lines or the player's membership change. The strip
 * passes itself to OnOpened, which draws it at once. After that, the three notices lead to Flush,
 * which reads the proxy afresh.
 */
namespace OrvGame;

/// <summary>Keeps the strip that was last shown up to date.</summary>
public sealed class GuildMiniMessageMediator : Mediator
{
    GuildMiniMessage? MessageUI { get; set; }

    protected override bool IsListening => MessageUI is { Alive: true, Object.ActiveInTree: true };

    public override void OnRegister()
    {
        On(ApplicationFacade.GUILD_GET_MESSAGE_LIST_NOTIFY, Flush);
        On(ApplicationFacade.GUILD_NEW_MESSAGE_NOTIFY, Flush);
        On(ApplicationFacade.GUILD_MEMBERSHIP_CHANGED, Flush);
    }

    public void OnOpened(GuildMiniMessage view)
    {
        MessageUI = view;
        Flush();
    }

    [WithMainScreens]
    static void Listen() => ApplicationFacade.Instance.RegisterMediator(new GuildMiniMessageMediator());

    void Flush()
    {
        // The strip gets a copy, so lines added to the proxy's list later don't alter what it was
        // given.
        if (GuildProxy.Instance is { playerGuildBase: not null, guildMessageList: { } lines }) MessageUI!.Show([.. lines]);
        else MessageUI!.Hide();
    }
}
