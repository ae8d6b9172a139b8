/*
 * Draws one card of the collection for the item and state it is given, and hands taps back to the
 * caller. UpdateCardPageData stores both, switches the optional marks off and goes on to
 * ShowSoldier or ShowHero, which switch on what applies; ShowHero leads to ShowProgress for
 * HeroActive and HeroUnActive. These methods read CardType and mData instead of taking them as
 * parameters, so both must be set first. Between two updates, UpdateNFTCoolDown and
 * UpdateHeroIsInFormationFlag change single marks.
 */
using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>How the player stands to a card of the collection.</summary>
public enum UICardAppendType
{
    HeroActive, HeroUnActive, SoilderActive, SoilderUnActive, NFTHeroActive, NFTHeroInShopActive, NFTHeroUnActive, None,
}

/// <summary>A card of the collection: owned or not yet, and how far it is to its next level.</summary>
public sealed class CardPageItem : Component
{
    /// <summary>
    /// Compared with the raw Color. CardParticleItem.Plain would turn 14 into 14 % 10 = 4, the same
    /// as Yellow, and then heroes of plain quality 4 would get the sparks too.
    /// </summary>
    const int BestRelic = 14;

    /// <summary>
    /// In these states the card is greyed, and ShowHero leaves out level, new mark and formation.
    /// </summary>
    static readonly UICardAppendType[] sMissing =
        [UICardAppendType.HeroUnActive, UICardAppendType.SoilderUnActive, UICardAppendType.NFTHeroUnActive];

    /// <summary>
    /// HeroUnActive belongs here too, because for a missing hero CanLevelUp tells that he can be
    /// made.
    /// </summary>
    static readonly UICardAppendType[] sRising =
        [UICardAppendType.HeroActive, UICardAppendType.HeroUnActive, UICardAppendType.NFTHeroActive];

    public BoxCardItem card;
    public SceneObject currentImgObj, isOnSaleObj, progressObj, upArrowObj;

    /// <summary>He is one of those for whom the tab has its red dot.</summary>
    public SceneObject canLevelUpTips;

    /// <summary>The bar is full: he can rise, or be summoned.</summary>
    public SceneObject progressMaxImage, canMergeImage;

    /// <summary>Light around a hero who can be made; sparks on the best soldiers and relics.</summary>
    public SceneObject mHeroMergeEffect;
    public EffectImage sparks;

    public Slider progressImage;
    public Image fragProgressImage;
    public Text progressText, unLockText, nftCoolTimeTxt;

    Action<Item, UICardAppendType>? mCardTouchCallBack;

    public Item? mData { get; private set; }

    public UICardAppendType CardType { get; private set; }

    public ulong HeroId => mData?.ID ?? 0;

    public void UpdateCardPageData(UICardAppendType type, Item data, Action<Item, UICardAppendType> clickCallback)
    {
        (CardType, mData, mCardTouchCallBack) = (type, data, clickCallback);
        // Several branches below only switch marks on, so one left by an earlier item would stay
        // if it were not cleared here.
        foreach (var mark in new[] { currentImgObj, isOnSaleObj, progressObj, upArrowObj, canLevelUpTips, unLockText.Object })
            mark.Active = false;
        mHeroMergeEffect.Active = sparks.Object.Active = false;
        UpdateNFTCoolDown();
        if (TableManager.GetSoldiersByID(data.SoldierId()) is not { } unit) return;
        sparks.Colour = CardParticleItem.ColourOf(unit.Color);
        if (type is UICardAppendType.SoilderActive or UICardAppendType.SoilderUnActive) ShowSoldier(unit);
        else ShowHero(unit);
        card.Object.SetGrey(sMissing.Contains(type));
    }

    public void UpdateHeroIsInFormationFlag(bool isFormation) => currentImgObj.Active = isFormation;

    /// <summary>Counts down until a hero who has changed hands may fight; to be called each second.</summary>
    public void UpdateNFTCoolDown()
    {
        // A null mData compares as false, so a tick that comes before the first item just hides
        // the text.
        var cools = CardType == UICardAppendType.NFTHeroActive && mData?.IsInCoolDown() == true;
        nftCoolTimeTxt.Object.Active = cools;
        if (cools) nftCoolTimeTxt.Value = TimeUtils.SecToHmsFormat(mData!.CoolDownSeconds());
    }

