/*
 * Leads through the card pages with bags filled to bring about one state each: a hero owned,
 * missing, ready to be summoned or at the highest level, a soldier, a relic, and the altar.
 * Collect prepares the shared bag for Collection and Species, while the other stops list their own
 * items. Cards are picked by a test on their data and not by position, so the order of the list
 * doesn't matter.
 */
using OrvServer;

namespace OrvTour;

/// <summary>The collection, the details of its cards, and the altar.</summary>
sealed class HeroesTour : Tour
{
    /// <summary>
    /// These are TempIDs, and neighbouring numbers name related items. Ilvane - 1, or 211220100, is
    /// the item whose amount decides whether she can be summoned.
    /// </summary>
    const int Amarelle = 211030101, Mordrec = 211330101, Ilvane = 211220101;
    const int GildedKhargan = 211430101, Woodscout = 111090101;

    public void Collection()
    {
        AtHome(clearedLevels: 40, Collect);
        Press(MainChromeTap.Card);
        See<CardListPage>();
        Press<CardPageItem>(card => card.mData?.TempID == Ysolde);
        See<HeroDetailUI>();
        Press("levelUpBtn");
        See<HeroDetailUI>("Trained", after: .3);
        Press("helpBtn");
        See<HeroDetailUI>("AllLevels");
        Tap(640, 300);
        Press("raceImage");
        See<CommonTips>();
        Tap(640, 300);
        Press("skillBtn");
        See<HeroSkillDetailUI>();
        Press("showMoreBtn");
        See<HeroSkillDetailUI>("SkillLevels");
    }

    public void Species()
    {
        AtHome(clearedLevels: 40, Collect);
        Press(MainChromeTap.Card);
        // Ilvane must stay last. Her page is left open, without a press on the back button,
        // because the source button pressed after the loop is on it.
        foreach (var (hero, name) in new[] { (Grusk, "Orc"), (Mordrec, "Undead"), (Ilvane, "Missing") })
        {
            Press<CardPageItem>(card => card.mData?.TempID == hero);
            See<HeroDetailUI>(name, after: 2);
            if (hero != Ilvane) Press("backBtn");
        }
        Press("sourceBtn");
        See<SourceUI>();
    }

    public void Summon()
    {
        // With 30 of this item, pressing Ilvane's card opens the summoning. Collect gives 24, and
        // there the same press leads to the page of a missing hero.
        AtHome(clearedLevels: 40, (Ilvane - 1, 30));
        Press(MainChromeTap.Card);
        Press<CardPageItem>(card => card.mData?.TempID == Ilvane);
        See<OpenBoxUI>(after: 2);
    }

    public void Soldiers()
    {
        AtHome(clearedLevels: 20, (Militia + 11, 1));
        Press(MainChromeTap.Card);
        Press("soilderBtn");
        See<CardListPage>();
        Press<CardPageItem>();
        See<SoldierDetailUI>();
        Press("rightBtn");
        Press("skillToggle");
        See<SoldierDetailUI>("Skill");
    }

    public void Relics()
    {
        AtHome(clearedLevels: 61, (GildedKhargan, 1), (Oathmarks, 12));
        Press(MainChromeTap.Card);
        See<CardListPage>();
        // The predicate passes over cards whose HeroId is 0, so the press lands on a hero and not
        // on a soldier.
        Press<CardPageItem>(card => card.HeroId != 0);
        See<HeroDetailUI>();
        Press("backBtn");
        Press("nftHeroMergeBtn");
        See<CardNFTHeroMergeTips>();
    }

    public void Altar()
    {
        AtHome(clearedLevels: 30, (Militia, 5), (Slinger + 1, 4), (Woodscout + 3, 3));
        this.OpenBuilding(VenturesBuilding.altar);
        See<SmeltMainUI>();
        Press("leftBtn");
        See<SmeltMainUI>("Locked");
        Press("rightBtn");
        var camp = CampManager.Instance;
        // Chooses three cards: one outside the formation, one that fights in it, and another
        // outside. A chosen card gets its mask, and the test for an inactive mask keeps the third
        // pass from pressing the card of the first again.
        foreach (var fights in new[] { false, true, false })
            Press<SoldierCardUI>(card => !card.smeltMask.Active && camp.IsUniqueIdInFormation(card.ItemData!.ID) == fights);
        See<SmeltMainUI>("Chosen");
        // This choice of cards brings up two questions, first SmeltRareTipUI and then
        // SmelCommonTipUI, so confirm is pressed three times before the fire starts.
        Press("confirmBtn");
        See<SmeltRareTipUI>();
        Press("confirmBtn");
        See<SmelCommonTipUI>();
        Press("confirmBtn");
        See<SmeltMainUI>("Fire", after: .8);
        See<SmeltMainUI>("Forged", after: 2);
    }

    static void Collect(Player player)
    {
        player.Bag.Add([(Amarelle, 1), (Grusk, 1), (Mordrec, 1), (Ilvane - 1, 24), (211210100, 31), (211310100, 5)], 0);
        // Find would return null if Mordrec were not in the bag, so this line has to follow the
        // one that adds him. At the highest level his page differs from those of the other heroes.
        player.Bag.Items.Find(item => item.TempID == Mordrec)!.Level = TableManager.GetConfig().HeroMaxLevel;
    }
}
