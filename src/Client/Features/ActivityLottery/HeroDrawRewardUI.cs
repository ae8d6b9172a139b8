/*
 * Shows either the one item that a chest held or the final list of the whole draw. The mediator
 * calls Clear before each, since ShowItem and ShowList only switch on what they need. The cells of
 * the list start at scale zero; an event in the list's clip sends a notification, on which the
 * mediator has each cell grow through its own ShowItem.
 */
using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The chests of the Vault open one by one; at the end all that they held is listed.</summary>
public sealed class HeroDrawRewardUI : UIPopup
{
    const float SingleScale = 1.7f;

    public Button okBtn, continueBtn, jumpBtn;
    public SceneObject okObj, continueObj, jumpObj, boxCountObj, showOnceObj, onceRewardObj, rewardsObj;
    public Text boxCountTxt, onceRewardNameTxt;
    public SceneObject boxSpinSkeleton;
    public CardParticleItem shine;
    public BoxCardItem onceCardItem;
    public CommonItemUI1 onceRewardItem;
    public ListPoolComponent totalRewardParent;

    public Animator Anim => GetComponent<Animator>()!;

    public Animator Chest => boxSpinSkeleton.GetComponent<Animator>()!;

    /// <summary>Leaves only the chest.</summary>
    public void Clear() => okObj.Active = continueObj.Active = jumpObj.Active = boxCountObj.Active = rewardsObj.Active =
        showOnceObj.Active = onceCardItem.Object.Active = onceRewardObj.Active = false;

    /// <summary>
    /// Needs Clear first, or the card of an earlier item could stay visible beside this one.
    /// Soldiers, heroes and hero fragments appear on the large card, other items as an icon with a
    /// name.
    /// </summary>
    public void ShowItem(Item item)
    {
        var row = TableManager.GetItemByID(item.TempID)!;
        showOnceObj.Active = true;
        shine.UpdateColor(row.Color);
        if (row.ItemType is ItemHelper.ITEM_TYPE_SOLDIER or ItemHelper.ITEM_TYPE_HERO or ItemHelper.ITEM_TYPE_HERO_FRAGMENT)
        {
            onceCardItem.Object.Active = true;
            onceCardItem.UpdateShopCardData(item);
            // Only a fragment without IsBreak gets the fragment effect; one with it is lit like a
            // hero or soldier.
            if (item.IsHeroFragment() && !item.IsBreak) onceCardItem.UpdateFragEffect();
            else onceCardItem.CardEffectVisible();
            return;
        }
        onceRewardObj.Active = true;
        onceRewardItem.UpdateData(item.TempID, item.Count);
        onceRewardNameTxt.Value = I18N.T(row.Name);
    }

    /// <summary>Lists everything, still unseen. A single thing stands larger.</summary>
    public void ShowList(List<Item> items)
    {
        rewardsObj.Active = okObj.Active = true;
        totalRewardParent.Fill(items, (HeroDrawRewardItem cell, Item item) => cell.UpdateInfo(item));
        // Set on each call, so that a list of several returns to scale 1 after a single item had
        // enlarged it to 1.7.
        totalRewardParent.Transform.LocalScale = new(items.Count == 1 ? SingleScale : 1);
    }

    // Called by the clip.
    void ShowTotalRewardEvent() => Notify(ApplicationFacade.HERODRAW_SHOW_TOTAL_REWARDS);
}

/// <summary>One thing of the final list; heroes and their fragments shine.</summary>
public sealed class HeroDrawRewardItem : Component
{
    const float ShownScale = 1.2f, FragmentLight = 0.9f, PopSeconds = 0.3f;

    public CommonItemUI1 rewardItem;
    public Image effect;

    public void UpdateInfo(Item item)
    {
        var row = TableManager.GetItemByID(item.TempID)!;
        var isFragment = row.ItemType == ItemHelper.ITEM_TYPE_HERO_FRAGMENT;
        rewardItem.UpdateData(item.TempID, item.Count);
        // A tween still running from an earlier fill would go on scaling the cell after it is set
        // to zero below.
        Tweens.Kill(Transform);
        // Scale zero hides the cell while its object stays active, until ShowItem grows it.
        Transform.LocalScale = Vector3.Zero;
        effect.Object.Active = isFragment || row.ItemType == ItemHelper.ITEM_TYPE_HERO;
        effect.Colour = CardParticleItem.ColourOf(row.Color);
        // Set for both cases, so a cell that showed a fragment at 0.9 shows a hero at full size
        // again.
        effect.Transform.LocalScale = new(isFragment ? FragmentLight : 1);
    }

    public void ShowItem() => Transform.TweenScale(ShownScale, PopSeconds, Ease.InOutQuart);
}
