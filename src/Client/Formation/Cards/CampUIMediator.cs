/*
 * Keeps its own list of cards, in the order in which the grid shows them, and fills grid rows from
 * it by index. Buttons and notifications lead either to a newly sorted list or to a change in
 * place, and both end in the grid being filled again and the numbers following. Opening marks the
 * camp as open and holds the input; leaving undoes both. Merged cards are remembered until their
 * row is next drawn, which is when their effects play.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows the cards beside the formation, both armies' strength, and what can be done with all cards at once.</summary>
public class CampUIMediator : UIBaseMediator<CampUI, LoadBattleInfo>
{
    // By then the sparks of a merge are gone.
    const float SecondsToFlash = .8f;

    readonly SoldierTitles mTitles = new();
    /// <summary>
    /// Card objects whose merge effect is on now, kept so that the same ones can be turned off
    /// again.
    /// </summary>
    readonly List<SoldierCardUI> mHints = [];

    // They flash when they show next.
    readonly HashSet<ulong> mNeedPlayEffectSoldiers = [];

    /// <summary>
    /// A row's index points into this list, so the grid's count has to be set again whenever its
    /// length changes. After a merge by hand its order can differ from the camp's sorting.
    /// </summary>
    List<Item> mCardList = [];
    /// <summary>
    /// The result of the last merge by hand, until its row has been drawn once.
    /// </summary>
    Item? mMerged;
    LoadBattleInfo battleInfo = null!;

    /// <summary>
    /// Asked for anew each time through a virtual method, so a subclass can put another camp behind
    /// the same screen.
    /// </summary>
    CampManager Camp => GetCamp();

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(Close, "barrack_close");
        View.backBtn.OnClickWithSound(Close, "barrack_back");
        View.sortBtn.OnClickWithSound(() =>
        {
            Camp.SetOrderKey();
            TrackingManager.Instance.TrackingClick(Camp.CardOrder ? "barrack_quality_sort" : "barrack_star_sort");
            SortSoldierCardGameObjects(resetPos: true);
        });
        View.mergeBtn.OnClickWithSound(() =>
        {
            // Merging all goes through an event, which the camp manager heeds only while its camp
            // is marked as open.
            if (NetworkConnectionManager.Instance.UserLogined) EventManager.Publish(new GameEvents.AutoMergeSoldiers());
            else Toast("ui_common_desc_02");
        }, "barrack_auto_combine");
        View.callbackBtn.OnClickWithSound(() => EventManager.Publish(new GameEvents.CallbackAllSoldiers()), "recall_all");
        View.smeltBtn.OnClickWithSound(OpenSmelt, "open_smelt");
        View.formationEditorBtn.OnClickWithSound(() => ShowPresets(!battleInfo.ShowFormationEditor));
        View.formationEditorUI.Object.AddComponent<EscapeButton>().Pressed = () => ShowPresets(false);
        View.gridView.Init(0, OnGetItemByRowColumn);
        Listen();
    }

    protected override void OnOpened()
    {
        // Comes first, because the presets and the strength display below read it.
        battleInfo = Data;
        mNeedPlayEffectSoldiers.Clear();
        EventManager.Publish(new GameEvents.FormationLineUp());
        Camp.IsOpenCampInterface = true;
        Camp.ResetSoldierTitle();
        // Leave takes this out again; the two must stay paired.
        InputManager.Instance.HeldBy.Add(this);
        UpdateDustbinState(false);
        View.formationEditorBtn.Object.Active = FormationEditorUI.IsOffered(battleInfo.battleType);
        ShowPresets(battleInfo.ShowFormationEditor && View.formationEditorBtn.Object.Active);
    }

    protected override void Refresh()
    {
        View.mergeNode.Active = UnlockSystemHelper.IsMergeSoldierUnlock();
        View.callbackNode.Active = UnlockSystemHelper.IsFunctionUnlock("recall_all");
        View.smeltNode.Active = UnlockSystemHelper.IsFunctionUnlock("altar");
        UpdateFightLevelInfo();
        // Opening sorts the cards and scrolls to the start. A later refresh keeps both order and
        // scroll position as far as it can, so that cards don't jump under the player's finger.
        UpdateData(IsOpening ? Camp.GetSortedCards() : CardsWhereTheyLie(), resetPos: IsOpening);
    }

    public override void OnOpendFromStackTop() => BattleSceneManager.Instance.EnableCamera();

    public override void OnClose() => Leave();

    protected virtual CampManager GetCamp() => CampManager.Instance;

    void Listen()
    {
        On(Commands.UPDATE_CAMP_DATA, () => UpdateData(Camp.GetSortedCards(), resetPos: true));
        On(ApplicationFacade.CAMP_FORCE_REFRESH, Refresh);
        On(Commands.UPDATE_CAMP_UI, UpdateUI);
        On(Commands.UPDATE_SOLDIER_NUM, UpdateUI);
        On(Commands.UPDATE_PLAYER_NUM, UpdatePlayerNum);
        On(ApplicationFacade.BATTLE_FORMATION_LOAD_COMPLETED, UpdateUI);
        // One card more or less sorts the list again but leaves the scroll position alone.
        On(Commands.CAMP_INSERT_ONE_SOLDIER, () => SortSoldierCardGameObjects(resetPos: false));
        On(Commands.CAMP_DELETE_ONE_SOLDIER, () => SortSoldierCardGameObjects(resetPos: false));
        On<CombineStep>(Commands.SORT_CAMP_SOLDIER_CARDS, MergedSoldiers);
        On<bool>(Commands.SET_CAMP_DUSTBIN_STATE, UpdateDustbinState);
        On(Commands.UPDATE_SOLDIER_MERGE_FLAG, UpdateCardUpgradeFlags);
        On<(int, SoldierCardUI)>(Commands.SHOW_SOLDIER_CARD_UPGRADE_HINT, ShowSoldierCardsUpgradeHints);
        On(Commands.HIDE_SOLDIER_CARD_UPGRADE_HINT, HideSoldierCardsUpgradeHints);
        On(Commands.CAMP_SCROLL_TO_TOP, () => View.gridView.MoveTo(0));
        On(ApplicationFacade.CAMP_SHOW_ALL_SOLDIER_TITLE, ShowAllSoldierTitle);
        On(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, ShowAllSoldierTitle);
        On(ApplicationFacade.CAMP_HIDE_ALL_SOLDIER_TITLE, mTitles.Hide);
        // Hides the presets without touching the remembered choice, from which the next
        // notification restores them.
        On(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_LOWER, () => View.formationEditorUI.Object.Active = false);
        On(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_HIGH, () =>
            View.formationEditorUI.Object.Active = battleInfo.ShowFormationEditor);
        On(ApplicationFacade.FORMATION_EDITOR_UI_UPDATE_SELECTED, () =>
            View.formationEditorUI.UpdateSelectedState(Camp.CurFormationType));
    }

    void Close()
    {
        // Has to come before the other window is shown, so that titles, the carried card and the
        // hold on the input are gone by then.
        Leave();
        // What the player has arranged is safe, even if the game ends here.
        Camp.SendCombineRequest();
        battleInfo.NeedShowLuckyWheel = false;
        UIManager.Instance.ShowUI(typeof(MainBattleUI).FullName!, battleInfo);
        // It waits for the armies, which have been there all the time.
        Notify(ApplicationFacade.BATTLE_FORMATION_LOAD_COMPLETED);
        EventManager.Publish(new GameEvents.CameraViewReset());
    }

    void Leave()
    {
        mTitles.Hide();
        Camp.ResetSoldierTitle();
        View.DestroySceneEnterCampSoldierCard();
        Camp.IsOpenCampInterface = false;
        InputManager.Instance.HeldBy.Remove(this);
    }

    // The altar takes cards that the server must know.
    void OpenSmelt()
    {
        mTitles.Hide();
        // The altar opens from the callback and not right away, so the request has been dealt with
        // before its cards are shown.
        Camp.SendCombineRequest(() =>
        {
            BattleSceneManager.Instance.DisableCamera();
            UIManager.Instance.ShowUI<SmeltMainUI>();
        }, ShowAllSoldierTitle, showLoading: true);
    }

    void ShowPresets(bool visible)
    {
        // The choice is kept in the battle's data, so it outlives this window's being closed and
        // opened again with the same data.
        battleInfo.ShowFormationEditor = View.formationEditorUI.Object.Active = visible;
        if (visible) View.formationEditorUI.Init(Camp.CurFormationType);
    }

    void UpdateFightLevelInfo()
    {
        View.sides.Show(battleInfo);
        View.enemyObj.Active = !battleInfo.Kind.IsOnlyArranged;
        View.enemyPowerText.Value = $"{Battle.Instance.CurrentLevelConfig.redPower}";
        View.enemySoldierNumText.Value = $"{Battle.Instance.GetMemberCount(EntityType.Red)}";
    }

    void UpdateData(List<Item> cards, bool resetPos)
    {
        // Must run first: the search for merged cards below looks through the list that this call
        // sets.
        ShowCards(cards, resetPos);
        PointOutMergedCards();
        ShowAllSoldierTitle();
    }

    // The list goes to the best of them first, or those above would flash unseen.
    void PointOutMergedCards()
    {
        var made = Camp.SoldiersCreateByAutoCombine.Select(card => card.ID).ToHashSet();
        if (made.Count == 0) return;
        // Emptied at once, so that the next update doesn't scroll to the same cards again. Their
        // ids live on in the set of cards that still have to flash.
        Camp.SoldiersCreateByAutoCombine.Clear();
        View.gridView.MoveTo(mCardList.FindIndex(card => made.Contains(card.ID)));
        mNeedPlayEffectSoldiers.UnionWith(made);
        // Rows already in view are drawn again, since only drawing a row makes its card flash.
        View.gridView.RefreshShown();
    }

    void UpdateUI()
    {
        View.soldierNumText.Value = $"{Camp.GetSoldiersCount()}";
        View.hasNoSoldierTipsText.Active = Camp.GetSoldiersCount() == 0;
        View.fightPowerText.Value = $"{Camp.GetCurFormationShowingPower()}";
        // Grey, it still answers: a toast tells what can be merged by hand.
        View.mergeBtn.ChangeRole(Camp.HasCardsToMerge ? "green" : "grey");
        UpdatePlayerNum();
    }

    void UpdatePlayerNum() => View.playerSoldierNumText.Value = $"{Battle.Instance.GetMemberCount(EntityType.Blue)}";

    void SortSoldierCardGameObjects(bool resetPos) => ShowCards(Camp.GetSortedCards(), resetPos);

    void ShowCards(List<Item> cards, bool resetPos)
    {
        // Hints belong to card objects, which may show other cards once the grid is filled again.
        HideSoldierCardsUpgradeHints();
        ViewHelper.ChangeSpriteTexture(View.sortIcon, Camp.CardOrder ? "icons/sort_colours" : "icons/sort_stars");
        mCardList = cards;
        View.gridView.SetCount(mCardList.Count, resetPos);
        UpdateUI();
    }

    SceneObject? OnGetItemByRowColumn(LoopList list, int index)
    {
        if (index >= mCardList.Count) return null;
        var row = list.NewRow(Res.PREFAB_CAMP_SOLDIER_CARD_NEW);
        var card = row.GetComponent<SoldierCardUI>()!;
        card.UpdateData(mCardList[index], Camp.IsCanMerge(mCardList[index]));
        // The card whose troop is in the player's hand stays in the list, but grey.
        if (CampHand.Troop?.Troop.uniqueId == mCardList[index].ID) card.Gray(true);
        // Removing the id is also the test, so a card flashes once and not each time it scrolls
        // into view.
        if (mNeedPlayEffectSoldiers.Remove(mCardList[index].ID)) card.Flash();
        if (mCardList[index] != mMerged) return row;
        // Forgotten before the effect starts, so drawing the row again doesn't replay it.
        mMerged = null;
        card.PlayMergeCardEffect();
        card.Flash(after: SecondsToFlash);
        return row;
    }

    // The new card lies where the player has dropped the other, until the list is sorted next.
    void MergedSoldiers(CombineStep step)
    {
        // The first card goes before the second is looked up, because removal shifts what follows.
        // With cards A, B, C and A dropped on C, C is then at index 1, not 2.
        mCardList.RemoveAll(card => card.ID == step.soldier1.ID);
        var place = mCardList.FindIndex(card => card.ID == step.soldier2.ID);
        if (place < 0) return;
        mCardList[place] = mMerged = step.newSoldier;
        View.gridView.SetCount(mCardList.Count, false);
    }

    // Drawn anew, the cards stay in their places, also one that was merged there and has got the server's id since.
    List<Item> CardsWhereTheyLie()
    {
        var sorted = Camp.GetSortedCards();
        // Cards of the camp whose ids the shown list doesn't know: new ones, or merged ones under
        // a new id.
        var fresh = sorted.ExceptBy(mCardList.Select(card => card.ID), card => card.ID).ToList();
        var lying = new List<Item>();
        foreach (var card in mCardList)
        {
            // Matches by id first, then by template among the unknown ones. If 5 and 9 lie here
            // and the camp has 9 and 12, with 12 of the same template as 5, the result is 12, 9. A
            // card without any match means that the sorted list is used.
            if ((sorted.Find(same => same.ID == card.ID) ?? fresh.Find(equal => equal.TempID == card.TempID)) is not { } known)
                return sorted;
            // Each unknown card can stand in for one lying card only, so two equal cards don't
            // both turn into the same one.
            fresh.Remove(known);
            lying.Add(known);
        }
        // Cards left over have no place in the old order, so the sorted list is used then too.
        return fresh.Count == 0 ? lying : sorted;
    }

    void UpdateDustbinState(bool visible) => View.dustbinImage.Object.Active = visible;

    void UpdateCardUpgradeFlags()
    {
        foreach (var card in View.ShownCards) card.SetUpgradeVisible(Camp.IsCanMerge(card.ItemData!));
    }

    void ShowSoldierCardsUpgradeHints((int RankDataId, SoldierCardUI Card) lifted)
    {
        // Looks only at cards in view, and leaves out the lifted card itself, which may be of a
        // rank that merges with its own.
        mHints.AddRange(View.ShownCards.Where(card => card != lifted.Card && Camp.CanMerge(card.RankDataId, lifted.RankDataId)));
        foreach (var card in mHints) card.canMergeEffect.Object.Active = true;
    }

    void HideSoldierCardsUpgradeHints()
    {
        foreach (var card in mHints) card.canMergeEffect.Object.Active = false;
        mHints.Clear();
    }

    void ShowAllSoldierTitle()
    {
        // Titles show only while this window is on top and no troop is carried; in any other case
        // the same call hides them, so it can be made after every change.
        if (UIManager.Instance.CurrentStackTop.Form == View && CampHand.Troop == null) mTitles.Show();
        else mTitles.Hide();
    }
}
