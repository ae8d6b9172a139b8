/*
 * Lets the player choose a hero for each of three platforms. OnOpened copies the given heroes into
 * mCached and selects a platform, which draws the platforms and the list of heroes who may stand
 * there. A clicked card arrives as a command and changes mCached alone; ChangeHero publishes the
 * copy if it differs from Data.
 */
using Logic;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Edits a copy of the army's heroes, which reaches the field only when the player confirms it.</summary>
public sealed class ArenaNFTHeroCardUIMediator : UIBaseMediator<ArenaNFTHeroCardUI, Dictionary<HeroSlot, ulong>>
{
    static readonly HeroSlot[] sSlots = [HeroSlot.Left, HeroSlot.Right, HeroSlot.Behind];

    Dictionary<HeroSlot, ulong> mCached = [];
    HeroSlot mCurSelectedSlot;

    static List<Item> Heroes => PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_HERO);

    /// <summary>
    /// Zero when the selected platform is empty.
    /// </summary>
    ulong ChosenHero => mCached.GetValueOrDefault(mCurSelectedSlot);

    public override void OnRegister()
    {
        View.closeImage.OnClickWithSound(View.CloseUI);
        View.confirmBtn.OnClickWithSound(ChangeHero);
        View.nftFirstToggle.Changed.Subscribe(nftFirst =>
        {
            CampHeroListUIMediator.SaveSortStrategy(nftFirst);
            UpdateData();
        }).AddTo(View);
        On<Item>(Commands.UPDATE_HERO_CARD_SELECT_STATE, UpdateCardSelectedState);
        foreach (var (item, slot) in View.heroChooseItemList.Zip(sSlots))
            item.heroChooseBtn.OnClickWithSound(() =>
            {
                if (slot != mCurSelectedSlot) ChangeSelectBattleItem(slot);
            });
    }

    protected override void OnOpened()
    {
        // Set without notice, because the Changed handler would save the order again and fill the
        // list before mCached has been copied.
        View.nftFirstToggle.SetWithoutNotice(CampHeroListUIMediator.IsNftFirst);
        View.MakeRoom(Heroes.Count);
        mCached = new(Data);
        ChangeSelectBattleItem(CampManager.Instance.CurSelectedHeroSlot);
    }

    public override void OnClose() => EventManager.Publish(new GameEvents.FreshHeroPlatformTitle());

    // A hero who has left the bag leaves an empty platform.
    Item? HeroOn(HeroSlot slot) => mCached.TryGetValue(slot, out var id) ? PlayerProxy.Instance.GetItemById(id) : null;

    void ChangeSelectBattleItem(HeroSlot slot)
    {
        mCurSelectedSlot = slot;
        UpdateBattleHeroChoose();
        UpdateData();
    }

    void UpdateBattleHeroChoose()
    {
        foreach (var (item, slot) in View.heroChooseItemList.Zip(sSlots))
        {
            item.heroItem.Init(HeroOn(slot));
            item.UpdateSelected(slot == mCurSelectedSlot);
        }
    }

    // No hero stands on two platforms, not even by two cards.
    void UpdateData()
    {
        // The selected platform is left out, so its own hero stays listed and can be taken off.
        // With A on the left, B on the right and the left selected, every card of B is hidden
        // while A remains.
        var taken = sSlots.Where(slot => slot != mCurSelectedSlot).Select(slot => HeroOn(slot)?.SoldierId()).ToList();
        var free = Heroes.Where(hero => !taken.Contains(hero.SoldierId()));
        var heroes = CampHeroListUIMediator.Sort(free, CampManager.Instance.CurFormation, View.nftFirstToggle.IsOn, ChosenHero);
        View.noHeroObj.Active = heroes.Count == 0;
        View.loopGridView.Fill(heroes, (BoxCardItem card, Item hero) => card.UpdateForHeroList(hero, ChosenHero));
    }

    void UpdateCardSelectedState(Item hero)
    {
        if (!CampHeroListUIMediator.CheckMayFight(hero)) return;
        PointerEvents.ForgetClicked(); // who clicks twice wants him
        // Clicking the chosen hero again empties the platform.
        if (ChosenHero == hero.ID) mCached.Remove(mCurSelectedSlot);
        else mCached[mCurSelectedSlot] = hero.ID;
        // Refreshing is enough: the list depends on the other platforms' heroes, which this click
        // leaves alone.
        View.loopGridView.RefreshShown();
        UpdateBattleHeroChoose();
    }

    void ChangeHero()
    {
        View.CloseUI();
        // The counts reveal a removal, which Except misses. If Data holds left 5 and right 7 and
        // the copy only left 5, Except finds nothing, but 1 differs from 2.
        if (mCached.Count != Data.Count || mCached.Except(Data).Any())
            EventManager.Publish(new GameEvents.ChangeHeroList(mCached));
    }
}
