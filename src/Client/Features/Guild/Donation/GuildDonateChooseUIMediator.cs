using OrvEngine;

namespace OrvGame;

/// <summary>Lets the player put together the fragments for the donation that it is opened with, and gives them.</summary>
public sealed class GuildDonateChooseUIMediator : UIBaseMediator<GuildDonateChooseUI, int>
{
    FragmentChoice? mChoice;
    long mPiecesAtFirst;

    static GuildProxy Guild => GuildProxy.Instance;

    long Pieces => Guild.GetDonationFragItems(Data).Sum(pile => pile.Count);

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnConfirm.OnClickWithSound(Confirm);
    }

    protected override void OnOpened() => (mChoice, mPiecesAtFirst) = (null, Pieces);

    protected override void Refresh()
    {
        // The donation has counted, also where its answer was lost. Those that are left don't tell: a new day brings more.
        if (Pieces < mPiecesAtFirst)
        {
            View.CloseUI();
            Notify(ApplicationFacade.GUILD_DONATION_FRAG_REWARD_EFFECT, Data);
            return;
        }
        var row = GuildDonateItem.RowOf(Data);
        if (GuildDonations.QualityOf(row) is { } quality)
            ViewHelper.ChangeSpriteTexture(View.fragmentColorIcon, ViewHelper.GetFragProgressImg(quality));
        var piles = Guild.GetDonationFragItems(Data)
            .OrderBy(pile => (TableManager.GetItemByID(pile.TempID)!.Color, -pile.Count, pile.TempID)).ToList();
        if (mChoice?.IsAmong(piles) != true)
        {
            mChoice = new(piles, row.ItemCount);
            if (piles.Count > 0) mChoice.Toggle(0);
        }
        View.noFragmentObj.Active = piles.Count == 0;
        View.ShowTotal(mChoice);
        View.loopGrid.Fill<GuildDonateChooseItem>(piles.Count, (cell, index) =>
        {
            cell.Init(index, piles[index], SelectItemHandler);
            cell.UpdateSelect(mChoice.Holds(index));
        }, reset: IsOpening);
    }

    void SelectItemHandler(int index)
    {
        PointerEvents.ForgetClicked(); // who clicks twice wants to give them
        mChoice!.Toggle(index);
        Refresh();
    }

    void Confirm()
    {
        if (Guild.leftFregmentDonationTimes == 0) Toast(GuildDonateUIMediator.NoneLeft);
        else if (mChoice is not { IsComplete: true }) Toast("guild_donate_noshard");
        else Guild.C2S_GuildFragmentDonation(Data, mChoice.Taken(), reply =>
        {
            if (!reply.IsSuccess) Toast(GuildTexts.Failed);
        });
    }
}
