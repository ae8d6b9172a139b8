using OrvEngine;

namespace OrvGame;

/// <summary>The player's profile.</summary>
public sealed class LevelInfoUI : UIPopup
{
    public Text nameText, levelText, extText, idText;
    public Slider progressBar;
    public Button changeNameBtn, setBtn, closeBtn;
    public LevelAvatarItem item;
    public RectTransform nameIcon;

    /// <summary>The pen stands right behind the name, or behind its label where the name has to shrink.</summary>
    public void ShowName(string name)
    {
        const float Gap = 10;
        nameText.Value = name;
        var width = MathF.Min(CommonUtils.CalculateLengthOfText(name, nameText), nameText.Rect.Width);
        nameIcon.AnchoredPosition = new(width + Gap, 0);
    }
}
