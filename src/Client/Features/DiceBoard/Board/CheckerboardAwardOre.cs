using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A reward that springs out of its square, and is gone at the end of its clip.</summary>
public sealed class CheckerboardAwardOre : Component
{
    public Image rewardRenderer;
    public Text rewardCountText;

    public void InitAward(Item item)
    {
        ViewHelper.SetItemIcon(rewardRenderer, item.TempID);
        rewardCountText.Value = $"+{item.Count}";
    }

    public void Recycle() => Object.Active = false;
}
