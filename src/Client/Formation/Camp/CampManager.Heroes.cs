using Logic;

namespace OrvGame;

// Heroes of the formations.
public partial class CampManager
{
    /// <summary>The platform that the player chooses a hero for.</summary>
    public HeroSlot CurSelectedHeroSlot { get; set; } = HeroSlot.Left;

    /// <summary>The cards of the camp lie open. Heroes stand beside the field and would be in the way.</summary>
    public bool IsOpenCampInterface
    {
        get;
        set
        {
            field = value;
            SetHeroFormationCellsVisible(!value);
        }
    }

    /// <summary>Whether platforms stand around the field. Whoever has no heroes doesn't need them.</summary>
    public bool ShowsHeroes => !IsOpenCampInterface && PlayerProxy.Instance.GetHerosCount() > 0;

    /// <summary>The first hero of the formation at hand.</summary>
    public HeroCell? CurHeroCell => CurFormation.CurHero;

    public List<HeroCell> CurHeroCellList => GetHeroList(CurFormationType);
    public List<HeroCell> PveHeroCellList => GetHeroList((int)FormationType.Pve);
    public bool IsCurFormationSupportMuliHeros => CurFormation.Kind.IsSupportMultiHeroes;

    public List<HeroCell> GetHeroList(int formationType) => GetFormation(formationType).HeroCellList;

    public HeroCell? GetHeroCellBySlot(HeroSlot slot) => CurHeroCellList.Find(hero => hero.slot == slot);

    public bool IsHeroInFormation(ulong id) =>
        mStore.Formations.Values.Any(formation => formation.HeroCellList.Exists(hero => hero.ID == id));

    /// <summary>Takes a hero out of every formation.</summary>
    public void DownHero(ulong id)
    {
        foreach (var formation in mStore.Formations.Values)
            if (formation.HeroCellList.RemoveAll(hero => hero.ID == id) > 0) mStore.Flag(formation.Type);
        ShowFormation();
        SaveFormationList();
    }

    /// <summary>Takes the first hero out of one formation.</summary>
    public void DownHero(int formationType)
    {
        if (GetHeroList(formationType) is not [_, ..] heroes) return;
        heroes.RemoveAt(0);
        mStore.Flag(formationType);
        ShowFormation();
        SaveFormationList();
    }

    /// <summary>Puts one hero into the place of the first.</summary>
    public void ChangeHeroById(ulong heroId) =>
        ChangeHeroList(new Dictionary<HeroSlot, ulong> { [CurHeroCell?.slot ?? HeroSlot.Left] = heroId });

    /// <summary>Makes these the heroes of the formation at hand; none at all is fine, too.</summary>
    public void ChangeHeroList(IReadOnlyDictionary<HeroSlot, ulong> heroes)
    {
        var cells = CurHeroCellList;
        cells.RemoveAll(cell => heroes.GetValueOrDefault(cell.slot) != cell.ID);
        foreach (var (slot, id) in heroes)
        {
            // The bag may have lost one since the player saw the list.
            if (cells.Exists(cell => cell.slot == slot) || PlayerProxy.Instance.GetItemById(id) is not { } item) continue;
            cells.Add(new(item.ID, item.TempID, ItemHelper.GetSoilderByTemID(item.TempID), item.Level, slot));
        }
        IncreaseMoveCount();
        Notify(ApplicationFacade.BATTLE_CHANGE_HERO_LIST);
    }

    /// <summary>Sends a hero to another platform; who stands there already takes the one that became free.</summary>
    public void ResetHeroPos(HeroSlot oldSlot, HeroSlot newSlot)
    {
        var (moved, met) = (GetHeroCellBySlot(oldSlot), GetHeroCellBySlot(newSlot));
        if (moved == null) return;
        Guide.End(GuideStep.HeroChangePos);
        Guide.Clear(GuideStep.HeroExchange);
        moved.slot = newSlot;
        if (met != null && met != moved) met.slot = oldSlot;
        IncreaseMoveCount();
    }

    /// <summary>Lets the player choose who stands on the platform that he has touched.</summary>
    public void ChooseHero()
    {
        Notify(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_LOWER);
        if (Battle.Instance.Kind.ChooseHeroes is { } choose) ShowMultiHeroChooseUI(choose);
        else UIManager.Instance.ShowUI<CampHeroListUI>();
        Guide.CheckPoint();
    }

    /// <summary>A hero has risen. The server knows.</summary>
    public void UpdateHeroLevel(ulong id, int level)
    {
        foreach (var hero in mStore.Formations.Values.SelectMany(formation => formation.HeroCellList))
            if (hero.ID == id) hero.level = level;
    }

    protected virtual void SetHeroFormationCellsVisible(bool visible)
    {
        Battle.Instance.ShowBlueHeroes(visible);
        foreach (var enemy in Battle.Instance.RedHeroes) enemy.ShowHpAdjust(visible);
        Battle.Instance.BattleView?.ShowHeroPlatform(ShowsHeroes);
    }

    void ShowMultiHeroChooseUI(Action<Dictionary<HeroSlot, ulong>> choose)
    {
        Battle.Instance.HideAllHeroPlatformTitle();
        choose(CurHeroCellList.ToDictionary(hero => hero.slot, hero => hero.ID));
    }

    bool AddHeroToFormation(CampFormation formation, Item item, int heroId)
    {
        if (formation.HeroCellList.Count >= formation.Kind.HeroMaxCount || item.IsInCoolDown()
            || formation.HeroCellList.Exists(hero => hero.ID == item.ID)) return false;
        var free = Enum.GetValues<HeroSlot>().Except(formation.HeroCellList.Select(hero => hero.slot)).First();
        formation.HeroCellList.Add(new(item.ID, item.TempID, heroId, item.Level, free));
        mStore.Flag(formation.Type);
        return true;
    }
}
