using OrvEngine;

namespace OrvGame;

/// <summary>Chooses the language of all texts.</summary>
public sealed class SettingLanguageUI : UIPopup
{
    const float RowHeight = 146, ListFrame = 59;
    const int MostRows = 4;

    public Text curLanguageTxt;
    public Button closeBtn, showListBtn, hideListBtn, okBtn;
    public SceneObject listObj;
    public LoopList languageLoopList;

    /// <summary>A short list takes no more room than it needs; a long one scrolls.</summary>
    public void SetCount(int count)
    {
        if (count > MostRows) return;
        var (rect, top) = (listObj.Rect, listObj.Rect.AnchoredPosition.Y + listObj.Rect.Height * (1 - listObj.Rect.Pivot.Y));
        rect.Height = count * RowHeight + ListFrame;
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = top - rect.Height * (1 - rect.Pivot.Y) };
    }

    public void ShowList(bool show)
    {
        listObj.Active = hideListBtn.Object.Active = show;
        showListBtn.Object.Active = !show;
    }
}

/// <summary>A language to choose.</summary>
public sealed class SettingLanguageItem : Component
{
    Language mLanguage;
    Action<Language>? mCallBack;

    public Button chooseBtn;
    public Text languageTxt;

    /// <summary>In its own words, and whether it is the one in use.</summary>
    public static string NameOf(Language language, bool isCurrent)
    {
        var name = I18N.T(TableManager.GetConfig().LanguageButtonName[(int)language - 1]);
        return isCurrent ? $"{name} <size=34>{I18N.T("language_tips1")}</size>" : name;
    }

    public void Init(Language language, Action<Language> callBack, bool isCurrent)
    {
        (mLanguage, mCallBack) = (language, callBack);
        languageTxt.Value = NameOf(language, isCurrent);
    }

    protected override void OnCreated() => chooseBtn.OnClickWithSound(() => mCallBack?.Invoke(mLanguage));
}
