using OrvEngine;

namespace OrvGame;

/// <summary>One mail, to be read.</summary>
public sealed class EmailInfoUI : UIBase
{
    const float ShortLetter = 640, LongLetter = 904;

    public Text titleText, nameText, signText, confirmText;
    public RichText contentText;
    public SceneObject rewardObj, letter;
    public LoopGrid rewardContentObj;
    public Button confirmImage, closeImage;

    /// <summary>Where nothing is enclosed, the letter takes the room.</summary>
    public void ShowRewards(bool enclosed)
    {
        rewardObj.Active = enclosed;
        letter.Rect.Height = enclosed ? ShortLetter : LongLetter;
    }

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
