using OrvEngine;

namespace OrvGame;

/// <summary>The player's profile.</summary>
public sealed class LevelInfoUI : UIBase
{
    public Text nameText, levelText, extText, idText;
    public Slider progressBar;
    public Button closeBtn;
    public LevelAvatarItem item;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
