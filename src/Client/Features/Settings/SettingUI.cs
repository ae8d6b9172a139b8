using OrvEngine;

namespace OrvGame;

/// <summary>The switches of this machine, and the ways to the account, the language and the game's pages.</summary>
public sealed class SettingUI : UIPopup
{
    public Toggle musicToggle, soundToggle, notificToggle, vibrateToggle, battleToggle;
    public Button AccountBtn, languageBtn, rateBtn, emailBtn, CommunityBtn, chatBtn, guidelineBtn;
    public Button privacyBtn, termsBtn, closeBtn;

    [SideButton("setting")]
    static SideFunction SideButton() => new(() => UIManager.Instance.ShowUI<SettingUI>()) { Tracking = "home_setting" };
}
