/*
 * Stages the reveal of one item, from the chest's clip to the button that closes the window.
 * OnOpened resets the view and plays the chest, then ShowContent shows a soldier's card or a hero;
 * with IsDirectory set there is no chest, and ShowContent follows at once. The confirm button
 * appears at the end of a soldier's clip, but for a hero View.ShowHero switches it on before the
 * clip starts. Confirm then tells the home page and runs the caller's CloseAction.
 */
using Logic;

namespace OrvGame;

/// <summary>Lets the chest open, shows what was in it, and sends it on its way.</summary>
public sealed class OpenBoxUIMediator : UIBaseMediator<OpenBoxUI, BoxOpenData>
{
    const string Chest = "box_enter", Hero = "anim_receivehero_heros", Soldier = "anim_receivehero_soldiers";
    const string HeroAlone = "introduce", Gold = "_gold";

    Item Content => Data.Item;

    /// <summary>
    /// Content without a row in the soldier table counts as quality 1.
    /// </summary>
    int Colour => TableManager.GetSoldiersByID(ItemHelper.GetSoilderByTemID(Content.TempID))?.Color ?? 1;

    public override void OnRegister() => View.confirmBtnImage.OnClickWithSound(Confirm);

    // A window that came over the reveal has stopped it before its button.
    public override void OnOpendFromStackTop()
    {
        // An active button means that the content has been shown; otherwise the reveal starts over
        // from the chest.
        if (!View.btnObject.Active) OnOpened();
    }

    protected override void OnOpened()
    {
        View.btnObject.Active = View.heroUIObject.Active = View.cardObject.Active = View.confetti.Active = false;
        View.Rewind();
        View.shine.UpdateColor(Colour);
        View.boxImage.Object.Active = View.shine.Object.Active = !Data.IsDirectory;
        // Must be set before ShowContent, since View.ShowHero reads it to choose between stage and
        // heroRawImage.
        View.heroSpBg.Active = Data.IsDirectory;
        if (Data.Type == UIBoxType.Hero) TrackingManager.Instance.TrackingGuide(Funnel.HeroChestOpened);
        if (Data.IsDirectory)
        {
            ShowContent();
            return;
        }
        new SoundVO(Res.SFX_UI_DRAW_CARD_BOX_01).Play();
        ViewHelper.ChangeSpriteTexture(View.boxImage, OpenBoxUI.PictureOf(Data.Type));
        View.Animator.PlayToEnd(Chest, () =>
        {
            View.boxImage.Object.Active = false;
            new SoundVO(Res.SFX_UI_DRAW_CARD_01).Play();
            ShowContent();
        });
    }

    void ShowContent()
    {
        View.confetti.Active = Colour == CardParticleItem.Yellow;
        // Picks the golden variant of the clip, such as "anim_receivehero_heros_gold"; HeroAlone
        // is played without it.
        var grade = View.confetti.Active ? Gold : "";
        View.cardObject.Active = !Data.IsDirectory;
        if (ItemHelper.GetItemType(Content.TempID) == ItemHelper.ITEM_TYPE_SOLDIER)
        {
            View.cardItem.UpdateData(Content);
            View.Animator.PlayToEnd(Soldier + grade, () =>
            {
                View.cardItem.CardEffectVisible();
                View.btnObject.Active = true;
                NewSoldiers.ShowIfNew(Content);
            });
            return;
        }
        View.cardItem.UpdateHeroOpenBox(Content, isOpenBox: true);
        View.ShowHero(Content, ItemHelper.GetSoilderByTemID(Content.TempID), $"X{CountOf(Content)}");
        View.Animator.Play(Data.IsDirectory ? HeroAlone : Hero + grade);
    }

    // Outside a chest, and where a hero was broken up, fragments count as the heroes that they make.
    long CountOf(Item item)
    {
        if (ItemHelper.GetItemType(item.TempID) == ItemHelper.ITEM_TYPE_HERO || !Data.IsDirectory && !item.IsBreak)
            return item.Count;
        // Whole heroes only: at 20 pieces each, 50 fragments count as 2. The pattern also keeps a
        // setting of 0 from being divided by.
        return TableManager.GetConfig().GetHeroNeedPiece is > 0 and var pieces ? item.Count / pieces : 0;
    }

    void Confirm()
    {
        if (Data.Type == UIBoxType.Hero) TrackingManager.Instance.TrackingGuide(Funnel.HeroChestLeft);
        if (Data.isNeedCollectAnim) Notify(ApplicationFacade.HOME_RECEIVE_CARD_ANI, Data.isHomeBox);
        Notify(ApplicationFacade.HOME_UPDATE_BOX_ACTIVE);
        View.CloseUI();
        // Runs after the window has closed, so whatever it opens does not meet this one.
        Data.CloseAction?.Invoke();
    }
}
