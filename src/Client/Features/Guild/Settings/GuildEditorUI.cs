using OrvEngine;

namespace OrvGame;

/// <summary>Where the leader says who may join.</summary>
[GuildForm]
public sealed class GuildEditorUI : UIPopup
{
    public Button btnClose, btnConfirm;
    public GuildTerms terms;
}

/// <summary>Starts from the guild's terms, and sends them only when they are confirmed.</summary>
public sealed class GuildEditorUIMediator : UIBaseMediator<GuildEditorUI>
{
    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnConfirm.OnClickWithSound(() =>
            Guild.C2S_GuildInfoEditor(View.terms.IsVerify, View.terms.RequireId, View.CloseUI));
    }

    protected override void OnOpened()
    {
        if (Guild.playerGuildBase is { } guild) View.terms.Show(guild.IsVerify, guild.RequireId);
    }

    protected override void Refresh()
    {
        if (Guild.OwnJob != GuildJob.President) View.CloseUI();
    }
}
