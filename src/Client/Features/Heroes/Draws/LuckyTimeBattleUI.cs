using OrvEngine;

namespace OrvGame;

/// <summary>A choice of the better cards: one is free, more have their price.</summary>
public sealed class LuckyTimeBattleUI : UIPopup
{
    public List<BoxCardItem> cardScriptList;
    public List<PickPrice> priceList;
    public CardParticleItem shine;
    public Image touchAreaImage;
    public SceneObject chooseLabelObj, closeTipObject;

    /// <summary>All cards lie there.</summary>
    public Action? AniComplete { get; set; }

    public Animator Animator => GetComponent<Animator>()!;

    protected override void OnCreated()
    {
        base.OnCreated();
        canCloseByClickBlackBgWhenPopu = false;
    }

    // Called by the clip.
    void OnComplete() => AniComplete?.Invoke();
}

/// <summary>What another card costs, below it.</summary>
public sealed class PickPrice : Component
{
    public Button btnObject;
    public PriceLabel price;

    public void Show(int item, int count)
    {
        Object.Active = true;
        price.Show(item, count);
    }
}
