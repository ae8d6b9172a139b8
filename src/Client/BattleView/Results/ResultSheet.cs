using OrvEngine;

namespace OrvGame;

/// <summary>What all results have in common: the winners above, below them a sheet with a title and rewards.</summary>
public abstract class ResultSheet : UIBase
{
    public Button nextBtn, battleDetailsBtn;
    public SceneObject wonRibbon, lostRibbon, flash, lostShade;
    public Text txtTitle;
    public LandingItems rewards;

    SceneObject? mFestivity;

    /// <summary>Gold and light for an end that is worth celebrating, whoever is left on the field.</summary>
    public void ShowOutcome(bool isGood, string title)
    {
        GameQualitySettings.ResetTimeScale();
        wonRibbon.Active = flash.Active = isGood;
        lostRibbon.Active = lostShade.Active = !isGood;
        txtTitle.Value = title;
        txtTitle.Outline = LetterTones.Of((isGood ? wonRibbon : lostRibbon).GetComponent<Image>()!.Sprite!);
        mFestivity = WinnersPicture.Take(isGood);
    }

    public override void Close() => mFestivity?.Destroy();

    protected override void OnCreated()
    {
        // Its own shade leaves the winners in the light.
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.Lucency);
        canCloseByClickBlackBgWhenPopu = false;
    }
}
