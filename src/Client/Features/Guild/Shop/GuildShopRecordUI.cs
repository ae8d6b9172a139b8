using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>What the members have bought.</summary>
[GuildForm]
public sealed class GuildShopRecordUI : UIPopup
{
    public Button btnClose;
    public GuildRecordList records;
}

/// <summary>Shows the purchases that it is opened with like the guild's log: by days, the newest first.</summary>
public sealed class GuildShopRecordUIMediator : UIBaseMediator<GuildShopRecordUI, IEnumerable<GuildShopRecordItem>>
{
    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void Refresh()
    {
        var lines = new List<GuildMembersLogItem>();
        foreach (var record in Data.OrderByDescending(record => record.Time))
            GuildRecordList.Append(lines, new() { LogTime = record.Time, LogMessage = record.Content, Param = { record.Param } });
        View.records.Show(lines, reset: IsOpening);
    }

    protected override void Ask() => GuildProxy.Instance.C2S_GuildShopRecord(reply => Data = reply.Record, Sending.Background);
}
