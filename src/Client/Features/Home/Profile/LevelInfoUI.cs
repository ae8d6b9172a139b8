using OrvEngine;

namespace OrvGame;

/// <summary>The player's profile.</summary>
public sealed class LevelInfoUI : UIPopup
{
    public Text nameText, levelText, extText, idText;
    public Slider progressBar;
    public Button closeBtn;
    public LevelAvatarItem item;
}
