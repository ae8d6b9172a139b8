using OrvEngine;

namespace OrvGame;

/// <summary>The rankings of all guilds, as three tabs.</summary>
[GuildForm]
public sealed class UIGuildLeaderboardPanel : UIBase
{
    public Button btnBack;
    public ButtonList tabs;
    public RectTransform subContainer;
}

/// <summary>Switches between the rankings, beginning with the one that it is opened with, and drops them at its end.</summary>
public sealed class UIGuildLeaderboardPanelMediator : UIBaseMediator<UIGuildLeaderboardPanel, GuildLeaderboardType>
{
    // In the order of the types and of the tabs.
    static readonly Type[] sBoards =
        [typeof(UIGuildLeaderboardPower), typeof(UIGuildLeaderboardLevel), typeof(UIGuildLeaderboardArena)];

    int mShown;

    public override void OnRegister()
    {
        View.btnBack.OnClickWithSound(View.CloseToPrevious);
        foreach (var board in sBoards) UIManager.Instance.RegisterSub(board, View.subContainer);
        View.tabs.OnTab(index =>
        {
            if (index != mShown) ChangeLeaderboard(index);
        });
    }

    public override void OnClose() => GuildLeaderboardProxy.Instance.Clear();

    protected override void OnOpened() => ChangeLeaderboard((int)Data);

    // The ranking that shows asks for itself, the others when they next show.
    protected override void Ask() => GuildLeaderboardProxy.Instance.Clear(but: (GuildLeaderboardType)mShown);

    void ChangeLeaderboard(int index)
    {
        mShown = index;
        View.tabs.SelectIndex(index);
        UIManager.Instance.ShowSubUI(sBoards[index].FullName!);
    }
}
