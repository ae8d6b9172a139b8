using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The card of a soldier: a tap sends him to the field, a long press takes the card into the hand.</summary>
public sealed class SoldierCardUI : Component, IPointerDown, IPointerClick, IDrag
{
    const string STAR_MAX_BG_PATH = "icon_star_top", STAR_COMMON_BG_PATH = "icon_star1";
    const int MostSingleStars = 3;
    const float FlashSeconds = 1;

    public Image backImage, soldierRateImage, raceImage, grayImage, disImage, upgradeImage, starNumBg;
    public Image flashEffect, canMergeEffect;
    public EffectImage maxLvEffect;
    public RawImage soldierImage;
    public SceneObject star3Parent, rootNode, smeltMask, smeltBattleLabel;
    public Text starNumText;

    bool mCompatible, mIsInHand;
    PointerEvent? mPressed;
    float mHasPressTimer;

    public Item? ItemData { get; private set; }

    public int RankDataId => ItemData == null ? 0 : RankOf(ItemData);

    public Vector3 Middle => Object.Rect.ToWorld(new(Object.Rect.Corner + Object.Rect.Size / 2, 0));

    /// <summary>Whoever shows the card elsewhere decides what a tap does.</summary>
    public Action<SoldierCardUI>? Tapped { get; set; }

    public static int RankOf(Item item) => TableManager.GetItemByID(item.TempID)?.MappingId ?? 0;

    public void UpdateData(Item item, bool upgradeVisible)
    {
        (ItemData, mPressed, mIsInHand) = (item, null, false);
        var soldierId = RankDataId / 100;
        if (TableManager.GetSoldiersByID(soldierId) is not { } soldier) return;
        mCompatible = CampManager.Instance.IsCompatibleInCurrentFormation(soldierId);
        ViewHelper.ChangeSpriteTexture(raceImage, ViewHelper.GetRaceIconPath(soldier.Species));
        ViewHelper.ChangeSpriteTexture(backImage, ViewHelper.GetCardBg(soldier.Color));
        ViewHelper.SetCampCardUIIconBorder(soldierRateImage, soldierId);
        ViewHelper.SetSoldierIcon(soldierImage, soldierId);
        SetStars(RankDataId % 100);
        SetUpgradeVisible(upgradeVisible);
        Gray(!mCompatible);
        disImage.Object.Active = !mCompatible;
        flashEffect.Object.Active = canMergeEffect.Object.Active = false;
    }

    /// <summary>At the altar every soldier is welcome, and a tap chooses him or takes him back.</summary>
    public void UpdateSmeltStyle(Item item, bool chosen)
    {
        UpdateData(item, upgradeVisible: false);
        grayImage.Object.Active = disImage.Object.Active = false;
        smeltMask.Active = chosen;
        smeltBattleLabel.Active = CampManager.Instance.IsUniqueIdInFormation(item.ID);
        Tapped = _ => Notify(chosen ? ApplicationFacade.SMELT_UI_CANCEL_CARD : ApplicationFacade.SMELT_UI_SELECT_CARD, item);
    }

    public void SetUpgradeVisible(bool visible) =>
        upgradeImage.Object.Active = visible && mCompatible && UnlockSystemHelper.IsMergeSoldierUnlock();

    public void SetStars(int stars)
    {
        star3Parent.Active = stars <= MostSingleStars;
        starNumBg.Object.Active = stars > MostSingleStars;
        starNumText.Value = $"{stars}";
        maxLvEffect.Object.Active = stars == TableManager.GetConfig().SoldiersMaxLevel;
        ViewHelper.ChangeSpriteTexture(starNumBg, maxLvEffect.Object.Active ? STAR_MAX_BG_PATH : STAR_COMMON_BG_PATH);
        foreach (var (i, star) in star3Parent.Transform.Children.Index()) star.Object.Active = i < stars;
    }

    public void Gray(bool gray) => grayImage.Object.Active = gray;

    /// <summary>Something has become of this card that the player should see.</summary>
    public void PlayMergeCardEffect()
    {
        flashEffect.Object.Active = true;
        flashEffect.Colour = Colour.White;
        flashEffect.TweenFade(0, FlashSeconds).Completed = () => flashEffect.Object.Active = false;
        rootNode.Transform.LocalScale = new(1.15f);
        rootNode.Transform.TweenScale(1, FlashSeconds / 3, Ease.OutBack);
    }

    public void OnPointerDown(PointerEvent touch) => (mPressed, mHasPressTimer) = (touch, 0);

    public void OnPointerClick(PointerEvent touch)
    {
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
        if (CanBeTaken && way.Y > MathF.Abs(way.X) && List is { Range.Y: 0 })
        {
            TakeInHand();
            return;
        }
        mPressed = null;
        List?.OnBeginDrag(touch);
    }

    public void OnDrag(PointerEvent touch)
    {
        if (!mIsInHand) List?.OnDrag(touch);
    }

    public void OnEndDrag(PointerEvent touch)
    {
        if (!mIsInHand) List?.OnEndDrag(touch);
    }

    protected override void OnUpdate()
    {
        if (!CanBeTaken) return;
        if (mPressed!.Touch.Phase == TouchPhase.Ended) mPressed = null;
        else if ((mHasPressTimer += Time.RealDelta) > ConfigParam.Instance.SoldierCardLongPressTime) TakeInHand();
    }

    bool CanBeTaken => mPressed != null && mCompatible && Tapped == null;

    ScrollView? List => Transform.Parent?.Object.GetInParents<ScrollView>();

    void TakeInHand()
    {
        var touch = mPressed!;
        (mPressed, touch.CanClick, mIsInHand) = (null, false, true);
        Gray(true);
        Scenes.Find<CampHand>()?.Take(new CarriedTroop(ItemData!), touch.Touch);
        Notify(Commands.SHOW_SOLDIER_CARD_UPGRADE_HINT, (RankDataId, this));
    }

    void PutOnField()
    {
        var camp = CampManager.Instance;
        if (!mCompatible) Toast("ui_species_dungeon_tips_20");
        else if (camp.AddSoldierToCurFormation(ItemData!) is { } cell)
        {
            CampEffects.PlayPlaceSoldierEffect(cell);
            Notify(Commands.CAMP_DELETE_ONE_SOLDIER, ItemData);
            Notify(ApplicationFacade.CAMP_SHOW_ALL_SOLDIER_TITLE);
        }
        else Toast("ui_readyToFight_lab_full");
    }
}