    /// <summary>
    /// Set once; mData and CardType are read at the tap, so the handler still fits after the card
    /// has been given another item.
    /// </summary>
    protected override void OnCreated() => card.OnPurchaseClick = _ =>
    {
        card.UpdateIsNew(false);
        if (mData != null) mCardTouchCallBack?.Invoke(mData, CardType);
    };

    void ShowSoldier(Tab_Soldiers unit)
    {
        card.UpdateData(mData!);
        card.UpdateStar(0);
        card.soilderNameObj.Active = CardType == UICardAppendType.SoilderActive;
        if (CardType == UICardAppendType.SoilderActive)
        {
            card.UpdateIsNew(UserDataManager.Instance.IsNewSoilder(unit.Id));
            // The template of this soldier's card at the highest level; holding a single one
            // brings the sparks and the top-level look.
            var best = unit.Card(TableManager.GetConfig().SoldiersMaxLevel);
            sparks.Object.Active = PlayerProxy.Instance.GetItemCountByTemplateId(best) > 0;
            if (sparks.Object.Active) card.ShowTopLevel();
        }
        else if (CardShelves.LockTextOf(unit) is { } lockText)
        {
            unLockText.Object.Active = true;
            unLockText.Value = lockText;
        }
    }

    void ShowHero(Tab_Soldiers unit)
    {
        card.UpdateHeroOpenBox(mData!, isOpenBox: false);
        card.heroCrown.Active = false;
        sparks.Object.Active = unit.Color == BestRelic && mData!.Count > 0;
        isOnSaleObj.Active = CardType == UICardAppendType.NFTHeroInShopActive;
        var owned = !sMissing.Contains(CardType);
        if (owned)
        {
            card.UpdateHeroLevel(mData!.Level);
            card.UpdateIsNew(UserDataManager.Instance.IsNewHero(HeroId));
            UpdateHeroIsInFormationFlag(CampManager.Instance.IsHeroInFormation(HeroId));
        }
        canLevelUpTips.Active = sRising.Contains(CardType) && mData!.CanLevelUp();
        // These two get their arrow from ShowProgress, which counts fragments. The others have no
        // bar, so their arrow follows the red dot.
        if (CardType is UICardAppendType.HeroActive or UICardAppendType.HeroUnActive) ShowProgress(unit, owned);
        else upArrowObj.Active = canLevelUpTips.Active;
    }

    // Fragments make a hero, and raise him until he is at the top.
    void ShowProgress(Tab_Soldiers unit, bool owned)
    {
        progressObj.Active = true;
        progressMaxImage.Active = canMergeImage.Active = false;
        ViewHelper.ChangeSpriteTexture(fragProgressImage, ViewHelper.GetFragProgressImg(unit.Color));
        // At the top there is no next step to measure, so the bar is simply full, and the arrow
        // stays off as UpdateCardPageData left it.
        if (owned && mData!.Level >= TableManager.GetConfig().HeroMaxLevel)
        {
            progressImage.Value = 1;
            progressText.Value = I18N.T("ui_card_bank_btn_04");
            return;
        }
        var (held, need) =
            (PlayerProxy.Instance.GetHeroFragmentCountBySoldierID(unit.Id), PlayerProxy.Instance.GetNextLevelFrag(mData!));
        var enough = held >= need;
        // With 15 of 20 fragments the bar stands at .75. Without the cast, integer division would
        // give 0 until the bar is full; a need of 0 fills it instead of dividing.
        progressImage.Value = need > 0 ? (float)held / need : 1;
        progressText.Value = enough && !owned ? I18N.T("ui_card_bank_btn_make") : $"{held}/{need}";
        // At 20 of 20 an owned hero shows "20/20" with progressMaxImage and the arrow, while a
        // missing one shows the text for making him, canMergeImage and the light.
        progressMaxImage.Active = upArrowObj.Active = enough && owned;
        canMergeImage.Active = mHeroMergeEffect.Active = enough && !owned;
    }
}
