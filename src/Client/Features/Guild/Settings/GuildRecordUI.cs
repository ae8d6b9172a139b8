using OrvEngine;

namespace OrvGame;

/// <summary>The guild's log.</summary>
[GuildForm]
public sealed class GuildRecordUI : UIPopup
{
    public Button btnClose;
    public GuildRecordList records;
}

/// <summary>Shows the log as it was last fetched; what the guild pushes stands at the log's end until then.</summary>
public sealed class GuildRecordUIMediator : UIBaseMediator<GuildRecordUI>
{
    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void OnOpened() => Show(reset: true);

    protected override void Ask() => Guild.C2S_GuildMembersLog(() => Show(reset: false), Sending.Background);

    void Show(bool reset) => View.records.Show([.. Guild.guildLogItemList], reset);
}
