using System.Numerics;

namespace OrvGame;

// The player's side, as long as he arranges it: the field shows what his formation says.
public sealed partial class Battle
{
    /// <summary>Everybody is there and nobody fights: troops may be moved.</summary>
    public bool CanLineUp => LoadCompleted && !Running;

    /// <summary>Free platforms ask for a hero, unless the player is choosing them all at once.</summary>
    public bool ShowsHeroPlatformTitles { get; private set; } = true;

    /// <summary>The open cell at a place of the field.</summary>
    public FormationCell? PosInWhichSoldierFormationCell(Vector3 position)
    {
        foreach (var (row, column) in CampFormation.Places())
            if (FormationCellUnlock.Contains(row, column) && new FormationCell(row, column) is var cell && cell.Holds(position))
                return cell;
        return null;
    }

    public static FormationCell? PosInWhichHeroFormationCell(Vector3 position)
    {
        foreach (var platform in FormationCell.Platforms)
            if (platform.Holds(position)) return platform;
        return null;
    }

    public static FormationCell GetHeroFormationCell(HeroSlot slot) => new((int)slot, (int)slot);

    public void HideAllHeroPlatformTitle() => ShowsHeroPlatformTitles = false;

    public void RefreshHeroPlatformTitle() => ShowsHeroPlatformTitles = true;

    /// <summary>Shows another formation, or the same one after a change: some leave, some come, others move.</summary>
    /// <returns>False while somebody is still on the way to the field.</returns>
    public bool RefreshBlueFormation(CampFormation formation)
    {
        if (!CanLineUp) return false;
        mBlueFormation.formation = formation.Data;
        mBlueFormation.SetHeroList(formation.HeroCellList);
        ShowTroops(formation.Data);
        RefreshBlueFormationHeroes();
        FreshAllBluesBuff();
        Notify(Commands.UPDATE_PLAYER_NUM);
        return true;
    }

    /// <summary>Brings the soldiers of one card onto the field. They stay when the formation takes up their troop.</summary>
    public MemberMoveNode CreateMemberMoveNodeWithBlueSide(FormationBigCell troop, Vector3 middle)
    {
        var members = new List<Member>();
        foreach (var soldier in troop.cells)
        {
            if (soldier.soldierId <= 0) continue;
            var member = Make(EntityType.Blue, soldier.soldierId, soldier.level, MemberUnitType.Soldier);
            Strengthen(member, mBlueFormation, AttributeBuffsDataProxy.Target.Soldier);
            (member.Troop, member.cellStyle, member.cellIndex) = (troop, troop.style, soldier.index);
            member.Body.Position = middle + FormationCell.PlaceInCell(troop.style, soldier.index);
            InitSoldierObj(member, BattleView?.GenerateBlueSide(member.SoldierType, member.PrefabId, PoolSizeOf(member)));
            members.Add(member);
        }
        return new(members, middle);
    }

    /// <summary>Takes hold of whoever stands on a cell or a platform.</summary>
    public MemberMoveNode GenerateMemberMoveNode(FormationCell cell) => new(cell.IsHero
        ? BlueHeroes.Where(hero => hero.Slot == cell.Slot)
        : World.BlueSides.Where(member => member.Troop == mBlueFormation.formation![cell.row, cell.column]), cell.Position);

    public void ShowBlueHeroesTitleTxt(bool visible)
    {
        foreach (var hero in BlueHeroes) hero.ShowTitleText(visible);
    }

    /// <summary>Seen or not, the heroes belong to the army.</summary>
    public void ShowBlueHeroes(bool visible)
    {
        foreach (var hero in BlueHeroes)
            if (hero.View != null) hero.View.Object.Active = visible;
    }

    void ShowTroops(FormationBigCell?[,] grid)
    {
        var standing = World.BlueSides.Where(member => member.Troop != null).ToLookup(member => member.Troop!);
        var wanted = new HashSet<FormationBigCell>();
        foreach (var (row, column) in CampFormation.Places())
        {
            if (grid[row, column] is not { cells.Count: > 0 } troop) continue;
            wanted.Add(troop);
            var cell = new FormationCell(row, column);
            if (!standing.Contains(troop)) CreateMemberMoveNodeWithBlueSide(troop, cell.Position);
            else
                foreach (var (member, soldier) in standing[troop].Zip(troop.cells.Where(soldier => soldier.soldierId > 0)))
                    member.Position = cell.Position + FormationCell.PlaceInCell(troop.style, soldier.index);
        }
        foreach (var gone in standing.Where(troop => !wanted.Contains(troop.Key)).SelectMany(troop => troop).ToArray())
            World.RemoveMember(gone.Id, destroy: true);
    }

    // A hero who only changes his platform is the same hero.
    void RefreshBlueFormationHeroes()
    {
        var coming = new List<HeroCell>(mBlueFormation.heroCells);
        foreach (var hero in BlueHeroes.ToArray())
        {
            var cell = coming.Find(cell => cell.heroId == hero.TemplateId && cell.level == hero.Level);
            if (cell == null) RemoveBlueHeroes(hero);
            else
            {
                coming.Remove(cell);
                UpdateHeroSlot(hero, cell.slot);
            }
        }
        AddBlueHeroes(coming);
    }

    void AddBlueHeroes(List<HeroCell> cells)
    {
        foreach (var cell in cells)
        {
            var hero = Make(EntityType.Blue, cell.heroId, cell.level, MemberUnitType.Hero);
            UpdateHeroSlot(hero, cell.slot);
            InitSoldierObj(hero, BattleView?.GenerateBlueSide(hero.SoldierType, hero.PrefabId, 1));
            hero.ShowHpAdjust(false);
            BlueHeroes.Add(hero);
        }
    }

    void RemoveBlueHeroes(Member hero)
    {
        BlueHeroes.Remove(hero);
        World.RemoveMember(hero.Id, destroy: true);
    }

    static void UpdateHeroSlot(Member hero, HeroSlot slot) =>
        (hero.Slot, hero.Position) = (slot, GetHeroFormationCell(slot).Position);

    // Heroes may strengthen the whole army.
    void FreshAllBluesBuff()
    {
        foreach (var member in World.BlueSides)
            Strengthen(member, mBlueFormation, member.unitType == MemberUnitType.Hero
                ? AttributeBuffsDataProxy.Target.Hero
                : AttributeBuffsDataProxy.Target.Soldier);
    }
}
