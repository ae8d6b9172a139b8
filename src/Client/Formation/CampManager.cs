using Logic;
using R3;

namespace OrvGame;

/// <summary>The way to everything about the player's formations and the cards that wait beside them.</summary>
[RegisteredProxy(15)]
public partial class CampManager : Proxy<CampManager>
{
    /// <summary>Cards from this id on were made here; the server doesn't know them yet.</summary>
    public const ulong NEWITEMIDSTART = 999999999999;

    readonly Dictionary<int, int> mRankIdItemIdAdp = [];
    FormationStore mStore = null!;
    FormationSync mSync = null!;
    DisposableBag mListeners;
    IEnumerable<KeyValuePair<int, Formation>> mServerFormations = [];

    /// <summary>The formation that fights, or is being arranged.</summary>
    public int CurFormationType { get; set; }

    public BattleType CurBattleType { get; set; }

    /// <summary>Soldiers who have joined a formation by themselves, until they are first seen there.</summary>
    public Newcomers AutoAddBattleFormationSoldierIDDic { get; } = new();

    /// <summary>False for a camp that tells neither the server nor the save file of what is done in it.</summary>
    protected virtual bool IsSaved => true;

    public override void OnRegister()
    {
        mStore = InitFormationListBaseData();
        mSync = new(mStore, GetItemIdByRankId);
        PlayerProxy.Instance.ReadLogin(login => mServerFormations = login.Formations);
        WhileOpen<GameEvents.FormationLineUpViewFadeInCompleted>(() => Notify(ApplicationFacade.CAMP_SHOW_ALL_SOLDIER_TITLE));
        WhileOpen<GameEvents.CallbackAllSoldiers>(AskToRecall);
        WhileOpen<GameEvents.AutoMergeSoldiers>(AskToMergeAll);
        // The field shows the player's own camp, and no other.
        if (!IsSaved) return;
        Hear<GameEvents.FormationPosChange>(move => UpdateFormationData(move.fc1, move.fc2));
        Hear<GameEvents.FormationFill>(fill => FillFormationData(fill.enteredFormationCell, fill.formationBigCell));
        Hear<GameEvents.ChangeHero>(change => ChangeHeroById(change.heroId));
        Hear<GameEvents.ChangeHeroList>(change => ChangeHeroList(change.Heros));
        Hear<GameEvents.ChangeCampFormation>(change => Change2CustomFormationType((int)change.targetFormationType));
        Hear<GameEvents.FreshHeroPlatformTitle>(_ => Battle.Instance.RefreshHeroPlatformTitle());
        Hear<GameEvents.ClearCampUI>(_ => SetSoldierTitleVisible(false));
    }

    public override void OnRemove() => mListeners.Dispose();

    /// <summary>Once the tables are there: learns which card is which rank.</summary>
    public void Init()
    {
        mRankIdItemIdAdp.Clear();
        foreach (var (id, item) in TableManager.GetItem())
            if (item.ItemType is ItemHelper.ITEM_TYPE_SOLDIER or ItemHelper.ITEM_TYPE_HERO)
                mRankIdItemIdAdp.Add(item.MappingId, id);
        AutoAddBattleFormationSoldierIDDic.LoadAutoSoldierKey();
    }

    /// <summary>The bag is filled: formations follow, unless the player arranges one or the server lacks changes.</summary>
    public void HandleLogin()
    {
        var state = Facade.State;
        if (state != GlobalState.Loading)
        {
            HandleReloginInCamping();
            if (state == GlobalState.LineUp || CheckSaveFormation()) return;
        }
        LoadFormationData();
        ReloadCardLibrary();
    }

    /// <summary>Sends merges and formations that the server lacks; false when it knows everything.</summary>
    public bool CheckSaveFormation()
    {
        if (Merges.Steps.Count == 0) return SaveFormationList();
        SendCombineRequest();
        return true;
    }

    public void LoadFormationData()
    {
        mStore.Load(mServerFormations);
        CheckAndRefreshNftDefenseFormation();
        SaveFormationList();
    }

    public CampFormation GetFormation(int formationType) => mStore.Formations[formationType];

    /// <summary>The formation for a battle. One that has opened since the login starts as a copy of the road's.</summary>
    public CampFormation TakeFormation(FormationType type)
    {
        var formation = GetFormation((int)type);
        mStore.CopyRoadIfEmpty(formation);
        return formation;
    }

    public Formation BuildEmptyFormation(int type) => ServerFormations.BuildEmptyFormation(GetFormation(type));

    public virtual int GetItemIdByRankId(int rankDataId) => mRankIdItemIdAdp.GetValueOrDefault(rankDataId);

    /// <summary>The cards that this camp works with. This and the next three are its way to the bag.</summary>
    public virtual List<Item> GetSoldierList() => PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_SOLDIER);

    public virtual long GetItemCountByTemplateId(int templateId) => PlayerProxy.Instance.GetItemCountByTemplateId(templateId);

    public virtual void ConsumeBags(IList<Item> items) => PlayerProxy.Instance.ConsumeBags(items);

    public virtual void MergeBags(IList<Item> items, bool setCurrencyAnimationData, bool tryAddSoldiersToFormation) =>
        PlayerProxy.Instance.MergeBags(items, setCurrencyAnimationData, tryAddSoldiersToFormation);

    public int GetFormationShowingPower(int formationType) =>
        FormationPower.GetFormationShowingPower(GetFormation(formationType), BattleTypeOf(formationType));

    /// <summary>By which shares hit points, attack and defence of a formation's units grow.</summary>
    public (float Hp, float Attack, float Defence) GetPowerRateAdd(int formationType, AttributeBuffsDataProxy.Target target) =>
        FormationPower.GetPowerRateAdd(GetFormation(formationType), BattleTypeOf(formationType), target);

    public long GetCurFormationShowingPower() => GetFormationShowingPower(CurFormationType);

    /// <summary>False when the server knows everything.</summary>
    public bool SaveFormationList()
    {
        if (!IsSaved) return false;
        UseForBattle();
        return mSync.SaveFormationList(saved: CheckInitNtfDefenseWhenSaveNtfAttack);
    }

    /// <summary>The player's stage has risen: cells may have opened.</summary>
    public void InitUnlockStep() => mStore.InitUnlockStep();

    /// <summary>The formations that this camp has, all empty.</summary>
    protected virtual FormationStore InitFormationListBaseData() => new(FormationKind.All);

    void Hear<T>(Action<T> act) => EventManager.GetEvent<T>().Subscribe(act).AddTo(ref mListeners);

    // The buttons of the camp screen mean the camp whose cards lie open.
    void WhileOpen<T>(Action act) => Hear<T>(_ =>
    {
        if (IsOpenCampInterface) act();
    });

    // Presets fight wherever the battle at hand takes place.
    BattleType BattleTypeOf(int formationType) => LoadBattleSceneCommand.ParseFormationType2BattleType(
        GetFormation(formationType).Kind.Preset ? CurDefaultFormationType : formationType);

    static ApplicationFacade Facade => ApplicationFacade.Instance;
}
