using OrvEngine;

namespace OrvGame;

/// <summary>The Festival Wheel.</summary>
public sealed class LuckyWheelUI : UIPopup
{
    public PrizeWheel transTable;
    public Button btnSpin, btnSpinRV, btnNext, btnCloseBg;
    public Text tipText;

    /// <summary>Light that shines while it turns.</summary>
    public SceneObject effect;

    /// <summary>All that fades when it closes.</summary>
    public SceneObject stage;

    public ClipPlayer Clips => stage.GetComponent<ClipPlayer>()!;

    /// <summary>While it turns there is no button at all.</summary>
    public void ShowButtons(bool spin = false, bool video = false, bool next = false)
    {
        // A hidden group leaves its room to the others.
        btnSpin.ShowWithFrame(spin);
        btnSpinRV.ShowWithFrame(video);
        btnNext.ShowWithFrame(next);
        tipText.Value = spin ? I18N.T("ui_luckywheel_tip") : video ? I18N.T("ui_luckywheel_tip_video") : "";
    }
}
