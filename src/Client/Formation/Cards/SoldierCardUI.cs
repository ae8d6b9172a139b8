/*
 * Draws one card from an Item and turns a press on it into a tap, a scroll of the list or a troop
 * in the hand. UpdateData has to come first: it settles ItemData and mCompatible, on which the
 * upgrade sign, the long press and the placing depend. OnPointerDown keeps the press in mPressed;
 * then OnUpdate times it, OnBeginDrag may pass it to the list, and OnPointerClick uses it up.
 * Whichever acts first clears mPressed, so the others leave that press alone.
 */
using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The card of a soldier: a tap sends him to the field, a long press takes the card into the hand.</summary>
public sealed class SoldierCardUI : Component, IPointerDown, IPointerClick, IDrag
{
    const string STAR_MAX_BG_PATH = "icon_star_top", STAR_COMMON_BG_PATH = "icon_star1";
    const float FlashSeconds = 1, MergeSeconds = .6f;

    public Image backImage, soldierRateImage, raceImage, grayImage, disImage, upgradeImage, starNumBg;
    public Image flashEffect, canMergeEffect;
    public EffectImage maxLvEffect, mergeEffect;
    public RawImage soldierImage;
    public SceneObject star3Parent, rootNode, smeltMask, smeltBattleLabel;
    public Text starNumText;

    bool mCompatible, mIsInHand;
    PointerEvent? mPressed;
    float mHasPressTimer;

    public Item? ItemData { get; private set; }

    public int RankDataId => ItemData == null ? 0 : RankIds.OfCard(ItemData.TempID);

    public Vector3 Middle => Object.Rect.Middle;

    /// <summary>Whoever shows the card elsewhere decides what a tap does.</summary>
    public Action<SoldierCardUI>? Tapped { get; set; }

    public void UpdateData(Item item, bool upgradeVisible)
    {
        // Compared before ItemData is replaced; on the first call ItemData is null, so the card
        // counts as another one.
        var isSame = ItemData?.ID == item.ID;
        ItemData = item;
        var soldierId = RankIds.UnitOf(RankDataId);
        if (TableManager.GetSoldiersByID(soldierId) is not { } soldier) return;
        mCompatible = CampManager.Instance.IsCompatibleInCurrentFormation(soldierId);
        ViewHelper.ChangeSpriteTexture(raceImage, ViewHelper.GetRaceIconPath(soldier.Species));
        ViewHelper.ChangeSpriteTexture(backImage, ViewHelper.GetCardBg(soldier.Color));
        SetColorBorder(soldierId);
        SetSoldierIcon();
        SetStars(RankIds.RankOf(RankDataId));
        SetUpgradeVisible(upgradeVisible);
        Gray(!mCompatible);
        ShowCompatibleFlag(!mCompatible);
        canMergeEffect.Object.Active = false;
        // Drawn anew, a card goes on with its effect and feels the finger that lies on it.
        if (isSame) return;
        // Another card now uses this object: a press or a delayed flash meant for the former one
        // must not act on it.
        mPressed = null;
        Tweens.Kill(this);
        ShowFlashEffect(false);
        mergeEffect.Object.Active = false;
    }

    /// <summary>At the altar every soldier is welcome, and a tap chooses him or takes him back.</summary>
    public void UpdateSmeltStyle(Item item, bool chosen)
    {
        UpdateData(item, upgradeVisible: false);
        // UpdateData has just greyed and locked a card that the current formation refuses, so this
        // has to follow it.
        grayImage.Object.Active = disImage.Object.Active = false;
        smeltMask.Active = chosen;
        smeltBattleLabel.Active = CampManager.Instance.IsUniqueIdInFormation(item.ID);
        // The handler keeps the value of chosen from this call, so the card must be updated again
        // before a tap can do the opposite.
        Tapped = _ => Notify(chosen ? ApplicationFacade.SMELT_UI_CANCEL_CARD : ApplicationFacade.SMELT_UI_SELECT_CARD, item);
    }

    public void SetUpgradeVisible(bool visible) =>
        upgradeImage.Object.Active = visible && mCompatible && UnlockSystemHelper.IsMergeSoldierUnlock();

    public void SetStars(int stars)
    {
        StarRow.Show(stars, star3Parent, starNumBg.Object, starNumText);
        // The next line reads this state to pick the star's background.
        maxLvEffect.Object.Active = stars == TableManager.GetConfig().SoldiersMaxLevel;
        ViewHelper.ChangeSpriteTexture(starNumBg, maxLvEffect.Object.Active ? STAR_MAX_BG_PATH : STAR_COMMON_BG_PATH);
    }

    public void Gray(bool gray) => grayImage.Object.Active = gray;

    /// <summary>The lock on a soldier whom the formation at hand refuses.</summary>
    public void ShowCompatibleFlag(bool refused) => disImage.Object.Active = refused;

