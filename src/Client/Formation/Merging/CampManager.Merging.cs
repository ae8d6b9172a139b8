using Logic;

namespace OrvGame;

// Merging: at once in the hand of the player, later at the server.
public partial class CampManager
{
    ulong mNewItemIdStart = NEWITEMIDSTART;

    MergeQueue Merges => field ??= new(this);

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
        var made = new Item { ID = NewId(), TempID = NextRank(dragged.TempID), Count = 1 };
        var step = new CombineStep(dragged, upgraded, made, autoMerge: false);
        Merges.Add(step);
        foreach (var formation in mStore.Formations.Values) step.Places[formation] = [.. formation.PlacesOf(step.Soldiers)];
        Replace(step.newSoldier, step.Soldiers);
        Battle.Instance.startLog.mergeTimes++;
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
        // The server takes none of them while one names a card that is gone, such as by a lost answer of the altar.
        foreach (var type in mStore.Formations.Keys) mStore.FixFormation(type);
        ShowFormation();
        Notify(ApplicationFacade.CAMP_FORCE_REFRESH);
    }

    /// <summary>Changes the bag as the server says unasked, at once or with the answer to the merges on their way.</summary>
    public void ChangeBag(Action change) => Merges.ChangeBag(change);

    /// <summary>The server has made these merges: its cards take the places of those that were made here ahead of it.</summary>
    internal void FillUniqueIdIs0Item(IReadOnlyList<CombineStep> made)
    {
        var known = made.Concat(Merges.Steps).SelectMany(step => step.Soldiers.Append(step.newSoldier)).ToArray();
        foreach (var ours in made.Select(step => step.newSoldier))
        {
            var madeHere = ours.ID;
            if (made.Any(step => step.Soldiers.Any(soldier => soldier.ID == madeHere))) continue;
            // The newest that has no place and no part in a merge.
            var theirs = PlayerProxy.Instance.GetItemListByTemplateId(ours.TempID)
                .Where(card => !CurFormation.Contains(card.ID) && known.All(other => other.ID != card.ID)).MaxBy(card => card.ID);
            if (theirs == null) continue;
            Replace(theirs, ours);
            CampHand.Troop?.TakeServerCard(madeHere, theirs);
            foreach (var card in known.Where(card => card.ID == madeHere)) card.ID = theirs.ID;
        }
    }

    /// <summary>All line-ups follow the merges that the server has made, and those that have come to nothing.</summary>
    internal void RefreshTotalFormationCell(IReadOnlyList<CombineStep> made, IReadOnlyList<CombineStep> lost)
    {
        foreach (var step in lost.Reverse())
        {
            foreach (var (formation, places) in step.Places)
                if (places is [var (_, _, first), .. var others] && formation.Replace(first, [step.newSoldier]))
                    foreach (var (row, column, soldier) in others) formation.Data[row, column] ??= MakeTroop(soldier);
            // Line-ups into which the new card was put later.
            Replace(step.soldier2, step.newSoldier);
        }
        foreach (var step in made) Replace(step.newSoldier, step.Soldiers);
        PlayerProxy.Instance.UpdateItemTemplateItemList();
        mStore.FixFormation(CurFormationType);
        foreach (var formation in mStore.Formations.Values)
            if (formation != CurFormation && formation.IsUnLocked) mStore.UpdateFormation(formation.Type);
        ShowFormation();
        // Whatever shows cards may still show those that were made here.
        UIManager.Instance.RefreshSoon();
        if (made.Any(step => step.autoMerge)) ShowMergedAtOneTouch(made);
    }

    /// <summary>Saves the formations; false when there was nothing to save.</summary>
    internal bool Save(SaveRequest request)
    {
        UseForBattle();
        return mSync.SaveFormationList(request.ShowLoading, () =>
        {
            CheckInitNtfDefenseWhenSaveNtfAttack();
            request.Done?.Invoke();
        }, request.Failed);
    }

    void MergeFormationMemberInScene(FormationCell from, FormationCell to)
    {
        var troop = CurFormationData[from.row, from.column]!;
        CurFormationData[from.row, from.column] = null;
        var step = MergeFormationMemberInUI(troop, to);
        step.Places[CurFormation] = [.. step.Places[CurFormation], (from.row, from.column, step.soldier1)];
    }

    // The troop stands on no cell.
    CombineStep MergeFormationMemberInUI(FormationBigCell troop, FormationCell cell) =>
        MergeSoldierCard(Card(troop), Card(CurFormationData[cell.row, cell.column]!));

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

    MergePlan AutoMergeSoldierBothInLibraryAndFormation(CampFormation field) =>
        new(field, mLibrary.All, PlayerProxy.Instance.GetItemById, GetItemIdByRankId, NewId);

    // The field changes when the server has agreed.
    void AutoMergeCardBothInLibraryAndFormation(CampFormation field)
    {
        foreach (var step in AutoMergeSoldierBothInLibraryAndFormation(field).Steps) Merges.Add(step);
        mStore.Flag(CurFormationType);
        SendCombineRequest(showLoading: true);
    }

    // Wherever these cards stand, another takes the foremost of their places.
    void Replace(Item card, params Item[] gone)
    {
        foreach (var formation in mStore.Formations.Values)
            if (formation.Replace(card, gone)) mStore.Flag(formation.Type);
    }

    void ShowMergedAtOneTouch(IReadOnlyList<CombineStep> made)
    {
        foreach (var card in made.Where(step => step.autoMerge).Select(step => step.newSoldier)
            .Where(card => PlayerProxy.Instance.IsHaveItem(card.ID)))
            if (CurFormation.FindPlaceOf(card.ID) is not var (row, column)) SoldiersCreateByAutoCombine.Add(card);
            else if (IsOpenCampInterface) CampEffects.PlayUpgradeEffect(new(row, column));
        Toast("readyToFight_lab_mergeend");
        Notify(Commands.UPDATE_CAMP_DATA);
    }

    bool CanMerge(FormationBigCell troop, FormationBigCell? met) =>
        met != null && CanMerge(troop.GetRankDataId(), met.GetRankDataId());

    int NextRank(int templateId) => GetItemIdByRankId(RankIds.OfCard(templateId) + 1);

    ulong NewId() => ++mNewItemIdStart;

    static Item Card(FormationBigCell troop) => PlayerProxy.Instance.GetItemById(troop.uniqueId)!;
}
