using Logic;
using OrvSDK;

namespace OrvGame;

/// <summary>The way to everything about the player's formations and the cards that wait beside them.</summary>
[RegisteredProxy(15)]
public sealed class CampManager() : Proxy(NAME)
{
    public const string NAME = "CampManager";

    /// <summary>Cards from this id on were made here; the server doesn't know them yet.</summary>
    public const ulong NEWITEMIDSTART = 999999999999;

    readonly FormationStore mStore = new();
    readonly CardLibrary mLibrary = new();
    readonly Dictionary<int, int> mRankIdItemIdAdp = [];
    FormationSync mSync = null!;
    IEnumerable<KeyValuePair<int, Formation>> mServerFormations = [];

    public static CampManager Instance => ApplicationFacade.Proxy<CampManager>(NAME);

    /// <summary>The formation that fights, or is being arranged.</summary>
    public int CurFormationType { get; set; }

    public BattleType CurBattleType { get; set; }

    /// <summary>Cards that stand in no cell of the formation at hand.</summary>
    public IReadOnlyDictionary<int, List<Item>> NewSoldierCardLibrary => mLibrary.Cards;

    public override void OnRegister()
    {
        mSync = new(mStore, GetItemIdByRankId);
        PlayerProxy.Instance.ReadLogin(login => mServerFormations = login.Formations);
    }

    /// <summary>Once the tables are there: learns which card is which rank.</summary>
    public void Init()
    {
        mRankIdItemIdAdp.Clear();
        foreach (var (id, item) in TableManager.GetItem())
            if (item.ItemType is ItemHelper.ITEM_TYPE_SOLDIER or ItemHelper.ITEM_TYPE_HERO)
                mRankIdItemIdAdp.Add(item.MappingId, id);
    }

    /// <summary>The bag is filled: formations follow, unless the player arranges one or the server lacks changes.</summary>
    public void HandleLogin()
    {
        var state = ApplicationFacade.Instance.State;
        if (state == GlobalState.LineUp || state != GlobalState.Loading && SaveFormationList()) return;
        LoadFormationData();
        ReloadCardLibrary();
    }

    public void LoadFormationData()
    {
        mStore.Load(mServerFormations);
        SaveFormationList();
    }

    public CampFormation GetFormation(int formationType) => mStore.Formations[formationType];

    public int GetItemIdByRankId(int rankDataId) => mRankIdItemIdAdp.GetValueOrDefault(rankDataId);

    public int GetFormationShowingPower(int formationType) =>
        FormationPower.GetFormationShowingPower(GetFormation(formationType), CurBattleType);

    public long GetCurFormationShowingPower() => GetFormationShowingPower(CurFormationType);

    public void ReloadCardLibrary() =>
        mLibrary.Reload(PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_SOLDIER), GetFormation(CurFormationType));

    public bool SaveFormationList(bool showLoading = false) => mSync.SaveFormationList(showLoading);

    /// <summary>Brings the server up to date, then goes on: at once when it knows everything already.</summary>
    public void SendCombineRequest(Action? callback = null, Action? failCallback = null, bool showLoading = false)
    {
        if (!mSync.SaveFormationList(showLoading, callback, failCallback)) callback?.Invoke();
    }

    /// <summary>The player's stage has risen: cells may have opened.</summary>
    public void InitUnlockStep() => mStore.InitUnlockStep();

    /// <summary>New cards find their place in every formation that takes them; others wait in the library.</summary>
    public void AddSoldierToAllFormationByItems(IEnumerable<Item> items)
    {
        foreach (var item in items)
        {
            if (TableManager.GetItemByID(item.TempID) is not { } card) continue;
            foreach (var formation in mStore.Formations.Values)
            {
                if (!formation.Kind.IsSupportAutoAddNewSoldier || !formation.IsUnLocked
                    || !formation.IsCompatible(card.MappingId / 100)) continue;
                if (card.ItemType == ItemHelper.ITEM_TYPE_HERO) AddHeroToFormation(formation, item, card.MappingId / 100);
                else if (card.ItemType == ItemHelper.ITEM_TYPE_SOLDIER) AddSoldierToFormation(formation, item, card.MappingId);
            }
        }
        ReloadCardLibrary();
        SaveFormationList();
    }

    void AddSoldierToFormation(CampFormation formation, Item item, int rankDataId)
    {
        if (formation.Contains(item.ID) || formation.FindFreePlace() is not var (row, column)) return;
        formation.Data[row, column] = BattleHelper.CreateFormationBigCell(rankDataId);
        formation.Data[row, column]!.uniqueId = item.ID;
        mStore.Flag(formation.Type);
    }

    void AddHeroToFormation(CampFormation formation, Item item, int heroId)
    {
        if (formation.HeroCellList.Count >= formation.Kind.HeroMaxCount) return;
        formation.HeroCellList.Add(new(item.ID, item.TempID, heroId, item.Level, HeroSlot.Left));
        mStore.Flag(formation.Type);
    }
}
