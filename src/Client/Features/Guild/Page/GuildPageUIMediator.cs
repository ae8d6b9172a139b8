/*
 * Fills the page from GuildProxy and leads to the guild's other screens. An edit runs from a
 * button through View.Edit to the field, whose end reaches WhenEdited; that puts the text display
 * back and hands the input to ChangeManifesto or ChangeCode, which check it before sending.
 * EnterHouse is the way in from the building, and picks this page or GuildMenuUI by whether the
 * player has a guild.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Shows the guild's card, lets its leader edit manifesto and code, and opens its other screens.</summary>
public sealed class GuildPageUIMediator : UIBaseMediator<GuildPageUI>
{
    static GuildProxy Guild => GuildProxy.Instance;

    /// <summary>How long the code has still to stay; never less than a minute.</summary>
    public static string TellWait(long milliseconds)
    {
        // Takes milliseconds, parses seconds. 90,000,000 is 25 hours, told as 1 day and 1 hour;
        // 30,000 is told as 0 hours and 1 minute. Minutes are raised only when there are no hours,
        // so exactly one hour stays 1 and 0.
        var (days, hours, minutes, _) = TimeUtils.ParseToDHMS(milliseconds / 1000);
        return days > 0 ? I18N.T("ui_guild_list_build_tips7", ("num1", days), ("num2", hours))
            : I18N.T("ui_guild_list_build_tips8", ("num1", hours), ("num2", hours == 0 ? Math.Max(1, minutes) : minutes));
    }

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseToMain);
        View.btnTips.OnClickWithSound(GuildForms.Show<GuildLevelTips>);
        View.btnSign.OnClickWithSound(() =>
        {
            if (Guild.isSigned) Toast("ui_guild_main_tips2");
            else GuildForms.Show<GuildSignInUI>();
        });
        View.btnDonation.OnClickWithSound(GuildForms.Show<GuildDonateUI>);
        // The shop's data is fetched first and the screen opens from the callback; the member list
        // does the same.
        View.btnShop.OnClickWithSound(() => Guild.C2S_GuildShopInfo(GuildForms.Show<GuildShopUI>));
        View.btnActivity.OnClickWithSound(GuildForms.Show<GuildActivitiesPanelUI>);
        View.btnRank.OnClickWithSound(() => GuildForms.Show<UIGuildLeaderboardPanel>(GuildLeaderboardType.Power));
        View.btnMember.OnClickWithSound(() => Guild.C2S_GuildUserList(GuildForms.Show<GuildUsersUI>));
        View.btnSupport.OnClickWithSound(() => Toast("ui_guild_main_tips1"));
        View.btnSetting.OnClickWithSound(GuildForms.Show<GuildSettingUI>);

        View.btnManifesto.OnClickWithSound(() => View.Edit(View.manifestoField, View.txtGuildManifasto.Value));
        View.btnCodeEdit.OnClickWithSound(EditCode);
        // Only ends the typing. What was typed then goes the same way as after the return key,
        // through the field's Ended.
        View.btnEndEditing.OnClickWithSound(() => Input.TextTarget?.EndTyping());
        WhenEdited(View.manifestoField, ChangeManifesto);
        WhenEdited(View.codeField, ChangeCode);
    }

    /// <summary>
    /// An editor left open at the last closing must not cover the texts now.
    /// </summary>
    protected override void OnOpened() => View.ShowEditor(null);

    [Building(VenturesBuilding.guild)]
    static void EnterHouse()
    {
        // Either way the data is requested first, and the screen opens from the callback.
        if (Guild.playerGuildBase != null) Guild.C2S_GuildInfo(GuildForms.Show<GuildPageUI>);
        else Guild.LoadFirstGuilds(() => UIManager.Instance.ShowUI<GuildMenuUI>());
    }

    protected override void Refresh()
    {
        if (Guild.playerGuildBase is not { } guild) return;
        View.crest.Show(guild.Name);
        View.txtGuildName.Value = guild.Name;
        // The brackets are for display only, which is why EditCode takes the code from the guild
        // and not from this text.
        View.txtGuildCode.Value = $"[{guild.Code}]";
        View.txtGuildPower.Value = $"{guild.TotalCombatEFT}";
        View.txtGuildPresident.Value = GuildTexts.NameOf(guild.President);
        View.txtGuildManifasto.Value = guild.Manifesto;
        View.btnManifesto.Object.Active = View.btnCodeEdit.Object.Active = Guild.OwnJob == GuildJob.President;

        // 0 stands for a level without a row or without a requirement: the bar is full and no
        // target is written. Otherwise 300 of 1200 gives "300/1200" and a bar at .25; the cast
        // keeps the fraction.
        var needed = TableManager.GetGuildLevelByID(guild.Level)?.NeedExp ?? 0;
        View.txtGuildLevel.Value = GuildTexts.Level(guild.Level);
        View.txtGuildExp.Value = needed == 0 ? $"{Guild.guildExp}" : $"{Guild.guildExp}/{needed}";
        View.imgGuildExpFill.Value = needed == 0 ? 1 : (float)Guild.guildExp / needed;
    }

    protected override void Ask()
    {
        if (Guild.playerGuildBase != null) Guild.C2S_GuildInfo(how: Sending.Background);
    }

    // A field also ends when the page goes away under it; what was typed until then is dropped.
    void WhenEdited(InputField field, Action<string> change) => field.Ended.Where(_ => IsListening).Subscribe(text =>
    {
        // Comes before any check, so rejected input closes the field too. An empty text counts as
        // giving up and changes nothing.
        View.ShowEditor(null);
        if (text != "") change(text);
    }).AddTo(field);

    void EditCode()
    {
        // In milliseconds, as TellWait expects; zero or less means that the code may be changed
        // now.
        var wait = GuildRules.NextCodeChange(Guild.lastCodeChangeTime) - PlayerProxy.Instance.GetTimeStamp();
        if (wait > 0) UIManager.Instance.EnqueueMsg(TellWait(wait));
        else View.Edit(View.codeField, Guild.playerGuildBase?.Code ?? "");
    }

    void ChangeManifesto(string text)
    {
        // An unchanged text costs no request. Length is checked next, and only a text that passes
        // CheckReadable is sent.
        if (text == Guild.playerGuildBase?.Manifesto) return;
        if (text.Length < GuildRules.ShortestManifesto) Toast("ui_guild_list_build_tips4");
        else if (StringHelper.CheckReadable(text)) Guild.C2S_GuildManifestoEditor(text, callBack: null);
    }

    void ChangeCode(string text)
    {
        // The code shown has passed through the same field, so leaving it untouched ends here
        // without a message.
        if (text == Guild.playerGuildBase?.Code) return;
        if (text.Length < GuildRules.ShortestCode) Toast("ui_guild_list_build_tips6");
        else if (StringHelper.CheckReadable(text)) Guild.C2S_GuildCodeEditor(text, reply =>
        {
            if (!reply.IsSuccess) Toast("ui_guild_list_build_tips9");
        });
    }
}
