namespace OrvGame;

/// <summary>Begins with the level before.</summary>
public sealed class LevelUpUIMediator(UIBase form) : UIBaseMediator<LevelUpUI>(NAME, form)
{
    public const string NAME = "LevelUpUIMediator";

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        View.tipText.Object.Active = View.canCloseByClickBlackBgWhenPopu = false;
        View.levelUpTitleText.Value = ((LevelUpInfo)data!).PreLevel.ToString();
        new SoundVO(Res.SFX_UI_LEVEL_UP).Play();
    }
}
