/*
 * Runs the donation page, whose two tabs share one list of options and one line of times left.
 * mShowsFragments decides which options, times and clock Refresh shows. A click on coins sends the
 * donation at once, while fragments go through GuildDonateChooseUI, which reports back by a
 * notice.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Shows the donations that are left, gives coins at once, and opens the choice of fragments.</summary>
public sealed class GuildDonateUIMediator : UIBaseMediator<GuildDonateUI>
{
    public const string NoneLeft = "ui_guild_donate_times_Insufficient_text";

    bool mShowsFragments;

    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnTips.OnClickWithSound(() => CommonTips.Explain(View.btnTips, "ui_guild_donate_explain_text"));
        View.btnRank.OnClickWithSound(() => Guild.C2S_GuildDonationRank(GuildForms.Show<GuildDonateRankUI>));
        View.btnMenuList.OnTab(index =>
        {
            mShowsFragments = index == 1;
            Refresh();
        });

        // One id lies unused between the two kinds.
        foreach (var (index, option) in View.donateItemList.Index())
            option.Init(index + (index < GuildDonateUI.fragmentStartIndex ? 1 : 2), DonateClickHandler);

        // The fragment dialog sends this with the donation's id once the pieces have gone down, so
        // the gains rise here, as they do for coins.
        On<int>(ApplicationFacade.GUILD_DONATION_FRAG_REWARD_EFFECT, View.ShowAddEffect);

        // Coins can be bought from here.
        On<string>(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, _ => Refresh());
    }

    protected override void OnOpened()
    {
        View.HideAddEffect();
        View.btnMenuList.SelectIndex(0);
        // Set here too, so the page opens on coins without relying on the tab's handler being
        // called.
        mShowsFragments = false;
    }

    protected override void Refresh()
    {
        var (left, refreshAt) = mShowsFragments ? (Guild.leftFregmentDonationTimes, Guild.donateFregmentRefreshTime)
            : (Guild.leftDonationTimes, Guild.donateRefreshTime);
        View.donateLeftTimesTxt.Value = $"{I18N.T("ui_guild_donate_text6")}{left}/{GuildDonations.MostADay}";
        View.donateRefreshTipsTxt.Object.Active = refreshAt != 0;
        if (refreshAt != 0) View.donateRefreshTipsTxt.RunAsClock(refreshAt, "ui_guild_donate_text7", Ask);
        foreach (var (index, option) in View.donateItemList.Index())
        {
            // The comparison with the start index is made first. On the coin tab, index 2 gives
            // false == false and is shown; index 3 gives true == false and is hidden.
            option.Object.Active = index >= GuildDonateUI.fragmentStartIndex == mShowsFragments;
            option.UpdatePriceShow();
        }
    }

    protected override void Ask() => Guild.C2S_GUildDonationInfo();

    void DonateClickHandler(int id)
    {
        var (row, ofFragments) = (GuildDonateItem.RowOf(id), GuildDonations.IsOfFragments(id));
        // Times left are checked before the price, so a player who has used them up is told that,
        // and is not sent to get money that couldn't be spent here today.
        if ((ofFragments ? Guild.leftFregmentDonationTimes : Guild.leftDonationTimes) == 0) Toast(NoneLeft);
        else if (ofFragments) GuildForms.Show<GuildDonateChooseUI>(id);
        else if (!Purchases.CanPay(row.ItemId, row.ItemCount)) MissingMoney.Name(row.ItemId);
        else Guild.C2S_GuildDonation(id, donationItem: null, reply =>
        {
            PointerEvents.ForgetClicked(); // who clicks twice gives once
            if (reply.IsSuccess) View.ShowAddEffect(id);
            else if (Purchases.CanPay(row.ItemId, row.ItemCount)) Toast(NoneLeft); // the last one lost its answer
            else MissingMoney.Name(row.ItemId);
        });
    }
}
