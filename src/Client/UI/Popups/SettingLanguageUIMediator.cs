/*
 * Choosing a language changes only mCurChooseLanguage and the text that shows it. Opening starts
 * from the current language, and each row of the list calls Choose with its own. Confirm closes
 * the popup and, if the choice differs, saves it before asking for the restart.
 */
namespace OrvGame;

/// <summary>Offers the languages that this machine can draw. A new one begins with a restart.</summary>
public sealed class SettingLanguageUIMediator : UIBaseMediator<SettingLanguageUI>
{
    Language[] mUseLanguageList = [];
    Language mCurChooseLanguage;

    static Language Current => I18N.Instance.CurrentLanguage;

    public override void OnRegister()
    {
        mUseLanguageList = I18N.Offered;
        // Three languages make the list 3 * 146 + 59 = 497 high; with more than four its height
        // stays as it is.
        View.SetCount(mUseLanguageList.Length);
        View.showListBtn.OnClickWithSound(() => View.ShowList(true));
        View.hideListBtn.OnClickWithSound(() => View.ShowList(false));
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.okBtn.OnClickWithSound(Confirm);
    }

    /// <summary>What was chosen before and never confirmed is forgotten.</summary>
    protected override void OnOpened()
    {
        // Choose also folds the list, so the popup opens with it hidden.
        Choose(Current);
        View.languageLoopList.Fill(mUseLanguageList,
            (SettingLanguageItem row, Language language) => row.Init(language, Choose, language == Current));
    }

    void Choose(Language language)
    {
        mCurChooseLanguage = language;
        View.curLanguageTxt.Value = SettingLanguageItem.NameOf(language, language == Current);
        View.ShowList(false);
    }

    void Confirm()
    {
        View.CloseUI();
        if (mCurChooseLanguage == Current)
        {
            Toast("setting_language_tips2");
            return;
        }
        I18N.Instance.SaveLocalLanguage(mCurChooseLanguage);
        Notify(Commands.RESTART_GAME);
    }
}
