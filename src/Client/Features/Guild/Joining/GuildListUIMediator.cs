using Logic;
using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>Pages, filters and searches the guilds, and asks to join one.</summary>
public sealed class GuildListUIMediator : UIBaseMediator<GuildListUI>
{
    static readonly Dictionary<GuildJoinResult, string> sAnswers = new()
    {
        [GuildJoinResult.GuildJoinSuccess] = "ui_guild_list_apply_tips2",
        [GuildJoinResult.GuildJoinWaitVerify] = "ui_guild_list_apply_tips1",
        [GuildJoinResult.GuildJoinVerifyFull] = "ui_guild_list_apply_tips4",
        [GuildJoinResult.GuildJoinInconformity] = "ui_guild_list_apply_tips3",
        [GuildJoinResult.GuildJoinMembersFull] = "ui_guild_full_tip",
        [GuildJoinResult.GuildJoinDissolved] = "ui_guild_set_pass_tips2",
    };

    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister()
    {
        View.btnSearch.OnClickWithSound(Search);
        View.searchInputFiled.Submitted.Subscribe(_ => Search()).AddTo(View);
        View.toggleNotFull.Changed.Merge(View.toggleEligible.Changed).Subscribe(_ => ReLoadGuildList()).AddTo(View);
    }

    protected override void OnOpened()
    {
        View.toggleNotFull.SetWithoutNotice(false);
        View.toggleEligible.SetWithoutNotice(false);
        View.searchInputFiled.Value = "";
        Flush(isSearch: false);
    }

    void Search()
    {
        if (View.searchInputFiled.Value == "") ReLoadGuildList();
        else Guild.C2S_GuildSearch(View.searchInputFiled.Value, () => Flush(isSearch: true));
    }

    void ReLoadGuildList() =>
        Guild.LoadFirstGuilds(() => Flush(isSearch: false), View.toggleNotFull.IsOn, View.toggleEligible.IsOn);

    // What a search finds has no further pages.
    void Flush(bool isSearch)
    {
        View.listView.Show<GuildListItem>(() => Guild.guildList.TakeWhile(guild => guild.Level > 0).Count(), (row, index) =>
        {
            var guild = Guild.GetGuildBaseByIndex(index)!;
            row.Init(guild, Guild.CheckGuildIsVerify(guild.GuildId), JoinGuildHandler);
        }, isSearch ? null : LoadMore);
        View.emptyTipsTxt.Value = I18N.T(isSearch ? "ui_guild_list_search_null_tips" : "ui_guild_list_no guild_text");
    }

    void LoadMore(Action ended) =>
        Guild.LoadMoreGuild(GuildProxy.PageSize, View.toggleNotFull.IsOn, View.toggleEligible.IsOn, ended, _ => ended());

    void JoinGuildHandler(int guildId) => Guild.C2S_GuildJoin(guildId, reply =>
    {
        if (sAnswers.TryGetValue(reply.Result, out var answer)) Toast(answer);
        if (reply.Result != GuildJoinResult.GuildJoinWaitVerify) return;
        Guild.AddAlreadyVerifyList(guildId);
        View.listView.Refresh();
    });
}
