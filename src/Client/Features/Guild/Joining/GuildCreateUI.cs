using OrvEngine;

namespace OrvGame;

/// <summary>All that a new guild needs, and its price.</summary>
public sealed class GuildCreateUI : UIPopup
{
    const float RowHeight = 146, ListFrame = 59;
    const int MostRows = 4;

    public GuildCrest crest;
    public InputField guildCodeInputFiled, guildNameInputFiled, manifastoInputFiled;
    public Text curLanguageTxt, createTxt;
    public Button showListBtn, hideListBtn, createGuildBtn;
    public SceneObject listObj;
    public LoopList languageLoopList;
    public GuildTerms terms;
    public Image createCoinImg;

    /// <summary>A short list takes no more room than it needs; a long one scrolls.</summary>
    public void FitLanguageList(int count)
    {
        if (count <= MostRows) listObj.Rect.Height = count * RowHeight + ListFrame;
    }

    public void ShowLanguageList(bool show)
    {
        listObj.Active = hideListBtn.Object.Active = show;
        showListBtn.Object.Active = !show;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        (guildNameInputFiled.Max, guildNameInputFiled.Takes) = (GuildRules.LongestName, GuildRules.FitsName);
        guildCodeInputFiled.Max = GuildRules.LongestCode;
        GuildInputs.ForManifesto(manifastoInputFiled);
    }
}
