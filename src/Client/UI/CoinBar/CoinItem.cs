using OrvEngine;

namespace OrvGame;

/// <summary>One counter of the coin bar.</summary>
public sealed class CoinItem : Component
{
    public Image coinIconImg;
    public Text coinCountTxt;
    public Button coinAddBtn;

    Action? mAddBtnClickHandler;

    public int CoinId { get; private set; }

    /// <summary>Shows a currency; it can be added to when there is a way to more of it.</summary>
    public void UpdateCoinItem(int coinTempId, long coinCount, Action? addCallback)
    {
        CoinId = coinTempId;
        mAddBtnClickHandler = addCallback;
        coinAddBtn.Object.Active = addCallback != null && !Global.IsClosePurchase();
        ViewHelper.SetItemIcon(coinIconImg, coinTempId);
        UpdateCoinNum(coinCount);
    }

    /// <summary>Never more than the bag holds, nor less than nothing: of what still flies in, some may be spent.</summary>
    public void UpdateCoinNum(long count)
    {
        var shown = Math.Clamp(count, 0, PlayerProxy.Instance.GetItemCountByTemplateId(CoinId));
        var isRare = CoinId is GameConstant.ITEM_TYPE_DIAMOND or GameConstant.ITEM_TYPE_TARNSTONE;
        coinCountTxt.Value = isRare ? $"{shown}" : StringUtils.ToShort(shown);
    }

    /// <summary>Jumps a little when something arrives.</summary>
    public void PlayCollectAnim() => Transform.Jump();

    public void HideAddBtn() => coinAddBtn.Object.Active = false;

    protected override void OnCreated()
    {
        coinAddBtn.OnClickWithSound(() => mAddBtnClickHandler?.Invoke());
        coinIconImg.OnClickWithSound(ShowDetail);
    }

    void ShowDetail()
    {
        if (CoinId == GameConstant.ITEM_TYPE_TARNSTONE && Global.IsVerifiedVersion()) return;
        CommonItemDetail.Open(new() { TempID = CoinId });
    }
}
