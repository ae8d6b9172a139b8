/*
 * Steps through the items of a draw with one routine per chest. OpenChest plays the chest, reveals
 * the item at mCurrentShowIndex, advances the index and only then offers to continue.
 * ContinueOpenAnim starts the next chest or, past the last item, calls SetTotalRewards, which the
 * jump button reaches at any time. The list's clip then triggers ShowTotalRewards, which pops the
 * cells in one after another.
 */
using System.Collections;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Replays a draw of the Vault chest by chest, or jumps to its end. All of it is in the bag already.</summary>
public sealed class HeroDrawRewardUIMediator : UIBaseMediator<HeroDrawRewardUI, List<Item>>
{
    const string BOX_SPIN_ANIM = "lottery", ITEM_REWARD_ANIM = "anim_hero_draw_reward_card_lottery",
        TOTAL_REWARD_ANIM = "anim_hero_draw_reward_card_show";

    // Seconds into the chest's clip: the key has turned; the lid flies open.
    const float Unlocked = 1.3f, LidOpens = 1.8f;
    const float SecondsBetweenItems = 0.1f;

    int mCurrentShowIndex;

    public override void OnRegister()
    {
        View.okBtn.OnClickWithSound(View.CloseUI);
        View.continueBtn.OnClickWithSound(ContinueOpenAnim);
        View.jumpBtn.OnClickWithSound(SetTotalRewards);
        On(ApplicationFacade.HERODRAW_SHOW_TOTAL_REWARDS, () => View.StartRoutine(ShowTotalRewards()));
        On<string>(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, form =>
        {
            // Once the box popup has closed, the card beneath it changes to its fragment look, if
            // its item has IsBreak set.
            if (form == typeof(OpenBoxUI).FullName && View.onceCardItem.mData is { IsBreak: true } broken)
                View.onceCardItem.UpdateHeroFragmentShow(broken, isBreakChange: true);
        });
    }

    protected override void OnOpened()
    {
        mCurrentShowIndex = 0;
        // A routine left from an earlier opening would advance the same index.
        View.StopAllRoutines();
        View.StartRoutine(OpenChest(from: 0, Res.SFX_UI_DRAW_CARD_BOX_01));
    }

    public override void OnClose()
    {
        View.StopAllRoutines();
        // Delivers the whole draw with equal items merged, however many chests were opened before
        // closing.
        CommonRewardUI.Deliver(ItemHelper.MergeItems(Data, mergeIncludeBaseItems: true, sort: true));
    }

    IEnumerator OpenChest(float from, string sound)
    {
        var item = Data[mCurrentShowIndex];
        View.Clear();
        View.jumpObj.Active = true;
        new SoundVO(sound).Play();
        // Play takes a share of the clip, not seconds. Later chests start at 1.3, when the key has
        // turned, and so wait 1.8 - 1.3 = 0.5 seconds for the lid; the first waits the full 1.8.
        View.Chest.Play(BOX_SPIN_ANIM, from / View.Chest.LengthOf(BOX_SPIN_ANIM));
        yield return Wait.Seconds(LidOpens - from);

        View.ShowItem(item);
        View.Anim.Play(ITEM_REWARD_ANIM);
        new SoundVO(Res.SFX_UI_DRAW_CARD_END_01).Play();
        yield return Wait.Seconds(View.Anim.LengthOf(ITEM_REWARD_ANIM));

        // The index moves on before the rest is counted: after the first of 3 items, 2 are left.
        // After the last the counter is hidden, but the continue button stays, as it leads to the
        // list.
        var left = Data.Count - ++mCurrentShowIndex;
        (View.boxCountTxt.Value, View.boxCountObj.Active, View.continueObj.Active) = ($"{left}", left > 0, true);
        NewSoldiers.ShowIfNew(item);
        if (item.IsHero() || item.IsBreak)
            UIManager.Instance.ShowUI<OpenBoxUI>(
                new BoxOpenData(UIBoxType.Hero, item) { IsDirectory = true, isNeedCollectAnim = false });
    }

    void ContinueOpenAnim()
    {
        if (mCurrentShowIndex >= Data.Count) SetTotalRewards();
        else View.StartRoutine(OpenChest(Unlocked, Res.SFX_UI_DRAW_CARD_BOX_02));
    }

    void SetTotalRewards()
    {
        // Comes first, since a chest still opening would otherwise resume and show its item over
        // the list.
        View.StopAllRoutines();
        Notify(ApplicationFacade.STOP_SOUND, Res.SFX_UI_DRAW_CARD_BOX_01);
        Notify(ApplicationFacade.STOP_SOUND, Res.SFX_UI_DRAW_CARD_BOX_02);
        // Puts the chest at the end of its clip, also when the replay was cut short.
        View.Chest.Play(BOX_SPIN_ANIM, progress: 1);
        View.Clear();
        View.ShowList(Data);
        View.Anim.Play(TOTAL_REWARD_ANIM);
    }

    IEnumerator ShowTotalRewards()
    {
        new SoundVO(Res.SFX_UI_REWARDS).Play();
        // Copied because the loop pauses between cells, and the shown ones may change meanwhile.
        foreach (var cell in View.totalRewardParent.Shown.ToList())
        {
            cell.GetComponent<HeroDrawRewardItem>()!.ShowItem();
            yield return Wait.Seconds(SecondsBetweenItems);
        }
    }
}
