using Logic;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>The members who have given most this week.</summary>
[GuildForm]
public sealed class GuildDonateRankUI : UIPopup
{
    public Button btnClose, btnReward;
    public PagedList loopList;
    public RankRow selfRankItem;
}

/// <summary>Shows the donors as they were last fetched.</summary>
public sealed class GuildDonateRankUIMediator : UIBaseMediator<GuildDonateRankUI>
{
    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnReward.OnClickWithSound(GuildForms.Show<GuildDonateRewardsUI>);
    }

    protected override void OnOpened()
    {
        var (guild, donors) = (GuildProxy.Instance, GuildProxy.Instance.guildDonationRankList);
        View.loopList.Show<RankRow>(() => donors.Count, (row, index) => row.Show(EntryOf(index + 1, donors[index])));
        var own = EntryOf(guild.playerDonationRank, guild.playerGuildUser) with { Rules = CardRules.Own };
        View.selfRankItem.Show(own.Place > 0 ? own : own with { PlaceText = "-", Note = I18N.T("ui_p2e_ranking_norank") });
    }

    static RankEntry EntryOf(int place, GuildUser? user) => new(place, user?.Base, $"{user?.ContributionValue ?? 0}");
}
