/*
 * Opens on the old level with the tip hidden and background taps ignored, until
 * ChangeLvTextToCurrent shows the new level and allows closing.
 */
namespace OrvGame;

/// <summary>Begins with the level before.</summary>
public sealed class LevelUpUIMediator : UIBaseMediator<LevelUpUI, LevelUpInfo>
{
    protected override void OnOpened()
    {
        View.tipText.Object.Active = View.canCloseByClickBlackBgWhenPopu = false;
        View.levelUpTitleText.Value = Data.PreLevel.ToString();
        new SoundVO(Res.SFX_UI_LEVEL_UP).Play();
    }
}
