using OrvEngine;

namespace OrvGame;

/// <summary>One mail, to be read.</summary>
public sealed class EmailInfoUI : UIPopup
{
    // All of the room, and what the other parts take of it.
    const float Room = 808, NameTakes = 84, RewardsTake = 264;

    public Text titleText, nameText, signText, confirmText;
    public RichText contentText;
    public SceneObject rewardObj, letter;
    public RewardRow rewardContentObj;
    public Button confirmImage, closeImage;

    /// <summary>Where nobody is addressed or nothing enclosed, the letter takes the room.</summary>
    public void ShowParts(bool addressed, bool enclosed)
    {
        (nameText.Object.Active, rewardObj.Active) = (addressed, enclosed);
        letter.Rect.Height = Room - (addressed ? NameTakes : 0) - (enclosed ? RewardsTake : 0);
    }
}
