/*
 * Shows a drawn card and passes the events of its animation clips on to whoever set the two
 * callbacks. ShowCard fills the view from the item; the clips then call the private methods at
 * their marks, which either invoke a callback or play a sound.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The card that was drawn, before it goes to the field.</summary>
public sealed class OpenCardEffectBattleUI : UIPopup
{
    public BoxCardItem cardScript;
    public CardParticleItem shine;
    public Text powerText, prizeNumText, luckyNumText, cardPriceText;
    public SceneObject criticalObject, luckyBtnObject;
    public Slider progressImage;
    public Button confirmBtnImage, nextBtnImage, luckyBtnImage;

    /// <summary>The card lies open.</summary>
    public Action? CriticalDisplay { get; set; }

    /// <summary>Somebody new may have come.</summary>
    public Action? NewSoldierCheck { get; set; }

    public Animator Animator => GetComponent<Animator>()!;

    public void ShowCard(Item card)
    {
        cardScript.UpdateData(card);
        shine.UpdateColor(DrawCardDataManager.GetColor(card.TempID));
        // Goes from the item through its MappingId to the rank row; if either is missing, the
        // label can end up empty instead of the lookup throwing.
        powerText.Value = $"{TableManager.GetRankDataByID(TableManager.GetItemByID(card.TempID)?.MappingId ?? 0)?.FightingShow}";
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        canCloseByClickBlackBgWhenPopu = false;
    }

    // Called by the clips.
    void OnEntryEnd() => CriticalDisplay?.Invoke();

    void PlaySoundCard() => new SoundVO(Res.SFX_UI_DRAW_CARD_01).Play();

    void OnFlipEnd() => new SoundVO(Res.SFX_UI_DRAW_CARD_END_01).Play();

    void CheckIsNewSoldierGot() => NewSoldierCheck?.Invoke();
}
