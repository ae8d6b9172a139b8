namespace OrvGame;

/// <summary>Shows who the player is and how far the next level is.</summary>
public sealed class LevelInfoUIMediator : UIBaseMediator<LevelInfoUI>
{
    static PlayerLevelDataManager Levels => PlayerLevelDataManager.Instance;

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.setBtn.OnClickWithSound(OpenSettings, "home_setting");
        View.changeNameBtn.OnClickWithSound(OpenSettings);
        On(ApplicationFacade.HOME_UPDATE_AVATAR, ShowPlayer);
        On(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, MarkPortrait); // the choice of portraits, among others
    }

    protected override void Refresh()
    {
        View.item.UpdateData(UIAvatarType.Detail);
        MarkPortrait();
        ShowPlayer();
        View.levelText.Value = I18N.T("ui_level_lab_01") + Levels.GetPlayerLevel();
        View.idText.Value = I18N.T("ui_infomation_lab_07") + PlayerProxy.Instance.UserId;
        ShowProgress();
    }

    // The name, too, is changed there: it is that of a bound account.
    static void OpenSettings() => UIManager.Instance.ShowUI<SettingUI>();

    // The home page has the badge that is told of changes, and there is only one.
    void MarkPortrait() =>
        View.item.RedPointVisible(RedDotManager.Instance.GetRedDotNodePointNum(RedDotEnum.Root_Avatar) > 0);

    void ShowPlayer()
    {
        View.item.ShowWorn();
        View.ShowName(AccountManager.Instance.GetUserName());
    }

    // On the last level there is nothing more to reach.
    void ShowProgress()
    {
        var (extra, span) = (Levels.GetPlayerExpExtra(), Levels.GetNextLevelExp());
        View.progressBar.Value = span > 0 ? (float)extra / span : 1;
        View.extText.Value =
            span > 0 ? $"{StringUtils.ToShort(extra)} / {StringUtils.ToShort(span)}" : I18N.T("ui_card_bank_btn_04");
    }
}
