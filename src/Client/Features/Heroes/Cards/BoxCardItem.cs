using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>The card of a soldier, of a hero or of a hero's fragments, as all screens show it.</summary>
public sealed class BoxCardItem : Component
{
    const int MostStars = 3;

    public RawImage cardTouchImage;
    public Image cardBack, qualityImage, nftQualityImage, raceImage, fragImage, effectNode;
    public EffectImage cardEffect;
    public Text herLevelText, soilderNameText, starText, fragCountText;
    public SceneObject soilderNameObj, starObject, upFiveStarObj, heroCrown, redPointObj, isNewObj;

    /// <summary>Marks: chosen; stands in a formation; not possible here, or not yet.</summary>
    public SceneObject grayImage, heroInFormationFlag, smeltObj, inCampatibleFlag, inCoolDownFlag;

    public Item? mData { get; private set; }

    /// <summary>A tap on the card.</summary>
    public Action<BoxCardItem>? OnPurchaseClick { get; set; }

    /// <summary>Unless the tap is for something else, it opens the details for this kind of card.</summary>
    public UICardAppendType CardType { get; set; } = UICardAppendType.None;

    /// <summary>It is one of ten that were drawn at once, and sounds so.</summary>
    public bool mIsShowInTenTimes { get; set; }

    /// <summary>It stands in a list of heroes to choose from, which hears of a tap.</summary>
    public bool mIsInFormationPage { get; private set; }

    public int GetTemplateID() => mData?.TempID ?? 0;

    public int GetSoldierId() => mData?.SoldierId() ?? 0;

    /// <summary>A soldier with his stars.</summary>
    public void UpdateData(Item data)
    {
        Show(data, isFragment: false);
        UpdateStar(data.SoldierLevel());
    }

    /// <summary>A soldier for the altar; one who fights somewhere may be marked.</summary>
    public void UpdateDataSmelt(Item data, bool showInCamp)
    {
        UpdateData(data);
        soilderNameObj.Active = true;
        smeltObj.Active = showInCamp && CampManager.Instance.IsUniqueIdInFormation(data.ID);
    }

    /// <summary>What a draw has brought, whichever it is.</summary>
    public void UpdateShopCardData(Item data)
    {
        if (ItemHelper.GetItemType(data.TempID) == ItemHelper.ITEM_TYPE_SOLDIER) UpdateData(data);
        else UpdateHeroOpenBox(data, isOpenBox: false);
    }

    /// <summary>A hero, also one who was broken up. In a box, fragments are always shown as such.</summary>
    public void UpdateHeroOpenBox(Item data, bool isOpenBox)
    {
        Show(data, isFragment: !data.IsHero() && (isOpenBox || !data.IsBreak));
        heroCrown.Active = true;
    }

    /// <summary>The fragments of a hero; they shine when he has just been broken up.</summary>
    public void UpdateHeroFragmentShow(Item data, bool isBreakChange)
    {
        Show(data, isFragment: true);
        heroCrown.Active = true;
        if (isBreakChange) UpdateFragEffect();
    }

    /// <summary>A hero among those who may lead a formation.</summary>
    public void UpdateForHeroList(Item data, ulong curFormationHeroId)
    {
        Show(data, isFragment: false);
        mIsInFormationPage = true;
        UpdateHeroLevel(data.Level);
        inCampatibleFlag.Active = !CampManager.Instance.IsCompatibleInCurrentFormation(data.SoldierId());
        inCoolDownFlag.Active = !inCampatibleFlag.Active && CampManager.IsInCoolDownInCurrentFormation(data);
        var isBlocked = inCampatibleFlag.Active || inCoolDownFlag.Active;
        grayImage.Active = UpdateSelectedState(curFormationHeroId) || isBlocked;
    }

    public bool UpdateSelectedState(ulong heroId) => Select(mData?.ID == heroId);

    public bool UpdateSoldierSelectedState(int tempID) => Select(GetTemplateID() == tempID);

    public void DisplayRedPointTips(bool active) => redPointObj.Active = active;

    public void UpdateIsNew(bool isnew) => isNewObj.Active = isnew;

    public void UpdateFragQuality() => ViewHelper.SetHeroFragIconBorder(qualityImage, GetSoldierId());

    public void UpdateSoldierLevel(int level) => UpdateStar(level);

    public void UpdateStar(int star) => ShowStars(star, starObject, upFiveStarObj, starText);

    /// <summary>Up to three stars stand side by side, more are one star with their number.</summary>
    public static void ShowStars(int star, SceneObject starObject, SceneObject upFiveStarObj, Text starText)
    {
        starObject.Active = star is > 0 and <= MostStars;
        upFiveStarObj.Active = star > MostStars;
        starText.Value = $"{star}";
        foreach (var (i, child) in starObject.Transform.Children.Index()) child.Object.Active = i < star;
    }

