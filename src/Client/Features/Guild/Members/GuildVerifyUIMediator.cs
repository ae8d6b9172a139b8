using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Accepts or ignores requests to join, for as long as the player's job may.</summary>
public sealed class GuildVerifyUIMediator : UIBaseMediator<GuildVerifyUI>
{
    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
    }

    protected override void Refresh()
    {
        if (!GuildJob.IsOfficer(Guild.OwnJob))
        {
            View.CloseUI();
            return;
        }
        View.noneVerifyObj.Active = Guild.GetGuildVerifyListCount() == 0;
        View.listView.Fill([.. Guild.verifyUserList],
            (GuildVerifyItem row, GuildUser user) => row.Init(user, isPass => Answer(user.Base.UserID, isPass)),
            reset: IsOpening);
    }

    protected override void Ask() => Guild.C2S_GuildVerifyList(how: Sending.Background);

    void Answer(string userId, bool isPass) => Guild.C2S_GuildVerifyDispose(userId, isPass, reply =>
    {
        PointerEvents.ForgetClicked(); // who clicks twice has not read the name that moves up
        if (reply.IsSuccess) Guild.RemoveGuildVerifyUser(userId);
        else Fail(I18N.T("ui_guild_pass_over"));
    }, Fail);

    void Fail(string reason)
    {
        UIManager.Instance.EnqueueMsg(reason);
        Ask();
    }
}
