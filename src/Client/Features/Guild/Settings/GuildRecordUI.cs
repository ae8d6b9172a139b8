using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>The guild's log.</summary>
[GuildForm]
public sealed class GuildRecordUI : UIPopup
{
    public Button btnClose;
    public GuildRecordList records;
}

/// <summary>Shows the log as it is when it opens.</summary>
public sealed class GuildRecordUIMediator : UIBaseMediator<GuildRecordUI>
{
    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void OnOpened() => View.records.Show([.. GuildProxy.Instance.guildLogItemList]);
}
