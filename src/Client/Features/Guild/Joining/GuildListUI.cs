/*
 * Holds the controls of the guild list and fills its rows. Init writes one guild into a row and
 * remembers its id and the join action; the click handler is attached once in OnCreated and reads
 * what Init stored last. A row that is filled again therefore joins the guild it now shows.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The guilds that can be joined, with a search and two filters.</summary>
public sealed class GuildListUI : UIPopup
{
    public PagedList listView;
    public Button btnSearch;
    public InputField searchInputFiled;
    public Toggle toggleNotFull, toggleEligible;

    /// <summary>
    /// Looked up at each call; First throws if the empty-list object has no Text below it.
    /// </summary>
    public Text emptyTipsTxt => listView.empty.GetAllInChildren<Text>().First();
}

/// <summary>A guild in the list, and the way into it.</summary>
public sealed class GuildListItem : Component
{
    public GuildCrest crest;
    public Text levelTxt, nameTxt, powerTxt, presidentTxt, languageTxt, memberTxt, requiredTxt;
    public Button joinBtn;
    public SceneObject joinObj, fullObj, isVerifyObj;

    int mGuildId;
    /// <summary>
    /// Does nothing until Init replaces it, so an early click needs no null check.
    /// </summary>
    Action<int> mJoinAction = _ => { };

    /// <param name="isVerify">The player has asked to join it.</param>
    public void Init(GuildBase guildData, bool isVerify, Action<int> joinCallBack)
    {
        (mGuildId, mJoinAction) = (guildData.GuildId, joinCallBack);
        var most = GuildRules.MostMembers(guildData.Level);
        // At 30 members of 30 the guild counts as full, at 29 it does not.
        var isFull = guildData.MemberNum >= most;
        crest.Show(guildData.Name);
        nameTxt.Value = GuildTexts.Label(guildData.Code, guildData.Name);
        levelTxt.Value = GuildTexts.Level(guildData.Level);
        powerTxt.Value = $"{guildData.TotalCombatEFT}";
        presidentTxt.Value = GuildTexts.NameOf(guildData.President);
        languageTxt.Value = StringHelper.Plain(guildData.Language);
        (memberTxt.Value, memberTxt.Colour) = ($"{guildData.MemberNum}/{most}", isFull ? GameConstant.red : Colour.White);
        requiredTxt.Value = I18N.T("ui_guild_list_require") + GuildRules.LevelLimit(guildData.RequireId);
        (joinObj.Active, fullObj.Active) = (!isFull, isFull);
        (joinBtn.Object.Active, isVerifyObj.Active) = (!isVerify, isVerify);
        joinBtn.Object.SetGrey(isFull);
    }

    protected override void OnCreated() => joinBtn.OnClickWithSound(() =>
    {
        // The full marker set by Init doubles as the row's state: a full guild answers with a
        // toast, and the join action is not called.
        if (fullObj.Active) Toast("ui_guild_full_tip");
        else mJoinAction(mGuildId);
    });
}
