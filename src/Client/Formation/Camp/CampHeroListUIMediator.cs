/*
 * Lets the player mark one hero, or none, and publishes the choice when the window closes.
 * OnOpened reads the leader into both the original and the current id; taps change only the
 * current one, and Confirm compares the two. The list is sorted by the original id, so cards keep
 * their places while marks move.
 */
using Logic;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Lets the player choose the hero of the formation, or none.</summary>
public sealed class CampHeroListUIMediator : UIBaseMediator<CampHeroListUI>
{
    const string SORT_KEY = "hero_level_sort_key";

    enum SortHeroListStrategy { None, LevelFirst, NFTFirst }

    /// <summary>
    /// Zero means no hero. The original id stays fixed while the window is open, as both the sort
    /// and Confirm rely on it.
    /// </summary>
    ulong mCurSelectedHeroId, mOriginSelectedHeroId;
    List<Item> mHeroList = [];

    /// <summary>Heroes from the wallet head every list of heroes to choose from.</summary>
    public static bool IsNftFirst =>
        GameHost.Current.Save.Get(SORT_KEY, SortHeroListStrategy.LevelFirst) == SortHeroListStrategy.NFTFirst;

    public static void SaveSortStrategy(bool nftFirst) =>
        GameHost.Current.Save.Set(SORT_KEY, nftFirst ? SortHeroListStrategy.NFTFirst : SortHeroListStrategy.LevelFirst);

    public override void OnRegister()
    {
        // Closing by the image confirms as well, so a changed mark is applied either way.
        View.closeImage.OnClickWithSound(Confirm);
        View.confirmBtn.OnClickWithSound(Confirm);
        View.nftFirstToggle.Changed.Subscribe(nftFirst =>
        {
            SaveSortStrategy(nftFirst);
            ShowHeroes(reset: true);
        }).AddTo(View);
        On<Item>(Commands.UPDATE_HERO_CARD_SELECT_STATE, UpdateCardSelectedState);
    }

    protected override void OnOpened()
    {
        mCurSelectedHeroId = mOriginSelectedHeroId = CampManager.Instance.CurHeroCell?.ID ?? 0;
        // Set silently, or the subscription above would save the order again and build the list an
        // extra time.
        View.nftFirstToggle.SetWithoutNotice(IsNftFirst);
    }

    protected override void Refresh() => ShowHeroes(reset: IsOpening);

    /// <summary>Those who may fight come first, then the strongest; who leads already stands at the head.</summary>
    public static List<Item> Sort(IEnumerable<Item> heroes, CampFormation formation, bool nftFirst, ulong leader) =>
    [
        .. from hero in heroes
           let soldier = TableManager.GetSoldiersByID(ItemHelper.GetSoilderByTemID(hero.TempID))
           let isNft = soldier?.NftType ?? 0
           orderby hero.ID == leader descending, formation.IsCompatible(soldier?.Id ?? 0) descending, hero.IsInCoolDown(),
               (nftFirst ? (isNft, hero.Level) : (hero.Level, isNft)) descending, soldier?.Color descending,
               soldier?.Id descending, hero.ID descending
           select hero
    ];

    /// <summary>Tells the player why a hero cannot join the formation at hand.</summary>
    public static bool CheckMayFight(Item hero)
    {
        // Compatibility decides the message: a hero who is both incompatible and cooling down gets
        // the species tip.
        if (IsCompatible(hero) && !CampManager.IsInCoolDownInCurrentFormation(hero)) return true;
        Toast(IsCompatible(hero) ? "nft_hero_frozen_tip01" : "ui_species_dungeon_tips_21");
        return false;
    }

    void ShowHeroes(bool reset)
    {
        // Among heroes equal in the earlier criteria, a level 3 NFT hero precedes a level 9 one
        // without NFT while the toggle is on, and follows him while it is off.
        mHeroList = Sort(PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_HERO), CampManager.Instance.CurFormation,
            View.nftFirstToggle.IsOn, mOriginSelectedHeroId);
        View.MakeRoom(mHeroList.Count, withToggle: mHeroList.Exists(ClassFunExtension.IsNFTHero));
        View.loopGridView.Init(mHeroList.Count, OnGetItemByRowColumn, reset);
    }

    SceneObject? OnGetItemByRowColumn(LoopList list, int index)
    {
        var row = list.NewRow(Res.PREFAB_CARD);
        row.GetComponent<BoxCardItem>()!.UpdateForHeroList(mHeroList[index], mCurSelectedHeroId);
        return row;
    }

    void UpdateCardSelectedState(Item hero)
    {
        if (!CheckMayFight(hero)) return;
        PointerEvents.ForgetClicked(); // who clicks twice wants him
        // A second tap clears the mark: with 7 marked, tapping 7 gives 0, while tapping 9 gives 9.
        mCurSelectedHeroId = mCurSelectedHeroId == hero.ID ? 0 : hero.ID;
        View.loopGridView.RefreshShown();
    }

    void Confirm()
    {
        View.CloseUI();
        // Marking another hero and then the first again publishes nothing.
        if (mCurSelectedHeroId == mOriginSelectedHeroId) return;
        var heroes = new Dictionary<HeroSlot, ulong>();
        // For no hero the dictionary stays empty; a zero id is never put into it.
        if (mCurSelectedHeroId != 0) heroes[CampManager.Instance.CurSelectedHeroSlot] = mCurSelectedHeroId;
        EventManager.Publish(new GameEvents.ChangeHeroList(heroes));
    }

    static bool IsCompatible(Item hero) =>
        CampManager.Instance.IsCompatibleInCurrentFormation(ItemHelper.GetSoilderByTemID(hero.TempID));
}