    public void SetColorBorder(int soldierId) => ViewHelper.SetCampCardUIIconBorder(soldierRateImage, soldierId);

    public void SetSoldierIcon() => ViewHelper.SetSoldierIcon(soldierImage, RankIds.UnitOf(RankDataId));

    public void ShowFlashEffect(bool visible) => (flashEffect.Object.Active, flashEffect.Colour) = (visible, Colour.White);

    /// <summary>Points out a new card, unless it shows another soldier by then.</summary>
    public void Flash(float after = 0) => Tweens.Run(after, _ => { }, owner: this).Completed = () =>
    {
        ShowFlashEffect(true);
        // The white fades slowly at first, then faster: at share 0.5 it still has 1 - 0.25 = 0.75
        // of its strength.
        Tweens.Run(FlashSeconds, share => flashEffect.Colour = Colour.White.Fade(1 - share * share), Ease.Linear, this)
            .Completed = () => ShowFlashEffect(false);
    };

    /// <summary>Two cards have become this one.</summary>
    public void PlayMergeCardEffect()
    {
        mergeEffect.Object.Active = true;
        // A tween that changes nothing serves as a timer; being owned by the card, it ends with
        // the others when UpdateData brings another card.
        Tweens.Run(MergeSeconds, _ => { }, owner: this).Completed = () => mergeEffect.Object.Active = false;
        rootNode.Transform.LocalScale = new(1.15f);
        rootNode.Transform.TweenScale(1, MergeSeconds / 2, Ease.OutBack);
    }

    public void OnPointerDown(PointerEvent touch) => (mPressed, mHasPressTimer, mIsInHand) = (touch, 0, false);

    public void OnPointerClick(PointerEvent touch)
    {
        // No press is left when a drag or the long press has already used it.
        if (mPressed == null || touch.Dragging) return;
        mPressed = null;
        if (Tapped != null) Tapped(this);
        else PutOnField();
    }

    // The list scrolls under a short press; under a long one the card is in the player's hand.
    public void OnTouched(PointerEvent touch) => List?.OnTouched(touch);

    public void OnBeginDrag(PointerEvent touch)
    {
        if (mIsInHand) return;
        // Where nothing scrolls, whoever pulls a card upwards wants it on the field.
        var way = touch.Position - touch.Touch.Start;
        // Needs a list whose vertical range is 0; without any list, an upward pull doesn't take
        // the card.
        if (CanBeTaken && way.Y > 0 && List is { Range.Y: 0 })
        {
            TakeInHand();
            return;
        }
        mPressed = null;
        if (List is { } list) touch.HandOver(list);
    }

    public void OnDrag(PointerEvent touch) { }

    public void OnEndDrag(PointerEvent touch) { }

    protected override void OnUpdate()
    {
        if (!CanBeTaken) return;
        // The lifted finger is checked before time is added, so a press that ends in this frame no
        // longer takes the card.
        if (mPressed!.Touch.Phase == TouchPhase.Ended) mPressed = null;
        else if ((mHasPressTimer += Time.RealDelta) > ConfigParam.Instance.SoldierCardLongPressTime) TakeInHand();
    }

    /// <summary>
    /// A refused card can't be carried but still answers a tap, with the message in PutOnField; a
    /// card with its own Tapped is never carried.
    /// </summary>
    bool CanBeTaken => mPressed != null && mCompatible && Tapped == null;

    ScrollView? List => Transform.Parent?.Object.GetInParents<ScrollView>();

    void TakeInHand()
    {
        // Held in a local, as the next line clears mPressed; mIsInHand then keeps OnBeginDrag from
        // handing the same touch to the list.
        var touch = mPressed!;
        (mPressed, touch.Touch.ClicksNothing, mIsInHand) = (null, true, true);
        Gray(true);
        Scenes.Find<CampHand>()?.Take(new CarriedTroop(ItemData!), touch.Touch);
        Notify(Commands.SHOW_SOLDIER_CARD_UPGRADE_HINT, (RankDataId, this));
    }

    void PutOnField()
    {
        var camp = CampManager.Instance;
        // Refusal is tested first to get its own message; after that, only a result of exactly one
        // cell counts as placed.
        if (!mCompatible) Toast("ui_species_dungeon_tips_20");
        else if (camp.AddSoldierToCurFormationByItems([ItemData!]) is [var cell])
        {
            camp.IncreaseMoveCount();
            CampEffects.PlayPlaceSoldierEffect(cell);
            Notify(Commands.CAMP_DELETE_ONE_SOLDIER, ItemData);
            Notify(ApplicationFacade.CAMP_SHOW_ALL_SOLDIER_TITLE);
        }
        else Toast("ui_readyToFight_lab_full");
    }
}
