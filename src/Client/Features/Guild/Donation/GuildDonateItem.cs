/*
 * Shows one donation option from its table row, and passes its id on when clicked. Init fills in
 * the gains and the price; UpdatePriceShow can be called again whenever the player's goods have
 * changed.
 */
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>One way to donate: what it brings, and its price on the button.</summary>
public sealed class GuildDonateItem : Component
{
    public Button donateBtn;
    public Text donateDesTxt1, donateDesTxt2, donateDesTxt3, donateCunsumeTxt;

    int mDonateID;
    Action<int>? mDonateAction;

    public static Tab_GuildDonation RowOf(int id) => TableManager.GetGuildDonationByID(id)!;

    public static (string Stores, string Merit, string Exp) GainsOf(int id) =>
        ($"+{RowOf(id).GuildPoint}", $"+{GuildDonations.MeritOf(RowOf(id))}", $"+{RowOf(id).GuildExp}");

    public void Init(int id, Action<int> callBack)
    {
        (mDonateID, mDonateAction) = (id, callBack);
        (donateDesTxt1.Value, donateDesTxt2.Value, donateDesTxt3.Value) = GainsOf(id);
        donateCunsumeTxt.Value = $"{RowOf(id).ItemCount}";
        UpdatePriceShow();
    }

    public void UpdatePriceShow()
    {
        var row = RowOf(mDonateID);
        // An ItemId of 0 marks a price in fragments, so the piles that this donation accepts are
        // added up: 20 and 15 cover a price of 30, though neither does alone.
        var owned = row.ItemId != 0 ? PlayerProxy.Instance.GetItemCountByTemplateId(row.ItemId)
            : GuildProxy.Instance.GetDonationFragItems(mDonateID).Sum(fragment => fragment.Count);
        donateCunsumeTxt.Colour = owned >= row.ItemCount ? Colour.White : GameConstant.red;
    }

    protected override void OnCreated() => donateBtn.OnClickWithSound(() => mDonateAction?.Invoke(mDonateID));
}
