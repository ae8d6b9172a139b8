/*
 * Shows the guilds in one of two modes, which mSearched tells apart: filtered pages of all guilds,
 * or the finds of one search. Search and ReLoadGuildList only send a request; its callback runs
 * BeginList, which sets the mode and moves the list to its top, so mSearched changes with the
 * reply and not with the typing. Refresh draws whatever GuildProxy holds, and Ask repeats the
 * request that fits the mode.
 */
using Logic;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Pages, filters and searches the guilds, and asks to join one.</summary>
public sealed class GuildListUIMediator : UIBaseMediator<GuildListUI>
{
    /// <summary>
    /// A result without an entry here gives no toast, as JoinGuildHandler only tries the lookup.
    /// </summary>
    static readonly Dictionary<GuildJoinResult, string> sAnswers = new()
    {
        [GuildJoinResult.GuildJoinSuccess] = "ui_guild_list_apply_tips2",
        [GuildJoinResult.GuildJoinWaitVerify] = "ui_guild_list_apply_tips1",
        [GuildJoinResult.GuildJoinVerifyFull] = "ui_guild_list_apply_tips4",
        [GuildJoinResult.GuildJoinInconformity] = "ui_guild_list_apply_tips3",
        [GuildJoinResult.GuildJoinMembersFull] = "ui_guild_full_tip",
        [GuildJoinResult.GuildJoinDissolved] = "ui_guild_set_pass_tips2",
    };

    // What the shown guilds were searched for; empty for the list of all.
    string mSearched = "";

    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister()
    {
        View.btnSearch.OnClickWithSound(Search);
        View.searchInputFiled.Submitted.Subscribe(_ => Search()).AddTo(View);
        // Either filter starts the list anew, and as that ends in BeginList with an empty text, it
        // also leaves a search.
        View.toggleNotFull.Changed.Merge(View.toggleEligible.Changed).Subscribe(_ => ReLoadGuildList()).AddTo(View);
    }

    protected override void OnOpened()
    {
        // A notified change would run ReLoadGuildList, hence the silent reset.
        View.toggleNotFull.SetWithoutNotice(false);
        View.toggleEligible.SetWithoutNotice(false);
        View.searchInputFiled.Value = mSearched = "";
    }

    // What a search finds has no further pages.
    protected override void Refresh()
    {
        // Counting stops at the first guild without a level: levels 3, 2, 0, 5 give two rows.
        View.listView.Show<GuildListItem>(() => Guild.guildList.TakeWhile(guild => guild.Level > 0).Count(), (row, index) =>
        {
            var guild = Guild.GetGuildBaseByIndex(index)!;
            row.Init(guild, Guild.CheckGuildIsVerify(guild.GuildId), JoinGuildHandler);
        }, mSearched == "" ? LoadMore : null, fromTop: IsOpening);
        View.emptyTipsTxt.Value = I18N.T(mSearched == "" ? "ui_guild_list_no guild_text" : "ui_guild_list_search_null_tips");
    }

    protected override void Ask()
    {
        // No callback, so mode and scroll position stay as they are.
        if (mSearched != "") Guild.C2S_GuildSearch(mSearched, callBack: null, Sending.Background);
        else Guild.RenewGuilds(View.toggleNotFull.IsOn, View.toggleEligible.IsOn);
    }

    void Search()
    {
        var text = View.searchInputFiled.Value;
        // An empty field leads back to the list of all. Otherwise the callback keeps the text that
        // was sent, even if the field has changed by then.
        if (text == "") ReLoadGuildList();
        else Guild.C2S_GuildSearch(text, () => BeginList(text));
    }

    void ReLoadGuildList() =>
        Guild.LoadFirstGuilds(() => BeginList(searched: ""), View.toggleNotFull.IsOn, View.toggleEligible.IsOn);

    void BeginList(string searched)
    {
        mSearched = searched;
        View.listView.list.MoveTo(0);
    }

    /// <summary>
    /// Success and failure both call ended, so that the list hears of the end either way.
    /// </summary>
    void LoadMore(Action ended) =>
        Guild.LoadMoreGuild(GuildProxy.PageSize, View.toggleNotFull.IsOn, View.toggleEligible.IsOn, ended, _ => ended());

    void JoinGuildHandler(int guildId) => Guild.C2S_GuildJoin(guildId, reply =>
    {
        if (sAnswers.TryGetValue(reply.Result, out var answer)) Toast(answer);
        if (reply.Result == GuildJoinResult.GuildJoinWaitVerify) Guild.AddAlreadyVerifyList(guildId);
    });
}
