using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The altar: the colour that is wanted, three slots, and the soldiers who may go into them.</summary>
public sealed class SmeltMainUI : UIBase
{
    public EnhanceScrollView scrollView;
    public List<BoxCardItem> mergeCards;
    public LoopGrid loopGridView;
    public SceneObject confirmGroup, emptyObj;
    public PriceBtnItem comfirmBtnScript;
    public Button confirmBtn, tipBtn, backBtn;
    public Text hintText;
    public Image glowParticle, aniCardImage, successBtn;
    public EffectImage mainParticle, burst;

    /// <summary>Keeps touches off while the fire works.</summary>
    public SceneObject busyObj;

    /// <summary>The new soldier, over everything else.</summary>
    public SceneObject aniObj;
    public BoxCardItem NewCardSript;
    public CardParticleItem shine;

    Animator Animator => GetComponent<Animator>()!;

    public void ChangeParticleColor(int quality)
    {
        mainParticle.Colour = glowParticle.Colour = CardParticleItem.ColourOf(quality);
        mainParticle.Player.Restart();
    }

    /// <summary>The cards of the slots go into the fire, and the new one comes out of it.</summary>
    public void PlayCompound(int colourIndex, Item? made)
    {
        busyObj.Active = true;
        foreach (var card in mergeCards) card.HideCardModify();
        ViewHelper.ChangeSpriteTexture(aniCardImage, SmeltData.CardOf(colourIndex));
        burst.Colour = CardParticleItem.ColourOf(SmeltData.QualityOf(colourIndex));
        shine.UpdateColor(SmeltData.QualityOf(colourIndex));
        if (made != null) NewCardSript.UpdateDataSmelt(made, showInCamp: false);
        new SoundVO(Res.SFX_UI_ALTAR_MERGE).Play();
        Animator.Play("anim_smelt_compound_entry");
    }

    public void ShowResult() => aniObj.Active = true;

    public void ExitState()
    {
        busyObj.Active = aniObj.Active = false;
        Animator.Play("rest");
    }

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.Window, UIFormLucenyType.Lucency);

    // Called by the clip.
    void OnEnterState() => Notify(ApplicationFacade.SMELT_UI_ANIMATION_CALLBACK);
}
