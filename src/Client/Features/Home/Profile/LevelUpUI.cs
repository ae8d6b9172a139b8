using OrvEngine;

namespace OrvGame;

/// <summary>The player has risen: the old number turns into the new one.</summary>
public sealed class LevelUpUI : UIPopup
{
    public Text levelUpTitleText, tipText;

    /// <summary>The clip of the template calls it; from then on a tap closes the form.</summary>
    public void ChangeLvTextToCurrent()
    {
        if (GetData() is LevelUpInfo info) levelUpTitleText.Value = info.CurLevel.ToString();
        tipText.Object.Active = canCloseByClickBlackBgWhenPopu = true;
    }

    public override void Close() => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_LevelReward);
}
