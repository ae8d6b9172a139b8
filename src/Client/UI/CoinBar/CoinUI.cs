using OrvEngine;

namespace OrvGame;

/// <summary>The currencies at the upper edge, shared by all screens that ask for them.</summary>
public sealed class CoinUI : UIBase
{
    // A new player has no way to the shop yet.
    const int AddsFromLevel = 3;

    public List<CoinItem> coinItems;

    /// <summary>Where currencies fly that have no counter here.</summary>
    public SceneObject otherCollectTranform;

    public void ShowThirdCoinItem(bool show) => coinItems[2].Object.Active = show;

    public void HideAddBtn(bool hideAddBtn)
    {
        if (!hideAddBtn && PlayerProxy.Instance.CurrentLevel.Value >= AddsFromLevel) return;
        foreach (var item in coinItems) item.HideAddBtn();
    }

    protected override void OnCreated()
    {
        currentUIType.type = UIFormType.Persist;
        currentUIType.lucenyType = UIFormLucenyType.ImPenetrable;
    }
}
