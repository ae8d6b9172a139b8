using Logic;
using OrvEngine;

namespace OrvGame;

// Soldiers: in a formation, or as cards beside it.
public partial class CampManager
{
    const string SAVE_CARD_ORDER_KEY = "save.card.order.key";

    readonly CardLibrary mLibrary = new();
    bool mFieldIsLate;

    /// <summary>Cards are sorted by colour; otherwise by stars.</summary>
    public bool CardOrder => GameHost.Current.Save.Get(SAVE_CARD_ORDER_KEY, false);

    public CampFormation CurFormation => GetFormation(CurFormationType);
    public FormationBigCell?[,] CurFormationData => CurFormation.Data;
    public bool IsCurrentFormationEmpty => CurFormation.IsEmpty;

    /// <summary>Grows whenever the formation at hand may look different.</summary>
    public int ChangeCount { get; private set; }

    /// <summary>Cards that stand in no cell of the formation at hand.</summary>
    public IReadOnlyDictionary<int, List<Item>> NewSoldierCardLibrary => mLibrary.Cards;

    public void ReloadCardLibrary() => mLibrary.Reload(GetSoldierList(), CurFormation);

    /// <summary>The same where another formation is at hand: nothing is left to point out.</summary>
    public void RefreshCardLibraryWithFormation()
    {
        SoldiersCreateByAutoCombine.Clear();
        ReloadCardLibrary();
    }

    public void SetOrderKey() => GameHost.Current.Save.Set(SAVE_CARD_ORDER_KEY, !CardOrder);

    public int GetSoldiersCount() => mLibrary.Count;

    /// <summary>Those among them who may join it.</summary>
    public int GetCompatibleSoldiersCount() => mLibrary.All.Count(card => IsCompatibleInCurrentFormation(card.SoldierId()));

    /// <summary>Troops on the field.</summary>
    public int GetNotNullFormationCount() => CurFormation.GetSoldierCount();

    public bool IsCompatibleInCurrentFormation(int soldierId) => CurFormation.IsCompatible(soldierId);

    /// <summary>A hero who has just changed hands has to wait; no kind of formation makes an exception.</summary>
    public static bool IsInCoolDownInCurrentFormation(Item item) => item.IsInCoolDown();

    public bool CanFieldWaitingCard() =>
        CurFormation.FindFreePlace() != null && GetCompatibleSoldiersCount() > 0;

    /// <summary>The cards beside the formation, in the order that the player has chosen.</summary>
    public List<Item> GetSortedCards() => CardOrder ? NewGenerateCardListByColorDesc() : GenerateCardListByStarDesc();

    /// <summary>The place of a card in that order; -1 when it is not among them.</summary>
    public int GetSortedPosition(Item item) => GetSortedCards().FindIndex(card => card.ID == item.ID);

    public List<Item> GenerateCardListByStarDesc() => [.. CardSorting.ForCamp(mLibrary.All, CurFormation, byColour: false)];

    public List<Item> NewGenerateCardListByColorDesc() => [.. CardSorting.ForCamp(mLibrary.All, CurFormation, byColour: true)];

    /// <summary>The formation at hand has changed: the field and the cards beside it follow.</summary>
    public void ShowFormation()
    {
        ChangeCount++;
        ReloadCardLibrary();
        if (Facade.State != GlobalState.LineUp) return;
        mFieldIsLate = !Battle.Instance.RefreshBlueFormation(CurFormation);
        SetHeroFormationCellsVisible(!IsOpenCampInterface);
    }

    /// <summary>Everybody has arrived: what has changed meanwhile shows now.</summary>
    public void CatchUp()
    {
        if (mFieldIsLate) ShowFormation();
    }

    /// <summary>The player has changed the formation at hand.</summary>
    public void IncreaseMoveCount()
    {
        Battle.Instance.startLog.setFormationCount++;
        NeedSaveCurrentFormation();
    }

    void NeedSaveCurrentFormation()
    {
        mStore.Flag(CurFormationType);
        ShowFormation();
    }

    /// <summary>New cards find their place in every formation that takes them; others wait in the library.</summary>
    /// <remarks>While the player prepares a battle he sees them come, and they are saved with all that he does there.</remarks>
    public void AddSoldierToAllFormationByItems(IEnumerable<Item> items)
    {
        var lineUp = Facade.State == GlobalState.LineUp;
        foreach (var formation in mStore.Formations.Values)
            if (lineUp && formation == CurFormation || formation.Kind.IsSupportAutoAddNewSoldier && formation.IsUnLocked)
                foreach (var item in items) AddToFormation(formation, item);
        ShowFormation();
        if (lineUp || !IsSaved) return;
        AutoAddBattleFormationSoldierIDDic.SetAutoSoldierKey();
        SaveFormationList();
    }

    /// <summary>The same before the player has seen the cards: the field doesn't show them yet, and nothing is saved.</summary>
    public void AddSoldierToAllFormationByItemsOnlyData(IEnumerable<Item> items)
    {
        foreach (var formation in mStore.Formations.Values)
            if (formation.IsUnLocked && (formation == CurFormation || formation.Kind.IsSupportAutoAddNewSoldier))
                foreach (var item in items) AddToFormation(formation, item);
    }

    /// <summary>Cards that the player has chosen go to the first free places; returns those that soldiers have taken.</summary>
    public List<FormationCell> AddSoldierToCurFormationByItems(IEnumerable<Item> items)
    {
        var taken = new List<FormationCell>();
        foreach (var item in items)
            if (AddToFormation(CurFormation, item) && CurFormation.FindPlaceOf(item.ID) is var (row, column))
                taken.Add(new(row, column));
        ShowFormation();
        return taken;
    }

