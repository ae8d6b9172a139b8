using Logic;

namespace OrvGame;

// Merging: at once in the hand of the player, later at the server.
public partial class CampManager
{
    ulong mNewItemIdStart = NEWITEMIDSTART;
    MergePlan? mPlan;
    bool mOthersWait;

    MergeQueue Merges => field ??= new(this, TakeServerCards, Repair, Save);

    /// <summary>Cards that the last automatic merge has brought into the library; whoever shows them empties it.</summary>
    public List<Item> SoldiersCreateByAutoCombine { get; } = [];

    /// <summary>Brings the server up to date, then goes on: at once when it knows everything already.</summary>
    /// <param name="needSync">The formation at hand is used for the battle, even if it is a saved line-up.</param>
    public void SendCombineRequest(Action? callback = null, Action? failCallback = null, bool showLoading = false,
        bool needSync = false)
    {
        if (needSync) mForBattle = IsCurrentFormationEqualDefault ? null : (CurFormationType, CurDefaultFormationType);
        if (IsSaved) Merges.Send(new(callback, failCallback, showLoading));
        else callback?.Invoke();
    }

    /// <summary>Equal soldiers merge as long as there is a higher rank.</summary>
    public bool CanMerge(int rankDataId1, int rankDataId2) => rankDataId1 == rankDataId2 && rankDataId1 > 0
        && GetItemIdByRankId(rankDataId1 + 1) != 0 && UnlockSystemHelper.IsMergeSoldierUnlock();

    /// <summary>Whether two troops on the field could be one.</summary>
    public bool HasCanMergeInFormation() => GetAllCanMergeFormationCells().Any();

    /// <summary>Whether two cards that wait could be one.</summary>
    public bool HasCanMergeInLibrary() => mLibrary.Cards.Any(same => same.Value.Count > 1 && NextRank(same.Key) != 0);

    /// <summary>Cells whose troops have an equal on the field.</summary>
    public IEnumerable<FormationCell> GetAllCanMergeFormationCells() => CampFormation.Places().Where(CurFormation.Holds)
        .GroupBy(place => CurFormationData[place.Row, place.Column]!.GetRankDataId())
        .Where(same => same.Count() > 1 && CanMerge(same.Key, same.Key))
        .SelectMany(same => same).Select(place => new FormationCell(place.Row, place.Column));

    /// <summary>Moves the troop of a cell to another: it merges with an equal there, or changes places with any other.</summary>
    public void UpdateFormationData(FormationCell from, FormationCell to)
    {
        if (from == to || CurFormationData[from.row, from.column] is not { } troop) return;
        MainContainer.ClickButtonTimes++;
        if (CanMerge(troop, CurFormationData[to.row, to.column])) MergeFormationMemberInScene(from, to);
        else SwapFormationMemberInScene(from, to);
    }

    /// <summary>Puts a troop on a cell: it merges with an equal there, and takes the place of any other.</summary>
    public void FillFormationData(FormationCell cell, FormationBigCell troop)
    {
        if (CanMerge(troop, CurFormationData[cell.row, cell.column])) MergeFormationMemberInUI(troop, cell);
        else SwapFormationMemberInUI(troop, cell);
    }

    /// <summary>Sends a troop back to the cards; false for the last one, which has to stay.</summary>
    public bool TakeBack(FormationBigCell troop)
    {
        if (GetNotNullFormationCount() <= 1 || CurFormation.FindPlaceOf(troop.uniqueId) is not var (row, column))
            return false;
        CurFormationData[row, column] = null;
        IncreaseMoveCount();
        return true;
    }

    /// <summary>Two cards become one of the next rank.</summary>
    public CombineStep MergeSoldierCard(Item dragged, Item upgraded)
    {
        var step = Merge(dragged, upgraded);
        NeedSaveCurrentFormation();
        return step;
    }

    /// <summary>Whether cards wait that can merge, with each other or into a troop on the field.</summary>
    public bool HasCardsToMerge => AutoMergeSoldierBothInLibraryAndFormation(CurFormation).Steps.Count > 0;

    /// <summary>Makes all merges that are possible, if the player agrees.</summary>
    public void AskToMergeAll()
    {
        if (!HasCardsToMerge) Toast("ready_to_fight_tips_02");
        // Planned anew when the server has named the cards of the merges before.
        else ShowTips("ui_camp_btn_merge", "readyToFight_lab_05", () =>
            SendCombineRequest(() => AutoMergeCardBothInLibraryAndFormation(CurFormation), showLoading: true));
    }

    /// <summary>Merges the cards that wait, of any people and without a question; the field stays as it is.</summary>
    public void AutoMergeCardInLibrary() =>
        SendCombineRequest(() => AutoMergeCardBothInLibraryAndFormation(new CampFormation(new(FormationType.Pve))));

    /// <summary>After a new login while the game runs: finds out what became of the merges that were on their way.</summary>
    public void HandleReloginInCamping()
    {
        Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
        Merges.HandleRelogin();
        Repair();
    }

    void MergeFormationMemberInScene(FormationCell from, FormationCell to)
    {
        var troop = CurFormationData[from.row, from.column]!;
        CurFormationData[from.row, from.column] = null;
        MergeFormationMemberInUI(troop, to);
    }

    // The troop stands on no cell.
    void MergeFormationMemberInUI(FormationBigCell troop, FormationCell cell)
    {
        var step = Merge(Card(troop), Card(CurFormationData[cell.row, cell.column]!));
        CurFormationData[cell.row, cell.column] = MakeTroop(step.newSoldier);
        NeedSaveCurrentFormation();
    }

    void SwapFormationMemberInScene(FormationCell from, FormationCell to)
    {
        var grid = CurFormationData;
        (grid[from.row, from.column], grid[to.row, to.column]) = (grid[to.row, to.column], grid[from.row, from.column]);
        IncreaseMoveCount();
    }

