using Logic;
using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>Shows how far the road is won, and leads to the next battle.</summary>
public sealed class HomePageMediator(UIBase form) : UIBaseMediator(NAME, form)
{
    public const string NAME = "HomePageMediator";

    const int LevelsInBlock = 10;

    // A won level: a moment of rest, the old one loses its gold, and halfway through the next one takes it.
    const float SecondsBeforeChange = .6f, SecondsToLose = .3f, SecondsToTake = .35f;

    // The level that the strip shows; it follows the player's own.
    int mPreLevel;
    List<Item> mRewardList = [];
    IDisposable? mChange;

    HomePage View => (HomePage)Form;

    static PlayerProxy Player => PlayerProxy.Instance;

    public override IEnumerable<string> ListNotificationInterests() =>
    [
        ApplicationFacade.HOME_UPDATE_LEVEL_BAR, ApplicationFacade.HOME_UPDATE_REWARD_DATA,
        ApplicationFacade.HOME_UPDATE_REWARD_ANI, ApplicationFacade.HOME_UPDATE_EXP_ANI,
        ApplicationFacade.HOME_UPDATE_AVATAR, ApplicationFacade.CLOSE_ONE_POPU_DIALOG,
    ];

    public override void OnRegister()
    {
        View.fightBtn.OnClickWithSound(Fight);
        View.avatarPanel.UpdateData();
    }

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        UIManager.Instance.ShowPengdingPopuInHomePage();
        View.avatarPanel.Play(0);
        FlushLevel();
        Send(ApplicationFacade.SHOW_CONFIRMATION_DEQUEUE);
    }

    /// <summary>Hears of rewards while a battle still hides the page.</summary>
    public override void HandleNotification(Notification notification)
    {
        base.HandleNotification(notification);
        if (notification.Name == ApplicationFacade.HOME_UPDATE_AVATAR) View.avatarPanel.UpdateData();
        if (notification is { Name: ApplicationFacade.HOME_UPDATE_REWARD_DATA, Body: List<Item> rewards })
            mRewardList = [.. rewards];
    }

    public override void HandleNotificationWhenShowing(Notification notification)
    {
        switch (notification.Name)
        {
            case ApplicationFacade.HOME_UPDATE_LEVEL_BAR:
                FlushLevel();
                break;
            case ApplicationFacade.HOME_UPDATE_REWARD_ANI:
                UpdateRewardAni();
                break;
            case ApplicationFacade.HOME_UPDATE_EXP_ANI:
                View.avatarPanel.Play(notification.Body as long? ?? 0);
                break;
            case ApplicationFacade.CLOSE_ONE_POPU_DIALOG:
                UIManager.Instance.ShowPengdingPopuInHomePage();
                break;
        }
    }

    // The strip first shows what was; a won level changes it before the player's eyes.
    void FlushLevel()
    {
        var level = Player.CurrentLevel.Value;
        if (mPreLevel == 0) mPreLevel = level;
        mChange?.Dispose();
        UpdateLevelList(changes: level != mPreLevel);
        UpdateRewardAni();
        if (level == mPreLevel) return;
        mChange = Observable.Timer(TimeSpan.FromSeconds(SecondsBeforeChange + SecondsToLose / 2 + SecondsToTake)).Subscribe(_ =>
        {
            mPreLevel = level;
            UpdateLevelList(changes: false);
        }).AddTo(View);
    }

    void UpdateLevelList(bool changes)
    {
        var first = (mPreLevel - 1) / LevelsInBlock * LevelsInBlock + 1;
        View.WalkTo(mPreLevel - first);
        for (var i = 0; i < View.levelList.Count; i++)
        {
            var (item, level) = (View.levelList[i], first + i);
            var (reward, count) = GetBonus(level);
            item.UpdateItem((UILevelItemType)(Math.Sign(level - mPreLevel) + 1), level, reward, count);
            if (!changes) continue;
            if (level == mPreLevel)
            {
                item.UpdateBubble();
                item.ShowBlue(SecondsToLose, SecondsBeforeChange);
            }
            else if (level == mPreLevel + 1) item.ShowYellow(SecondsToTake, SecondsBeforeChange + SecondsToLose / 2);
        }
    }

    // The table names one item of all that a level pays.
    static (int Item, int Count) GetBonus(int level)
    {
        var row = TableManager.GetStageLevelByID(GameConstant.LEVEL_MAIN_ID_START + level);
        if (!int.TryParse(row?.ShowType, out var item)) return default;
        return (item, ItemHelper.ParseItemStrToDict(row.BonusReward).GetValueOrDefault(item));
    }

    void UpdateRewardAni()
    {
        var gained = mRewardList.Select(item => item.TempID).ToHashSet();
        mRewardList = [];
        if (gained.Contains(GameConstant.ITEM_TYPE_COIN)) Send(ApplicationFacade.HOME_UPDATE_COIN_ANI);
        if (gained.Contains(GameConstant.ITEM_TYPE_DIAMOND)) Send(ApplicationFacade.HOME_UPDATE_DIA_ANI);
    }

    static void Fight()
    {
        var config = TableManager.GetConfig();
        if (Player.IsLevelCompleted && Player.CurrentLevel.Value == config.MaxLevel && config.RepeatMaxLevel == 0)
        {
            UIManager.Instance.EnqueueMsg(I18N.T("ui_home_battle_end_tips_01"));
            return;
        }
        var levelId = GameConstant.LEVEL_MAIN_ID_START + Player.CurrentLevel.Value;
        Send(Commands.LOAD_BATTLE, new LoadBattleInfo(levelId, BattleType.PVE));
    }

    static void Send(string name, object? body = null) => ApplicationFacade.Instance.SendNotification(name, body);
}
