using OrvEngine;

namespace OrvGame;

/// <summary>The fast march: hours of the war chest at once.</summary>
public sealed class BuyIdleRewardUI : UIPopup
{
    /// <summary>The clip of the clock while a march is made.</summary>
    public const string SpeedUp = "speedup";

    public Button closeBtn, getRewardBtn;
    public Text buyCountText, buyBtnText, countDownTimeText, residueTimesText, introduceText;
    public List<ItemAmount> rewardText;
    public SceneObject diamondObj, effects, sandClockSpin;
    public RewardRow gridView;

    public ClipPlayer SandClock => sandClockSpin.GetComponent<ClipPlayer>()!;

    /// <summary>A price of 0 is none.</summary>
    public void ShowPrice(int price, string caption)
    {
        diamondObj.Active = price > 0;
        buyCountText.Value = price.ToString();
        buyCountText.Colour = PriceLabel.ColourOf(GameConstant.ITEM_TYPE_DIAMOND, price);
        buyBtnText.Value = caption;
    }
}
