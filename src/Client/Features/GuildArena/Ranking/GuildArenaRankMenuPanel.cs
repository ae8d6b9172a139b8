using OrvEngine;

namespace OrvGame;

/// <summary>The tabs of the war's rankings, in their order.</summary>
public enum GuildArenaRankType { GuildRank, MemberRank, Reward }

/// <summary>The group's guilds, the own guild's fighters, and what the week pays.</summary>
[GuildForm]
public sealed class GuildArenaRankMenuPanel : UIPopup
{
    public Button btnClose;
    public ButtonList tabs;
    public RectTransform subContainerRect;
}

/// <summary>Switches between the tabs, beginning with the one that it is opened with. Each ranking is asked for anew.</summary>
public sealed class GuildArenaRankMenuPanelMediator : UIBaseMediator<GuildArenaRankMenuPanel, GuildArenaRankType>
{
    static readonly Type[] sTabs =
        [typeof(GuildArenaRankGuildPanel), typeof(GuildArenaRankMemberPanel), typeof(GuildArenaRankRewardPanel)];

    GuildArenaRankType mChosen;

    static GuildArenaProxy War => GuildArenaProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.tabs.OnTab(index => ShowSubPanel((GuildArenaRankType)index));
        foreach (var tab in sTabs) UIManager.Instance.RegisterSub(tab, View.subContainerRect);
        On(ApplicationFacade.GUILD_ARENA_STATUS_CHANGED, () =>
        {
            if (War.IsClosed) View.CloseUI();
        });
    }

    protected override void OnOpened() => ShowSubPanel(Data);

    void ShowSubPanel(GuildArenaRankType type)
    {
        mChosen = type;
        View.tabs.SelectIndex((int)type);
        if (type == GuildArenaRankType.GuildRank) War.C2S_GuildArenaGroupRank(() => Show(null));
        else if (type == GuildArenaRankType.MemberRank) War.C2S_GuildArenaMemberRank(Show);
        else Show(null);

        void Show(object? data)
        {
            if (mChosen == type && View.IsActive()) UIManager.Instance.ShowSubUI(sTabs[(int)type].FullName!, data);
        }
    }
}
