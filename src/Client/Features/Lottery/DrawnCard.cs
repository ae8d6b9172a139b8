using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A card of a draw: it is dealt face down and then turns over.</summary>
public sealed class DrawnCard : Component
{
    const int Purple = 3;

    public BoxCardItem card;
    public CardParticleItem shine;
    public SceneObject goldParticle;

    public bool IsGold => Colour == CardParticleItem.Yellow;

    int Colour => TableManager.GetSoldiersByID(card.GetSoldierId())?.Color ?? 0;

    string FlipState => IsGold ? "anim_card_ten_gold" : "anim_card_ten";

    Animator Animator => GetComponent<Animator>()!;

    public void Prepare(Item item, bool isOneOfTen)
    {
        shine.Object.Active = goldParticle.Active = false;
        card.mIsShowInTenTimes = isOneOfTen;
        card.UpdateShopCardData(item);
        card.cardTouchImage.TakesTouch = false; // a tap anywhere turns all cards
        Animator.Play("anim_card_static");
    }

    public void Enter() => Animator.Play("anim_card_entry");

    public void Flip() => Animator.Play(FlipState);

    /// <summary>Lies face up at once.</summary>
    public void ShowFace()
    {
        Animator.Play(FlipState, progress: 1);
        card.CardEffectVisible();
        Shine();
    }

    // Called by the clips.
    void Turned()
    {
        goldParticle.Active = IsGold;
        card.Shake();
        Shine();
    }

    // Whole heroes and the better soldiers stand in their light.
    void Shine()
    {
        var item = card.mData!;
        shine.Object.Active = item.IsHeroFragment() ? item.IsBreak : item.IsHero() || Colour >= Purple;
        shine.UpdateColor(Colour);
    }
}