    /// <summary>Where a new card will stand; none when it has to wait in the library.</summary>
    public (int Row, int Column)? GetPositionWhichCanLocateInCurFormation(ulong id) =>
        GetPositionWhichCanLocateInFormation(CurFormationType, id);

    public (int Row, int Column)? GetPositionWhichCanLocateInFormation(int type, ulong id)
    {
        var formation = GetFormation(type);
        if (PlayerProxy.Instance.GetItemById(id) is not { } item
            || !formation.IsCompatible(ItemHelper.GetSoilderByTemID(item.TempID))) return null;
        return formation.FindPlaceOf(id) ?? formation.FindFreePlace();
    }

    public bool CheckSoldierInFormation(int type, ulong uniqueId) => GetFormation(type).Contains(uniqueId);

    public bool IsUniqueIdInCurFormation(ulong uniqueId) => uniqueId != 0 && CheckSoldierInFormation(CurFormationType, uniqueId);

    /// <summary>A card of this kind that is not on the field; 0 when there is none.</summary>
    public ulong GetUniqueIdInItemListByTempId(int tempId) =>
        GetSoldierList().Find(card => card.TempID == tempId && !IsUniqueIdInCurFormation(card.ID))?.ID ?? 0;

    public bool IsUniqueIdInFormation(ulong uniqueId) =>
        mStore.Formations.Values.Any(formation => formation.Contains(uniqueId));

    /// <summary>Owned more than once, and not yet of the highest rank.</summary>
    public bool IsCanMerge(Item item) => GetItemCountByTemplateId(item.TempID) > 1 && NextRank(item.TempID) != 0;

    /// <summary>A stage is won. What it has opened begins with the formation of the road.</summary>
    public void UpdateFormationsWhenLevelUp()
    {
        var opened = PlayerProxy.Instance.CurrentLevel.Value - 1;
        foreach (var formation in mStore.Formations.Values)
            if (formation.Kind.Unlock is { } feature && UnlockSystemHelper.GetFunctionUnlockLevel(feature) == opened)
            {
                if (formation.Kind.IsNeedCopyFromPveWhenEmpty)
                    mStore.InitFormationFromOtherType((int)FormationType.Pve, formation.Type);
                else if (formation.Kind.Type == FormationType.NftDefense)
                {
                    mStore.UpdateFormation(formation.Type);
                    InitNFTDefenseFormation();
                }
            }
        SaveFormationList();
    }

    /// <summary>Cards are gone: every formation is repaired.</summary>
    public void FixAllFormations(bool saveImd)
    {
        foreach (var type in mStore.Formations.Keys) mStore.FixFormation(type);
        ShowFormation();
        if (CheckAndRefreshNftDefenseFormation() || saveImd) SaveFormationList();
    }

    /// <summary>Takes troops off the field whose cards are gone; their formations are repaired apart.</summary>
    public void RemoveBigCellsByItems(IEnumerable<Item> items)
    {
        var gone = items.Select(item => item.ID).ToHashSet();
        foreach (var (row, column) in CampFormation.Places())
            if (gone.Contains(CurFormationData[row, column]?.uniqueId ?? 0)) CurFormationData[row, column] = null;
        IncreaseMoveCount();
    }

    /// <summary>Asks the player, then takes all troops but the first back into the library.</summary>
    void AskToRecall()
    {
        if (GetNotNullFormationCount() <= 1) Toast("ready_to_fight_tips_01");
        else ShowTips("ui_camp_btn_recall", "readyToFight_lab_04", ClickSoldierCallbackBtn, isHardToUndo: true);
    }

    void ClickSoldierCallbackBtn() => SendCombineRequest(CallbackAllSoldiers, showLoading: true);

    public void CallbackAllSoldiers()
    {
        foreach (var (row, column) in CampFormation.Places().Where(place => CurFormation.Holds(place)).Skip(1).ToArray())
            CurFormationData[row, column] = null;
        IncreaseMoveCount();
        Notify(Commands.UPDATE_CAMP_DATA);
    }

    bool AddToFormation(CampFormation formation, Item item)
    {
        // A card may have been merged while it was flying to the field.
        if (IsSaved && PlayerProxy.Instance.GetItemCountById(item.ID) == 0) return false;
        if (TableManager.GetItemByID(item.TempID) is not { } card) return false;
        var unitId = RankIds.UnitOf(card.MappingId);
        if (!formation.IsCompatible(unitId)) return false;
        if (card.ItemType == ItemHelper.ITEM_TYPE_HERO) return AddHeroToFormation(formation, item, unitId);
        if (card.ItemType != ItemHelper.ITEM_TYPE_SOLDIER || formation.Contains(item.ID)
            || formation.FindFreePlace() is not var (row, column)) return false;
        formation.Data[row, column] = MakeTroop(item);
        if (Facade.State != GlobalState.LineUp) AutoAddBattleFormationSoldierIDDic.Add(formation.Type, item.ID);
        mStore.Flag(formation.Type);
        return true;
    }

    /// <summary>The soldiers of a card.</summary>
    public static FormationBigCell MakeTroop(Item card)
    {
        var troop = BattleHelper.CreateFormationBigCell(RankIds.OfCard(card.TempID));
        troop.uniqueId = card.ID;
        return troop;
    }

    static void ShowTips(string nameKey, string textKey, Action confirmed, bool isHardToUndo = false) =>
        UIManager.Instance.ShowUI(typeof(CampTipsUI).FullName!,
            new CampUITipsUIParam(I18N.T(nameKey), I18N.T(textKey), confirmed, isHardToUndo));
}
