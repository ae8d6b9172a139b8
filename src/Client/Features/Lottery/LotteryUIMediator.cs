using OrvEngine;
using OrvTable;
using R3;

namespace OrvGame;

/// <summary>Lets the page follow the strip, opens the point boxes, and leads the tutorial from pool to pool.</summary>
/// <remarks>It may be opened with the type of the pool to show first.</remarks>
public sealed class LotteryUIMediator : UIBaseMediator<LotteryUI, object?>
{
    // Where the chosen tab begins: in the middle of the strip. Of its neighbours only the ends show, and no name.
    const float ChosenAt = 240, FlingSpeed = 500, SecondsBeforeGuide = 1;
    const int TrackedBoxes = 3;

    // What a recruit brings up; the next step of the tutorial comes when the last of them has closed.
    static readonly string?[] sBeforeGuide =
        [typeof(ShopCardListUI).FullName, typeof(GetNewSoldierUI).FullName, typeof(ShopQuickUI).FullName];

    List<List<Tab_Lottery>> mLotteryDict = [];
    int mSelectedIndex;
    bool mIsRecuritsClick;

    static LotteryProxy Hall => LotteryProxy.Instance;

    LoopList Strip => View.listView;

    /// <summary>The group at a position of the endless strip; the first one stands at 1.</summary>
    public static int GroupAt(int position, int groups) => ((position - 1) % groups + groups) % groups;

    public override void OnRegister()
    {
        Strip.SnapPoint = ChosenAt;
        Strip.NearestChanged.Subscribe(Follow).AddTo(View);
        Strip.Snapped.Subscribe(Mark).AddTo(View);
        Strip.DragBegan.Subscribe(_ => BeginDrag()).AddTo(View);
        Strip.DragEnded.Subscribe(_ => EndDrag()).AddTo(View);
        View.btnLeft.OnClickWithSound(() => Step(-1));
        View.btnRight.OnClickWithSound(() => Step(1));
        View.btnClose.OnClickWithSound(View.CloseToMain);
        On(ApplicationFacade.LOTTERY_UI_REFRESH, Refresh);
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, UpdateTabTheme);
        On<int>(ApplicationFacade.LOTTERY_TAB_CHANGE, Strip.SnapTo);
        On(ApplicationFacade.GUIDE_END_TRIGGER_CONTINUE, LeadToGuide);
        On<string>(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, form =>
        {
            if (sBeforeGuide.Contains(form)) LeadToGuide();
        });
    }

    protected override void OnOpened()
    {
        mLotteryDict = [.. Hall.GetLotteryList().Values];
        var first = Math.Max(0, mLotteryDict.FindIndex(group => group[0].LotteryType == Data as int?));
        Strip.Fill<LotteryTabMenu>(LoopList.Endless,
            (tab, position) => tab.SetData(mLotteryDict[GroupAt(position, mLotteryDict.Count)][0], position));
        Strip.SnapTo(first + 1);
        Strip.FinishSnap();
        mSelectedIndex = first;
        LeadToGuide();
    }

    protected override void Refresh()
    {
        View.boxProgress.Show((int)PlayerProxy.Instance.GetItemCountByTemplateId(Hall.PointItem),
            [.. Hall.GetLotteryPoints().Values.Select(ChestOf)]);
        UpdateTabTheme();
    }

    void UpdateTabTheme() => View.tabPage.SetData(mLotteryDict[mSelectedIndex], Hall.Lottery);

    static PointChest ChestOf(Tab_LotteryPoint box)
    {
        var state = Hall.StateOf(box);
        return new(ItemHelper.ParseItemStrToIntList(box.LotteryPoint)[0][1], state, box.Reward, Claim)
        {
            Explain = _ => PointChest.ExplainFirst(box.Reward),
            ClickLog = box.Id is < 1 or > TrackedBoxes ? ""
                : $"recurtment_chest_0{box.Id + 1}_{(state == ClaimState.Claimable ? "canclaim" : "cannotclaim")}",
        };

        void Claim() => Hall.C2SLotteryPointDraw(box.Id, reply =>
        {
            UIManager.Instance.ShowUI<CommonRewardUI>(reply.AddItems);
            Notify(ApplicationFacade.LOTTERY_UI_REFRESH);
        });
    }

    void Follow(int position)
    {
        if (mLotteryDict.Count == 0 || GroupAt(position, mLotteryDict.Count) == mSelectedIndex) return;
        mSelectedIndex = GroupAt(position, mLotteryDict.Count);
        UpdateTabTheme();
    }

    void Mark(int position)
    {
        foreach (var (index, row) in Strip.Shown) row.GetComponent<LotteryTabMenu>()!.Select(index == position);
        if (mIsRecuritsClick) Strip.RowAt(position)?.GetComponent<LotteryTabMenu>()!.ReportClick();
        mIsRecuritsClick = false;
    }

    void Step(int tabs)
    {
        mIsRecuritsClick = true;
        Strip.SnapTo(Strip.Nearest + tabs);
    }

    void BeginDrag()
    {
        mIsRecuritsClick = true;
        View.btnLeft.Object.Active = View.btnRight.Object.Active = false;
    }

    // A fling goes one tab further, unless the nearest one still lies ahead of it.
    void EndDrag()
    {
        View.btnLeft.Object.Active = View.btnRight.Object.Active = true;
        var (speed, ahead) = (Strip.Speed.X, Strip.EdgesOf(Strip.Nearest).Begin - ChosenAt);
        Step(MathF.Abs(speed) >= FlingSpeed && speed * ahead < 0 ? MathF.Sign(speed) : 0);
    }

    // The soldiers come first, with a step that waits for this form; the heroes follow.
    void LeadToGuide()
    {
        if (!Guide.IsDue(GuideStep.LotteryByDiamond) || Guide.Rests(GuideStep.LotteryByDiamond)
            || Guide.IsDue(GuideStep.LotteryByGold)) return;
        if (mLotteryDict[mSelectedIndex][0].Id != LotteryProxy.OneHero) Strip.SnapTo(Strip.Nearest + 1);
        View.HoldInput(SecondsBeforeGuide, () =>
        {
            if (UIManager.Instance.CurrentStackTop.Form == View) Guide.Fire(GuideStep.LotteryByDiamond, View);
        });
    }
}