    // Whoever stood there is a card again.
    void SwapFormationMemberInUI(FormationBigCell troop, FormationCell cell)
    {
        CurFormationData[cell.row, cell.column] = troop;
        IncreaseMoveCount();
    }

    // Merges have come to another end than they had here.
    void Repair()
    {
        PlayerProxy.Instance.UpdateItemTemplateItemList();
        mStore.FixFormation(CurFormationType);
        if (mOthersWait) FillOthers();
        ShowFormation();
        Notify(ApplicationFacade.CAMP_FORCE_REFRESH);
    }

    MergePlan AutoMergeSoldierBothInLibraryAndFormation(CampFormation field) =>
        new(field, mLibrary.All, PlayerProxy.Instance.GetItemById, GetItemIdByRankId, NewId);

    // The field changes when the server has agreed.
    void AutoMergeCardBothInLibraryAndFormation(CampFormation field)
    {
        mPlan = AutoMergeSoldierBothInLibraryAndFormation(field);
        foreach (var step in mPlan.Steps) Merges.Add(step);
        mStore.Flag(CurFormationType);
        SendCombineRequest(showLoading: true);
    }

    CombineStep Merge(Item first, Item second)
    {
        var made = new Item { ID = NewId(), TempID = NextRank(first.TempID), Count = 1 };
        var step = new CombineStep(first, second, made, autoMerge: false);
        Merges.Apply(step);
        Merges.Add(step);
        Battle.Instance.startLog.mergeTimes++;
        return step;
    }

    // The server has made these merges: its cards take the places of those that were made here ahead of it.
    void TakeServerCards(IReadOnlyList<CombineStep> steps)
    {
        var player = PlayerProxy.Instance;
        var automatic = steps.Any(step => step.autoMerge);
        if (automatic) RefreshTotalFormationCell(mPlan!);
        foreach (var formation in mStore.Formations.Values)
            foreach (var step in steps)
                if (formation.TakeMerged(step)) mStore.Flag(formation.Type);

        var used = steps.SelectMany(step => step.Soldiers).Select(soldier => soldier.ID).ToHashSet();
        var taken = new HashSet<ulong>();
        foreach (var step in steps)
        {
            if (used.Contains(step.newSoldier.ID)) continue;
            var card = player.GetItemListByTemplateId(step.newSoldier.TempID).Where(card => card.ID < NEWITEMIDSTART
                && !CurFormation.Contains(card.ID) && !taken.Contains(card.ID)).MaxBy(card => card.ID);
            taken.Add(card?.ID ?? 0);
            var onField = TakePlace(step.newSoldier.ID, card);
            if (card != null) CampHand.Troop?.TakeServerCard(step.newSoldier.ID, card);
            if (step.autoMerge && !onField && card != null) SoldiersCreateByAutoCombine.Add(card);
        }
        player.DeleteItem([.. steps.Select(step => step.newSoldier)]);
        player.UpdateItemTemplateItemList();
        FillOthers();
        ShowFormation();
        // Whatever shows cards may still show those that were made here.
        UIManager.Instance.RefreshSoon();
        if (!automatic) return;
        Toast("readyToFight_lab_mergeend");
        Notify(Commands.UPDATE_CAMP_DATA);
    }

    // The parts of merges that are still to come keep their places until then.
    void FillOthers()
    {
        mOthersWait = Merges.Steps.Count > 0;
        if (mOthersWait) return;
        foreach (var formation in mStore.Formations.Values)
            if (formation != CurFormation && formation.IsUnLocked) mStore.UpdateFormation(formation.Type);
    }

    // Troops on the field grow as it was planned.
    void RefreshTotalFormationCell(MergePlan plan)
    {
        foreach (var (id, card) in plan.Grown)
        {
            if (CurFormation.FindPlaceOf(id) is not var (row, column)) continue;
            CurFormationData[row, column] = MakeTroop(card);
            if (IsOpenCampInterface) CampEffects.PlayUpgradeEffect(new(row, column));
        }
    }

    // In a formation, or in a later merge that the server doesn't know yet.
    bool TakePlace(ulong madeHere, Item? card)
    {
        foreach (var soldier in Merges.Steps.SelectMany(step => step.Soldiers).Where(soldier => soldier.ID == madeHere))
        {
            soldier.ID = card?.ID ?? 0;
            if (card != null && !Merges.BagIsServers) ConsumeBags([soldier]);
        }
        return FillUniqueIdIs0Item(madeHere, card);
    }

    // The troop of a card that was made here gets the server's id; false when there is none on the field.
    bool FillUniqueIdIs0Item(ulong madeHere, Item? card)
    {
        var onField = CurFormation.Contains(madeHere);
        foreach (var formation in mStore.Formations.Values)
        {
            if (formation.FindPlaceOf(madeHere) is not var (row, column)) continue;
            if (card == null) formation.Data[row, column] = null;
            else formation.Data[row, column]!.uniqueId = card.ID;
        }
        return onField;
    }

    bool Save(SaveRequest request)
    {
        UseForBattle();
        return mSync.SaveFormationList(request.ShowLoading, () =>
        {
            CheckInitNtfDefenseWhenSaveNtfAttack();
            request.Done?.Invoke();
        }, request.Failed);
    }

    bool CanMerge(FormationBigCell troop, FormationBigCell? met) =>
        met != null && CanMerge(troop.GetRankDataId(), met.GetRankDataId());

    int NextRank(int templateId) => GetItemIdByRankId(RankIds.OfCard(templateId) + 1);

    ulong NewId() => ++mNewItemIdStart;

    static Item Card(FormationBigCell troop) => PlayerProxy.Instance.GetItemById(troop.uniqueId)!;
}