    /// <summary>There is no higher rank.</summary>
    public void ShowTopLevel()
    {
        effectNode.Object.Active = true;
        ViewHelper.SetMaxLvSoldierIconBorder(qualityImage, mData!.SoldierId());
    }

    /// <summary>The reveal is over: the best cards, and heroes, shine.</summary>
    public void CardEffectVisible() => Shine(mData switch
    {
        null => null,
        var item when item.IsHeroFragment() => item.IsBreak ? Res.VFX_UI_HERO_CARD_EFFECTS : null,
        var item when item.IsHero() => Res.VFX_UI_HERO_CARD_EFFECTS,
        _ => Soldier is { Color: CardParticleItem.Yellow } ? Res.VFX_UI_CARD_GOLD_EFFECTS : null,
    });

    /// <summary>Fragments shine in a way of their own; any other card stops shining.</summary>
    public void UpdateFragEffect() => Shine(mData?.IsHeroFragment() == true ? Res.VFX_UI_HERO_CARD_EFFECTS_01 : null);

    public void UpdateHeroLevel(int level)
    {
        herLevelText.Object.Active = true;
        herLevelText.Value = I18N.T("ui_hero_level", "num", level);
    }

    /// <summary>Leaves only the picture in its frame.</summary>
    public void HideCardModify()
    {
        UpdateStar(0);
        soilderNameObj.Active = smeltObj.Active = false;
    }

    /// <summary>A card that was drawn has landed: it rattles, begins to shine, and asks to be introduced.</summary>
    public void Shake() => GetComponent<Animator>()!.Play("shake");

    public void ExplainSpeciesOnTap() =>
        raceImage.OnClickWithSound(() => CardDetails.ExplainSpecies(raceImage, Soldier!.Species), "soldier_race");

    protected override void OnCreated() => cardTouchImage.OnClickWithSound(() =>
    {
        if (mIsInFormationPage) Notify(Commands.UPDATE_HERO_CARD_SELECT_STATE, mData);
        else if (OnPurchaseClick != null) OnPurchaseClick(this);
        else if (mData != null) CardDetails.Open(mData, CardType, []);
    });

    // These three are called by the clip.
    void PlaySoundShake() => new SoundVO(!mIsShowInTenTimes ? Res.SFX_UI_DRAW_CARD_END_01
        : Soldier is { Color: CardParticleItem.Yellow } ? Res.SFX_UI_DRAW_CARD_04 : Res.SFX_UI_DRAW_CARD_00).Play();

    void ShakeEnd() => CardEffectVisible();

    void CheckIsNewSoldierGot()
    {
        if (mData?.IsHero() == false) Notify(ApplicationFacade.SHOP_CARD_SHOW_NEW_SOLDIER, mData);
    }

    Tab_Soldiers? Soldier => TableManager.GetSoldiersByID(GetSoldierId());

    bool Select(bool selected) => grayImage.Active = heroInFormationFlag.Active = selected;

    void Shine(string? effect)
    {
        effectNode.Object.Active = cardEffect.Object.Active = effect != null;
        if (effect != null) cardEffect.Player.Effect = Effects.Find(effect);
    }

    void Show(Item data, bool isFragment)
    {
        mData = data;
        UpdateStar(0);
        herLevelText.Object.Active = heroCrown.Active = redPointObj.Active = isNewObj.Active = false;
        Shine(null);
        grayImage.Active = heroInFormationFlag.Active = smeltObj.Active = inCampatibleFlag.Active = inCoolDownFlag.Active = false;
        fragCountText.Object.Active = fragImage.Object.Active = isFragment;
        fragCountText.Value = $"x{data.Count}";
        if (Soldier is not { } soldier) return;
        soilderNameText.Value = I18N.T(soldier.Name);
        effectNode.Colour = cardEffect.Colour = CardParticleItem.ColourOf(soldier.Color);
        nftQualityImage.Object.Active = soldier.IsOfWallet;
        cardTouchImage.Texture = UnitFigures.Portrait(soldier.Id, PortraitCut.Tall);
        ViewHelper.ChangeSpriteTexture(cardBack, ViewHelper.GetCardBg(CardParticleItem.Plain(soldier.Color)));
        ViewHelper.ChangeSpriteTexture(raceImage, ViewHelper.GetRaceIconPath(soldier.Species));
        if (isFragment) ViewHelper.ChangeSpriteTexture(fragImage, ViewHelper.GetFragProgressImg(soldier.Color));
        if (isFragment) UpdateFragQuality();
        else ViewHelper.SetSoldierIconBorder(qualityImage, soldier.Id);
    }
}
