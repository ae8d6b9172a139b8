/*
 * Fills a popup that presents a soldier with his card, race, profession and first skill. OnCreated
 * arranges the card and provides the canvasGroup; UpdateData then resolves the item to a soldier
 * and sets the texts and pictures from his table row, and the clip calls ShowCardEffects when the
 * card's effects are due.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A soldier whom the player has never had: who he is, and what he can do.</summary>
public sealed class GetNewSoldierUI : UIPopup
{
    const float NameHeight = 62;

    public BoxCardItem card;
    public Text soldierNameTxt, attactTypeTxt, spTxt, skillTxt, skillDescTxt, descTxt;
    public Image spImg, attactTypeImg, attributeBgImg, skillImg;
    public SoldierTag tag;
    public CardParticleItem effects;
    public SceneObject panelTrans, claimBtnObject;
    public Button claimBtn;

    public Animator Animator => GetComponent<Animator>()!;

    public CanvasGroup canvasGroup { get; private set; } = null!;

    /// <summary>The card of an item; that of its hero, for fragments.</summary>
    public void UpdateData(int templateId)
    {
        // An item that leads to no soldier changes nothing, so the view keeps what it showed
        // before.
        if (TableManager.GetSoldiersByID(ItemHelper.GetSoilderByTemID(templateId)) is not { } soldier) return;
        card.UpdateData(new() { TempID = templateId, Count = 1 });
        effects.UpdateColor(soldier.Color);
        ViewHelper.ChangeSpriteTexture(attributeBgImg, $"new_card_bg{CardParticleItem.Plain(soldier.Color)}");
        soldierNameTxt.Value = I18N.T(soldier.Name);
        descTxt.Value = I18N.T(soldier.Dec);
        ViewHelper.ChangeSpriteTexture(spImg, ViewHelper.GetRaceIconPath(soldier.Species));
        ViewHelper.ChangeSpriteTexture(attactTypeImg, ViewHelper.GetProfessionPath(soldier.Profession));
        spTxt.Value = ViewHelper.GetRaceText(soldier.Species);
        attactTypeTxt.Value = ViewHelper.GetProfessionText(soldier.Profession);
        tag.Show(soldier);
        var skill = SkillWords.FirstOf(soldier);
        // Set before the return below, so that a soldier without a skill hides the panel instead
        // of showing the skill of the one before.
        panelTrans.Active = skill != null;
        if (skill == null) return;
        ViewHelper.ChangeSpriteTexture(skillImg, skill.Icon);
        (skillTxt.Value, skillDescTxt.Value) = (skill.Name, skill.Description(level: 1));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        canCloseByClickBlackBgWhenPopu = false;
        canvasGroup = Object.GetOrAddComponent<CanvasGroup>();
        // The name stands below the card, so the stars take its place.
        card.soilderNameObj.Active = false;
        // The shift is relative to the present place, so it may run only once per view: a second
        // run would lower the stars by another 62.
        card.starObject.Transform.Parent!.Object.Rect!.AnchoredPosition -= new Vector2(0, NameHeight);
    }

    // Called by the clip.
    void ShowCardEffects() => card.CardEffectVisible();
}
