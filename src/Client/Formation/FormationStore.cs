using Logic;

namespace OrvGame;

/// <summary>All formations of the player, and which of them the server doesn't know yet.</summary>
public sealed class FormationStore(IEnumerable<FormationKind>? kinds = null)
{
    readonly HashSet<int> mFormationNeedSave = [];

    public Dictionary<int, CampFormation> Formations { get; } =
        (kinds ?? FormationKind.All).ToDictionary(kind => (int)kind.Type, kind => new CampFormation(kind));

    public IReadOnlySet<int> Changed => mFormationNeedSave;

    public void Flag(int type) => mFormationNeedSave.Add(type);

    public void Unflag(int type) => mFormationNeedSave.Remove(type);

    public void InitUnlockStep()
    {
        var steps = TableManager.GetConfig().FormationsConfig.Split('|').Select(int.Parse).ToArray();
        foreach (var formation in Formations.Values) formation.Init(steps);
    }

    /// <summary>Takes over what the server has, and puts right what no longer fits the bag.</summary>
    public void Load(IEnumerable<KeyValuePair<int, Formation>> saved)
    {
        InitUnlockStep();
        foreach (var formation in Formations.Values) formation.Clear();
        foreach (var (type, formation) in saved)
            if (Formations.TryGetValue(type, out var own)) ServerFormations.TransServerFormationToFormation(formation, own);
        mFormationNeedSave.Clear();
        foreach (var formation in Formations.Values.Where(formation => formation.IsUnLocked)) CopyRoadIfEmpty(formation);
        foreach (var type in Formations.Keys) FixFormation(type);
        if (Formations[(int)FormationType.Pve].GetSoldierCount() == 0) UpdateFormation((int)FormationType.Pve);
    }

    public void CopyRoadIfEmpty(CampFormation formation)
    {
        if (formation.Kind.IsNeedCopyFromPveWhenEmpty && formation.GetSoldierCount() == 0)
            InitFormationFromOtherType((int)FormationType.Pve, formation.Type);
    }

    /// <summary>Makes one formation like another, as far as it takes the other's units.</summary>
    public void InitFormationFromOtherType(int originType, int targetType)
    {
        var (origin, target) = (Formations[originType], Formations[targetType]);
        target.Clear();
        foreach (var (row, column) in CampFormation.Places())
        {
            if (origin.Data[row, column] is not { cells.Count: > 0 } troop
                || !target.IsCompatible(troop.GetSoldierId())) continue;
            target.Data[row, column] = BattleHelper.CreateFormationBigCell(troop.GetRankDataId());
            target.Data[row, column]!.uniqueId = troop.uniqueId;
        }
        target.HeroCellList.AddRange(origin.HeroCellList.Where(hero => target.IsCompatible(hero.heroId)
                && PlayerProxy.Instance.GetItemById(hero.ID)?.IsInCoolDown() != true)
            .Select(hero => new HeroCell(hero)));
        Flag(targetType);
    }

    /// <summary>Takes out troops and heroes whose cards are gone or stand there twice, and heroes too many.</summary>
    public void FixFormation(int type) => FixFormation(type, CampFormation.Places().OrderBy(place => place.Row));

    /// <summary>Repairs a formation, and fills its free cells with the strongest soldiers that stand in none of them.</summary>
    public void UpdateFormation(int type)
    {
        FixFormation(type, CampFormation.Places());
        var formation = Formations[type];
        if (!formation.Kind.AutoFillFormationWhenHasEmptyPos) return;
        var soldiers = PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_SOLDIER);
        var free = new Queue<Item>(CardSorting.SortByFightPowerShowing(soldiers
            .Where(card => !formation.Contains(card.ID) && formation.IsCompatible(ItemHelper.GetSoilderByTemID(card.TempID)))));
        while (formation.FindFreePlace() is var (row, column) && free.TryDequeue(out var card))
        {
            formation.Data[row, column] = CampManager.MakeTroop(card);
            Flag(type);
        }
    }

    // Of a card that stands there twice, the troop stays whose place comes first.
    void FixFormation(int type, IEnumerable<(int Row, int Column)> places)
    {
        var formation = Formations[type];
        var met = new HashSet<ulong>();
        var changed = false;
        foreach (var (row, column) in places)
        {
            if (formation.Data[row, column] is not { cells.Count: > 0 } troop) continue;
            if (PlayerProxy.Instance.GetItemCountById(troop.uniqueId) > 0 && met.Add(troop.uniqueId)) continue;
            formation.Data[row, column] = null;
            changed = true;
        }
        var heroes = formation.HeroCellList;
        var tooMany = Math.Max(0, heroes.Count - formation.Kind.HeroMaxCount);
        heroes.RemoveRange(0, tooMany);
        changed |= tooMany > 0 | heroes.RemoveAll(hero =>
            PlayerProxy.Instance.GetItemById(hero.ID) is not { Count: > 0 } item || item.IsInCoolDown()) > 0;
        if (changed) Flag(type);
    }
}
