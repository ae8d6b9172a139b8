/*
 * Hosts the guild list and the founding form as sub-screens of one container, with mIsFounding
 * telling which is chosen. OnRegister makes both known to UIManager, and ShowSubUI then sets flag,
 * tab marks and screen together. Once the proxy knows a guild of the player, Refresh closes this
 * menu and opens GuildPageUI.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>For a player without a guild: the list of guilds and the founding, as two tabs.</summary>
public sealed class GuildMenuUI : UIPopup
{
    public Button btnClose, btnChooseList, btnChooseCreate;
    public SceneObject chooseListSelect, chooseCreateSelect;
    public RectTransform subContainer;
}

/// <summary>Switches between the two tabs, and gives way to the guild's page when the player has one.</summary>
public sealed class GuildMenuUIMediator : UIBaseMediator<GuildMenuUI>
{
    bool mIsFounding;

    static GuildProxy Guild => GuildProxy.Instance;

    public override void OnRegister()
    {
        UIManager.Instance.RegisterSub(typeof(GuildListUI), View.subContainer);
        UIManager.Instance.RegisterSub(typeof(GuildCreateUI), View.subContainer);
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnChooseList.OnClickWithSound(() =>
        {
            // The founding tab stays until the guilds have come; a click on the tab already shown
            // does nothing.
            if (mIsFounding) Guild.LoadFirstGuilds(() => ShowSubUI(founding: false));
        });
        View.btnChooseCreate.OnClickWithSound(() =>
        {
            if (!mIsFounding) ShowSubUI(founding: true);
        });
    }

    /// <summary>
    /// The house entrance loads the first guilds before it shows this menu, so a count of 0 opens
    /// the founding.
    /// </summary>
    protected override void OnOpened() => ShowSubUI(founding: Guild.GetGuildListCount() == 0);

    protected override void Refresh()
    {
        if (!Guild.IsGuildKnown) return;
        View.CloseUI();
        GuildForms.Show<GuildPageUI>();
    }

    protected override void Ask()
    {
        if (Guild.playerGuildBase != null) Guild.C2S_GuildInfo(how: Sending.Background);
    }

    void ShowSubUI(bool founding)
    {
        mIsFounding = founding;
        (View.chooseListSelect.Active, View.chooseCreateSelect.Active) = (!founding, founding);
        UIManager.Instance.ShowSubUI((founding ? typeof(GuildCreateUI) : typeof(GuildListUI)).FullName!);
    }
}
