using Logic;
using OrvEngine;
using OrvSDK;
using OrvTable;

namespace OrvGame;

/// <summary>The card of a soldier, of a hero or of a hero's fragments, as all screens show it.</summary>
public sealed class BoxCardItem : Component
{
    const int MostStars = 3, Yellow = 4;

    public RawImage cardTouchImage;
    public Image cardBack, qualityImage, raceImage, effectNode;
    public Text herLevelText, soilderNameText, starText, fragCountText;
    public SceneObject soilderNameObj, starObject, upFiveStarObj, heroCrown, redPointObj;

    /// <summary>Chosen; not possible here.</summary>
    public SceneObject grayImage, heroInFormationFlag, inCampatibleFlag;

    public Item? mData { get; private set; }

    /// <summary>A tap on the card; without it the card only shows.</summary>
    public Action<BoxCardItem>? OnPurchaseClick { get; set; }

    public int GetTemplateID() => mData?.TempID ?? 0;

    /// <summary>A soldier with his stars.</summary>
    public void UpdateData(Item data)
    {
        Show(data, isFragment: false);
        UpdateStar(data.SoldierLevel());
    }

    /// <summary>What a draw has brought, whichever it is.</summary>
    public void UpdateShopCardData(Item data)
    {
        if (ItemHelper.GetItemType(data.TempID) == ItemHelper.ITEM_TYPE_SOLDIER) UpdateData(data);
        else UpdateHeroOpenBox(data, isOpenBox: false);
    }

    /// <summary>A hero. Fragments are shown as such, but for those of a hero who was broken up.</summary>
    public void UpdateHeroOpenBox(Item data, bool isOpenBox)
    {
        Show(data, isFragment: !data.IsHero() && (isOpenBox || !data.IsBreak));
        heroCrown.Active = true;
    }

    /// <summary>A hero among those of a formation: whoever stands in it is marked.</summary>
    public void UpdateForHeroList(Item data, ulong curFormationHeroId, bool isCompatible)
    {
        Show(data, isFragment: false);
        UpdateHeroLevel(data.Level);
        UpdateSelectedState(curFormationHeroId);
        inCampatibleFlag.Active = !isCompatible;
        grayImage.Active |= !isCompatible;
    }

    public bool UpdateSelectedState(ulong heroId)
    {
        var selected = mData?.ID == heroId;
        grayImage.Active = heroInFormationFlag.Active = selected;
        return selected;
    }

    /// <summary>Up to three stars stand side by side, more are one star with their number.</summary>
    public void UpdateStar(int star)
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
    public void CardEffectVisible()
    {
        effectNode.Object.Active = mData?.IsHero() == true || Soldier is { Color: Yellow };
    }

    protected override void OnCreated() => cardTouchImage.OnClickWithSound(() => OnPurchaseClick?.Invoke(this));

    Tab_Soldiers? Soldier => TableManager.GetSoldiersByID(mData?.SoldierId() ?? 0);

    public void UpdateHeroLevel(int level)
    {
        herLevelText.Object.Active = true;
        herLevelText.Value = I18N.T("ui_hero_level", "num", $"{level}");
    }

    void Show(Item data, bool isFragment)
    {
        mData = data;
        UpdateStar(0);
        herLevelText.Object.Active = heroCrown.Active = redPointObj.Active = effectNode.Object.Active = false;
        grayImage.Active = heroInFormationFlag.Active = inCampatibleFlag.Active = false;
        fragCountText.Object.Active = isFragment;
        fragCountText.Value = $"x{data.Count}";
        if (Soldier is not { } soldier) return;
        soilderNameText.Value = I18N.T(soldier.Name);
        cardTouchImage.Texture = Portraits.Of(soldier.Id, PortraitCut.Tall);
        ViewHelper.ChangeSpriteTexture(cardBack, ViewHelper.GetCardBg(soldier.Color));
        ViewHelper.ChangeSpriteTexture(raceImage, ViewHelper.GetRaceIconPath(soldier.Species));
        if (isFragment) ViewHelper.SetHeroFragIconBorder(qualityImage, soldier.Id);
        else ViewHelper.SetSoldierIconBorder(qualityImage, soldier.Id);
    }
}
