/*
 * Lists the week's donors above a fixed row for the player. Refresh reads the ranking that the
 * proxy holds, and Ask renews it in the background. Both kinds of row are built by EntryOf.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The members who have given most this week.</summary>
[GuildForm]
public sealed class GuildDonateRankUI : UIPopup
{
    public Button btnClose, btnReward;
    public PagedList loopList;
    public RankRow selfRankItem;
}

/// <summary>Shows the donors, and the player's own place.</summary>
public sealed class GuildDonateRankUIMediator : UIBaseMediator<GuildDonateRankUI>
{
    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnReward.OnClickWithSound(GuildForms.Show<GuildDonateRewardsUI>);
    }

    protected override void Refresh()
    {
        var donors = Guild.guildDonationRankList;
        // Places count from 1, so the donor at index 0 is shown as first.
        View.loopList.Show<RankRow>(() => donors.Count, (row, index) => row.Show(EntryOf(index + 1, donors[index])),
            fromTop: IsOpening);
        // Without a place, say 0, the row shows a dash and a note. EntryOf accepts a missing user
        // too, and then shows a contribution of 0.
        var own = EntryOf(Guild.playerDonationRank, Guild.playerGuildUser) with { Rules = CardRules.Own };
        View.selfRankItem.Show(own.Place > 0 ? own : own with { PlaceText = "-", Note = I18N.T("ui_p2e_ranking_norank") });
    }

    protected override void Ask() => Guild.C2S_GuildDonationRank(how: Sending.Background);

    static RankEntry EntryOf(int place, GuildUser? user) => new(place, user?.Base, $"{user?.ContributionValue ?? 0}");
}
