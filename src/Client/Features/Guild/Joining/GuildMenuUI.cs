using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>For a player without a guild: the list of guilds and the founding, as two tabs.</summary>
public sealed class GuildMenuUI : UIPopup
{
    public Button btnClose, btnChooseList, btnChooseCreate;
    public SceneObject chooseListSelect, chooseCreateSelect;
    public RectTransform subContainer;

    // A stray tap does not throw away what is being typed.
    protected override void OnUpdate() => canCloseByClickBlackBgWhenPopu = Input.TextTarget == null;
}

/// <summary>Switches between the two tabs, and gives way to the guild's page when the player has one.</summary>
public sealed class GuildMenuUIMediator : UIBaseMediator<GuildMenuUI>
{
    bool mIsFounding;

    public static void GoToPage()
    {
        UIManager.Instance.CloseUI<GuildMenuUI>();
        GuildForms.Show<GuildPageUI>();
    }

    public override void OnRegister()
    {
        UIManager.Instance.RegisterSub(typeof(GuildListUI), View.subContainer);
        UIManager.Instance.RegisterSub(typeof(GuildCreateUI), View.subContainer);
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnChooseList.OnClickWithSound(() =>
        {
            if (mIsFounding) GuildProxy.Instance.LoadFirstGuilds(() => ShowSubUI(founding: false));
        });
        View.btnChooseCreate.OnClickWithSound(() =>
        {
            if (!mIsFounding) ShowSubUI(founding: true);
        });
        On(ApplicationFacade.GUILD_PLAYER_ENTER_NORTIFY, GoToPage);
    }

    protected override void OnOpened() => ShowSubUI(founding: GuildProxy.Instance.GetGuildListCount() == 0);

    void ShowSubUI(bool founding)
    {
        mIsFounding = founding;
        (View.chooseListSelect.Active, View.chooseCreateSelect.Active) = (!founding, founding);
        UIManager.Instance.ShowSubUI((founding ? typeof(GuildCreateUI) : typeof(GuildListUI)).FullName!);
    }
}
