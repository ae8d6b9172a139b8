/*
 * Plays the making and training of heroes, the forging of soldiers and the pages that show them,
 * on a client started by TestGame.AtHome with a bag chosen for each test. Most steps go through
 * the buttons; some open a page or call a proxy directly where the way there is not the point.
 * Results are read from the open page, from the client's managers and, where a card goes to war,
 * from Battle.Instance.World. Several tests depend on how ids are built: a hero's fragments have
 * the id just below his own, and the last two digits of a soldier's id are his level.
 */
using Logic;
using OrvEngine;
using R3;

namespace OrvTests;

/// <summary>Heroes are made and trained, and soldiers forged.</summary>
[Collection("host")]
public class HeroTests
{
    const int Amarelle = 211030101, Ozra = 211120101, Faelin = 211210101, Hesk = 211310101;
    const int GildedFaelin = 211410101, GildedKhargan = 211430101;

    static PlayerProxy Player => PlayerProxy.Instance;

    static CampManager Camp => CampManager.Instance;

    [Fact]
    public void A_hero_is_made_from_fragments_trained_and_stronger_in_the_next_fight()
    {
        // The 38 fragments pay for the hero and his first two levels exactly, which is why none is
        // left below.
        using var game =
            TestGame.AtHome(clearedLevels: 5, player => player.Bag.Add([(Faelin - 1, 38), (Coins, 500)], 0), army: true);
        game.Press(MainChromeTap.Card);
        game.Press<CardPageItem>(card => card.mData!.TempID == Ysolde);
        game.Press("helpBtn");
        game.Key("Escape");
        // Escape may close only the panel opened by the help button; the hero's page must still be
        // there to be read.
        Assert.False(game.Until<HeroDetailUI>().attributesPanel.Active);
        game.Press("downPlatform");
        Assert.True(IsWritten("ui_hero_recalled_last"));
        game.Press("backBtn");
        game.Press<CardPageItem>(card => card.mData!.TempID == Faelin);
        game.Press("confirmBtnImage");
        // The same card is pressed again, but the pattern waits for level 1, when the hero has
        // been made and is no longer just a heap of fragments.
        game.Press<CardPageItem>(card => card.mData is { TempID: Faelin, Level: 1 });
        var coins = Player.CoinCount;
        game.Press("levelUpBtn");
        game.Until(() => game.Until<HeroDetailUI>().levelText.Value == "Lv.2");
        Hands.TapPixel(Input.MousePosition); // each click trains him
        game.Until(() => game.Until<HeroDetailUI>().levelText.Value == "Lv.3");
        Hands.TapPixel(Input.MousePosition); // but none asks for fragments by mistake
        game.Play(.5);
        Assert.False(game.Shows<SourceUI>());
        // The two levels cost 120 and 144 coins, 264 together. A third click has been made by now,
        // and it must have cost nothing.
        Assert.Equal((coins - 120 - 144, 0), (Player.CoinCount, Owned(Faelin - 1)));
        Assert.Equal("173", game.Until<HeroDetailUI>().attText.Value);

        // A press that follows after a pause is meant, so now the page does say where fragments
        // come from.
        game.PressWords("Level up");
        game.Until<SourceUI>();
        game.Press("closeImage");
        game.Press("backBtn");
        game.Press(MainChromeTap.Home);
        game.EnterBattle();
        // Only one hero stands on the player's side, and it must be the new one with the attack
        // his page showed. The battle knows him without the last two digits: 211210101 / 100 =
        // 2112101.
        var hero = Assert.Single(Battle.Instance.World.BlueSides, member => member.unitType == MemberUnitType.Hero);
        Assert.Equal((Faelin / 100, 173), (hero.TemplateId, hero.BaseAtk));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hero_parades_once_when_asked_and_a_battle_behind_his_page_keeps_its_abilities(bool inBattle)
    {
        using var game = TestGame.AtHome(clearedLevels: 5, army: true);
        if (inBattle) game.EnterBattle();
        // Kept from before the page opens, to be compared afterwards. Without a battle there is
        // nobody on the field and the list is empty.
        var attacks = Battle.Instance.World.BlueSides.ConvertAll(member => member.AbilityManager.GetNormalAttack()!);
        var casts = 0;
        // Counts finished casts from here on, wherever they happen, and stops when the test ends.
        using var counting = EventManager.GetEvent<AbilityEvents.OnSpellFinish>().Subscribe(_ => casts++);
        UIManager.Instance.ShowUI<HeroDetailUI>(new HeroDetailShowParam(Player.GetItemListByTemplateId(Ysolde)[0]));
        var page = game.Until<HeroDetailUI>();

        game.Until(() => page.stage.Hero?.Animation.IsPlaying("ui_show") == true);
        // Long enough for a second parade to begin if one were to follow; there must be one cast
        // and the hero must be idle again.
        game.Play(3);
        Assert.Equal((1, true), (casts, page.stage.Hero!.Animation.IsPlaying("ui_idle")));
        page.CelebrateLevel();
        game.Play(3);
        Assert.Equal(2, casts);

        game.Press("backBtn");
        Assert.Null(page.stage.Hero);
        // Makes sure that the check below has something to look at during a battle, since
        // Assert.All passes on an empty list.
        Assert.Equal(inBattle, attacks.Count > 0);
        // The hero on the page has abilities of his own. When he goes, each fighter's attack must
        // still be the very object registered under its id.
        Assert.All(attacks, attack => Assert.Same(attack, AbilityEventManager.Instance.CheckGetAbilityImp(attack.Id)));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Three_cards_are_smelted_in_the_camp_and_one_of_them_leaves_the_field_for_good()
    {
        using var game =
            TestGame.AtHome(clearedLevels: 30, player => player.Bag.Add([(Militia + 5, 2), (Coins, 20_000)], 0), army: true);
        game.EnterBattle();
        game.Press("campBtn");
        game.Play(.5);
        game.PressWords("Forge");
        var altar = game.Until<SmeltMainUI>();
        // The altar covers the battle, whose camera is off meanwhile and has to be back once the
        // camp is shown again.
        Assert.Null(Camera.Main);
        var given = SmeltDataManager.GetMergeSoilders(0).FindAll(card => card.TempID == Militia + 5);
        // The third card is one that serves in the formation, so forging also has to take a
        // soldier off the field. It stays at index 2, where the check after the battle looks for
        // it.
        given.Add(SmeltDataManager.GetMergeSoilders(0).First(card => Camp.IsUniqueIdInFormation(card.ID)));
        foreach (var card in given)
        {
            game.Press<SoldierCardUI>(cell => cell.ItemData!.ID == card.ID);
            Hands.TapPixel(Input.MousePosition); // who clicks twice wants it there
            game.Play(.1);
        }
        // A fourth card is tapped although the altar has three places; the choice and its order
        // must stay as they were.
        game.Press<SoldierCardUI>(cell => !cell.smeltMask.Active);
        Assert.Equal(given.Select(card => card.ID), altar.mergeCards.Select(slot => slot.mData!.ID));

        game.PressWords("Forge");
        // A first question comes before the usual one, and each must be answered before the
        // forging starts.
        game.Until<SmeltRareTipUI>();
        game.Press("confirmBtn");
        game.Until<SmelCommonTipUI>();
        game.PressWords("Forge");
        game.Until(() => altar.aniObj.Active);
        // Escape cuts the animation short, but the new card must be there all the same.
        game.Key("Escape");
        Assert.False(altar.aniObj.Active);
        var made = altar.NewCardSript.mData!;
        // The three given were of the first colour, so the new one is of the second. Militia + 5
        // is a soldier of level 6, and the result may lie at that level or one above.
        Assert.Equal(2, UnitRules.ColourOf(made.TempID));
        Assert.InRange(made.SoldierLevel(), 6, 7);
        game.MeetAll();
        Assert.False(UserDataManager.Instance.SoldierNotGot(made.SoldierId()));
        game.Press("backBtn");
        game.Until<CampUI>();
        Assert.NotNull(Camera.Main);
        Assert.DoesNotContain(Battle.Instance.World.BlueSides, member => member.Troop?.uniqueId == given[2].ID);

        game.StartAgain();
        game.UntilHome();
        // After a new start the client has only what the server tells it, so this shows that the
        // cards are gone there too.
        Assert.DoesNotContain(given, card => Player.IsHaveItem(card.ID) || Camp.IsUniqueIdInFormation(card.ID));
        Assert.True(Player.IsHaveItem(made.ID));
    }

    [Fact]
    public void The_altar_turns_by_a_finger_and_forgets_the_choice_for_another_colour()
    {
        using var game = TestGame.AtHome(clearedLevels: 30, army: true);
        Shorthand.Notify(Commands.JUMP_PAGE_COMMAND, new JumpPageVo("SmeltUI"));
        var altar = game.Until<SmeltMainUI>();
        game.Press<SoldierCardUI>();
        // A pull of 100 is too short to turn the altar and keeps the choice. Each pull of 250 goes
        // one colour on, and from the third back to the first, where the earlier choice must not
        // return.
        foreach (var (pull, colour, keeps) in new[] { (-100, 1, true), (-250, 2, false), (-250, 3, false), (-250, 1, false) })
        {
            game.Drag("scrollView", pull, 0);
            game.Play(.3);
            Assert.Equal(keeps, altar.mergeCards[0].Object.Active);
            Assert.All(Scenes.FindAll<SoldierCardUI>(), cell => Assert.Equal(colour, UnitRules.ColourOf(cell.ItemData!.TempID)));
        }
        game.Press("backBtn");
        game.Press(MainChromeTap.Home);
        game.UntilHome();
    }

    [Fact]
    public void The_console_gives_only_whole_threes_of_low_soldiers_to_the_altar()
    {
        using var game = TestGame.AtHome(clearedLevels: 30, player =>
        {
            // The soldiers of the start are taken out, so that the bag holds exactly four of level
            // 1 and three of level 3.
            player.Bag.Items.RemoveAll(item => ItemHelper.GetItemType(item.TempID) == ItemHelper.ITEM_TYPE_SOLDIER);
            player.Bag.Add([(Militia, 4), (Militia + 2, 3), (Coins, 20_000)], 0);
        });
        SmeltDataProxy.SmeltLowSoldiers();
        game.Until(() => SmeltDataManager.GetMergeSoilders(1).Count == 1);
        // Time in which a further forging would show, since the wait above ends with the first.
        game.Play(2);
        // Three of the four at level 1 were used and the odd one stays. Those of level 3 are a
        // whole three as well, but they are not low enough to be taken.
        Assert.Equal([1, 3, 3, 3], SmeltDataManager.GetMergeSoilders(0).Select(card => card.SoldierLevel()));
    }

    [Fact]
    public void A_hero_who_comes_a_second_time_is_shown_as_broken_up()
    {
        // Grusk is in the bag beforehand, so the one who comes out of the box is the second.
        using var game = TestGame.AtHome(clearedLevels: 10, player => player.Bag.Add([(Grusk, 1)], 0));
        game.Press("heroButton");
        var reveal = game.Until<OpenBoxUI>();
        game.Until(() => reveal.btnObject.Active);
        Assert.Equal((true, "X1", "30/4"),
            (reveal.heroHasToFragementText.Object.Active, reveal.giveCount.Value, reveal.heroFragmentCountText.Value));
    }

    [Fact]
    public void A_card_that_has_shaken_shines_if_it_is_a_hero()
    {
        using var game = TestGame.AtHome(clearedLevels: 5);
        game.Play(seconds: 10); // each answer after the login draws the page anew
        game.Press(MainChromeTap.Card);
        var card = game.Until<CardPageItem>().card;
        // One card is used for all three, so the last case also shows that the shine of the hero
        // before it goes out again.
        foreach (var (template, shines) in new[] { (Militia, false), (Faelin, true), (Faelin - 1, false) })
        {
            card.UpdateShopCardData(new() { TempID = template, Count = 1 });
            card.Shake();
            game.Play(.6);
            Assert.Equal(shines, card.effectNode.Object.Active);
        }
    }

    [Fact]
    public void The_collection_is_sorted_and_counts_what_waits()
    {
        using var game = TestGame.AtHome(clearedLevels: 5, player =>
        {
            // Hesk has 30 fragments, which is enough to make him; Ozra and Faelin have 4 each,
            // which is not.
            player.Bag.Add([(Grusk, 1), (Amarelle, 1), (Hesk - 1, 30), (Ozra - 1, 4), (Faelin - 1, 4), (Militia + 2, 1)], 0);
            player.Bag.Items.Find(item => item.TempID == Grusk)!.Level = 3;
        });
        var (heroes, soldiers) = (CardShelves.Heroes(), CardShelves.Soldiers());
        // Grusk's level 3 does not bring him to the front: Amarelle stands before him.
        Assert.Equal([Amarelle, Grusk, Ysolde], heroes.Owned.Select(card => card.TempID));
        Assert.Equal([Hesk, Ozra, Faelin], heroes.Missing.Take(3).Select(card => card.TempID));
        // Militia and Militia + 2 differ only in level and share one soldier id, so the shelf must
        // show a single card for both.
        Assert.Single(soldiers.Owned.Concat(soldiers.Missing), card => card.SoldierId() == Militia / 100);
        Assert.Equal(16, soldiers.Owned.Count + soldiers.Missing.Count);
        Assert.Equal([1112001, 1112601, 1112701], soldiers.Missing.TakeLast(3).Select(card => card.SoldierId()));
        // The two that wait are Ysolde, who can be trained, and Hesk, who can be made; the cards
        // marked below must be the same two.
        Assert.Equal(2, Dots(RedDotEnum.Root_HeroUpgrade));
        game.Press(MainChromeTap.Card);
        game.Until<CardListPage>();
        Assert.Equal([Ysolde, Hesk],
            Scenes.FindAll<CardPageItem>().Where(card => card.canLevelUpTips.Active).Select(card => card.mData!.TempID));
        UIManager.Instance.ShowUI<SoldierDetailUI>(new Item { TempID = Militia });
        var page = game.Until<SoldierDetailUI>();
        Assert.Equal(("20", "12"), (page.attText.Value, page.defText.Value));
    }

    [Fact]
    public void Every_skill_that_is_shown_has_its_own_icon_and_says_its_numbers()
    {
        using var game = TestGame.AtHome(clearedLevels: 5);
        var skills = TableManager.GetSoldiers().Values.Where(unit => unit.SoldiersType <= (int)SoldierType.Soldier)
            .SelectMany(unit => unit.Showskill).Distinct().Select(id => new SkillWords(int.Parse(id))).ToList();
        // Equal counts mean that no two skills share an icon. An icon that cannot be found stops
        // the test here.
        Assert.Equal(skills.Count, skills.Select(skill => Sprites.Find(skill.Icon)!.Name).Distinct().Count());
        // Looks for places left unfilled, for values that were no numbers and for fractions with
        // four or more decimals.
        Assert.All(skills, skill => Assert.DoesNotMatch(@"<%|NaN|\.\d{4}", skill.Description(7) + skill.Preview(7)));

        var sanctuary = new SkillWords(21031);
        // Between levels 1 and 41 the share grows from 200% to 280%, on average two points a
        // level, and the time from 2 to 3 seconds.
        Assert.Matches("^For 2s .* 200% ", sanctuary.Description(1));
        Assert.Matches("^For 3s .* 280% ", sanctuary.Description(41));
        Assert.Equal("Ready again after 20s", sanctuary.Condition(1));
        // The preview sets the value of the player's own level in colour and the later ones
        // plainly after it, with up to three decimals.
        Assert.Matches(@"\n<color=#\w+>2s</color>/2.026s/", sanctuary.Preview(ownLevel: 1));
        // The sign is dropped and the fraction becomes a percentage: -0.125 gives 12.5%. What
        // cannot be read as a number comes out as NaN, which the pattern above would find.
        Assert.Equal(("12.5%", "NaN%"), (SkillWords.FormatValue("-0.125", 1), SkillWords.FormatValue("", 1)));
    }

    [Fact]
    public void The_bag_follows_the_wallet_and_a_sale_takes_a_restart()
    {
        using var game = TestGame.AtHome(clearedLevels: 5);
        var faelin = new Item { ID = 9001, TempID = GildedFaelin, Count = 1, Level = 1, CreateTime = Player.GetTimeStamp() };
        // Copied from Faelin with its time of creation, so both are equally new and both still
        // cool down.
        var khargan = new Item(faelin) { ID = 9002, TempID = GildedKhargan };
        Player.RefreshNFTItemInBags([faelin, khargan]);
        Assert.Equal((2, 0), (Player.GetNFTHeroCount(includeInCoolDown: true), Player.GetNFTHeroCount(includeInCoolDown: false)));

        // The wallet's list replaces the earlier one. Faelin comes with a time long past and is
        // ready, while Khargan is missing from it and must leave the bag.
        Player.RefreshNFTItemInBags([new(faelin) { CreateTime = 0 }]);
        Assert.Equal([faelin.ID], Player.GetMaxLevelNFTHeroItemTemplateList(excludeInCoolDown: true).Select(hero => hero.ID));
        Assert.Equal(0, Owned(GildedKhargan));

        // The server knows nothing of this hero: to it, he has changed hands.
        game.Expect("10000123");
        CardPageDataProxy.LevelUp(faelin);
        game.Until<ConfirmationUI>();
    }
}
