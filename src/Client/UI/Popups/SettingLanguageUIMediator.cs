using OrvSDK;

namespace OrvGame;

/// <summary>Offers the languages in which every text is there. A new one begins with a restart.</summary>
public sealed class SettingLanguageUIMediator(UIBase form) : UIBaseMediator<SettingLanguageUI>(NAME, form)
{
    public const string NAME = "SettingLanguageUIMediator";

    Language[] mUseLanguageList = [];
    Language mCurChooseLanguage;

    static Language Current => I18N.Instance.CurrentLanguage;

    public override void OnRegister()
    {
        mUseLanguageList = [.. TableManager.GetConfig().LanguageUse.Select(language => (Language)language)
            .Where(language => language == Current || I18N.Instance.IsComplete(language))];
        View.SetCount(mUseLanguageList.Length);
        View.showListBtn.OnClickWithSound(() => View.ShowList(true));
        View.hideListBtn.OnClickWithSound(() => View.ShowList(false));
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.okBtn.OnClickWithSound(Confirm);
    }

    /// <summary>What was chosen before and never confirmed is forgotten.</summary>
    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        Choose(Current);
        View.languageLoopList.Init(mUseLanguageList.Length, (list, index) =>
        {
            var row = list.NewRow();
            row.GetComponent<SettingLanguageItem>()!.Init(mUseLanguageList[index], Choose);
            return row;
        });
    }

    void Choose(Language language)
    {
        mCurChooseLanguage = language;
        View.curLanguageTxt.Value = SettingLanguageItem.NameOf(language);
        View.ShowList(false);
    }

    void Confirm()
    {
        View.CloseUI();
        if (mCurChooseLanguage == Current)
        {
            UIManager.Instance.EnqueueMsg(I18N.T("setting_language_tips2"));
            return;
        }
        I18N.Instance.SaveLocalLanguage(mCurChooseLanguage);
        ApplicationFacade.Instance.SendNotification(Commands.RESTART_GAME);
    }
}
