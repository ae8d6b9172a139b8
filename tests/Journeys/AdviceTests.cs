/*
 * Plays a hosted game up to the advice given for a lost battle, and checks which advice applies,
 * in what order it is offered and where it leads. Case asks a single advice whether its condition
 * holds right now, while FailedGuideManager keeps the offered list and guides the player to the
 * entry chosen by index. Tests that need one certain advice put its trigger at the front of that
 * list and then go to index 0. Bag, levels and formation are prepared first, because the
 * conditions are read from them.
 */
using OrvEngine;

namespace OrvTests;

/// <summary>The advice that leads out of a battle.</summary>
[Collection("host")]
public class AdviceTests
{
    const int MoreTroops = 1001, SendHero = 1002, Chests = 1004, OtherHero = 1005, Train = 1006;
    const int Draw = 1007, Recruit = 1008, Shop = 1010;
    const int Fragments = 211110100;

    static FailedGuideManager Advice => FailedGuideManager.Instance;

    [Theory]
    [InlineData(Train, Fragments, 500, "HeroDetailUI", true)]
    [InlineData(Chests, SoldierChest, 1, "HomePage", true)]
    [InlineData(Recruit, HeraldsWrit, 10, "LotteryUI", true)]
    [InlineData(Recruit, RecruitsWrit, 1, "LotteryUI", false)]
    [InlineData(Shop, SoldierChest, 1, "ShopPage", false)]
    public void An_advice_leads_to_its_page_and_lasts_until_the_next_press(int id, int item, int count, string page, bool hand)
    {
        using var game = TestGame.AtHome(clearedLevels: 40, player => player.Bag.Add([(item, count)], 0), army: true);
        game.EnterBattle();
        // The others are pushed behind it by their priority, and of equal ones the last comes first.
        var rows = TableManager.GetImproveWays().Values.ToDictionary(row => row, row => row.Priority);
        // The rows of the loaded table are changed in place, so the dictionary keeps their own
        // priorities and they are put back straight after the check. Otherwise later readers of
        // the table would meet the altered order.
        foreach (var row in rows.Keys) row.Priority = row.Id == id ? 1 : 2;
        Advice.CheckTrigger();
        foreach (var (row, priority) in rows) row.Priority = priority;
        var offered = Advice.CurrentFailedGuideIdList;
        Assert.Equal([id, .. offered.Except([id]).OrderDescending().Take(2)], offered);
        // At most three are offered, at 0 to 2, so index 3 points at nothing and must start no
        // guide.
        Advice.GoFailedGuideTarget(3);
        Assert.False(Advice.IsGuiding);

        Advice.GoFailedGuideTarget(0);
        game.Play(1);
        Assert.True(UIManager.Instance.IsUIShown($"OrvGame.{page}"));
        Assert.Equal((true, hand), (Advice.IsGuiding, Scenes.Find<SoftTipsUI>() is { content.Active: true }));
        game.Tap(640, 700);
        Assert.False(Advice.IsGuiding || game.Shows<SoftTipsUI>());
    }

    [Fact]
    public void Training_is_advised_for_the_hero_who_has_fought_and_the_pay_can_be_spent_there()
    {
        using var game = TestGame.AtHome(clearedLevels: 90, player => player.Bag.Add([(Grusk, 1), (Fragments, 500)], 0),
            army: true);
        game.Enter(new(201, BattleType.SpDungeon2));
        var grusk = PlayerProxy.Instance.GetItemListByTemplateId(Grusk).Single();
        CampManager.Instance.ChangeHeroById(grusk.ID);
        PlayerProxy.Instance.Gain([new() { TempID = Coins, Count = 500 }]);
        // Put in front so that index 0 is this advice, whatever the manager has listed by itself.
        Advice.CurrentFailedTriggerList.Insert(0, Case(Train)!);
        Advice.GoFailedGuideTarget(0);
        Assert.Equal(grusk, ((HeroDetailShowParam)game.Until<HeroDetailUI>().uiData!).item);
        Assert.Equal(0, PlayerProxy.Instance.GetItemCountAddedByTemplateId(Coins));
    }

    [Fact]
    public void Recruiting_is_advised_with_writs_before_prisms_and_ten_draws_before_one()
    {
        using var game = TestGame.AtHome(clearedLevels: 40, player => player.Bag.Items.RemoveAll(item =>
            item.TempID is Prisms or RecruitsWrit or HeraldsWrit));
        Assert.Null(Case(Recruit));
        // Each gift adds to those before it.
        foreach (var (item, count, page, offset) in new[]
        {
            (Prisms, 150, AdvicePage.LotteryH, -300), (Prisms, 1200, AdvicePage.LotteryH, 300),
            (RecruitsWrit, 9, AdvicePage.LotteryL, -300), (RecruitsWrit, 1, AdvicePage.LotteryL, 300),
            (HeraldsWrit, 9, AdvicePage.LotteryH, -300), (HeraldsWrit, 1, AdvicePage.LotteryH, 300),
        })
        {
            // With 150 prisms the advice points at -300, with 1350 at 300. Nine recruit's writs
            // then turn it to the other page at -300, although the prisms are still there, and the
            // tenth moves it to 300. The herald's writs win over both in the same way.
            game.Give((item, count));
            // No advice becomes the default pair, whose offset of 0 matches none of the expected
            // rows.
            Assert.Equal((page, offset), Case(Recruit) is { } way ? (way.Page, (int)way.Offset) : default);
        }
    }

    [Fact]
    public void Troops_and_heroes_are_advised_only_where_they_may_stand_and_help()
    {
        using var game = TestGame.AtHome(clearedLevels: 90, player => player.Bag.Add([(Tobin, 1)], 0), army: true);
        Assert.Null(Case(OtherHero));
        PlayerProxy.Instance.GetItemListByTemplateId(Tobin).Single().Level = 30;
        Assert.NotNull(Case(OtherHero));

        // Its field has room, but only for a people of which nobody waits.
        game.Enter(new(201, BattleType.SpDungeon2));
        var camp = CampManager.Instance;
        // Rules out the plain reasons first: the formation has room and holds soldiers but no
        // hero, so the three nulls below don't come from a full field.
        Assert.Equal((false, true, null), (camp.CurFormation.IsFormationFull, camp.GetSoldiersCount() > 0, camp.CurHeroCell));
        Assert.Equal([null, null, null], new[] { MoreTroops, SendHero, OtherHero }.Select(Case));
    }

    [Fact]
    public void Advice_that_leads_back_into_the_battle_finds_what_it_points_at()
    {
        using var game = TestGame.AtHome(clearedLevels: 40, player =>
            player.Bag.Add([(Militia, 1), (Grusk, 1), (Coins, 100_000)], 0));
        game.EnterBattle();
        foreach (var id in new[] { MoreTroops, SendHero, Draw })
        {
            Advice.CurrentFailedTriggerList.Insert(0, Case(id)!);
            Advice.GoFailedGuideTarget(0);
            game.Until(() => Scenes.Find<SoftTipsUI>() is { content.Active: true });
            // The tap has to wait for the tip and for the armies; it ends the tip and leaves the
            // battle ready for the next advice.
            game.UntilArmies();
            game.Tap(640, 400);
            Assert.False(game.Shows<SoftTipsUI>());
        }
    }

    /// <summary>
    /// Null means that the condition isn't met; an id that is missing or listed twice throws
    /// instead.
    /// </summary>
    static FailedTrigger? Case(int id) => FailedGuideBase.All.Single(advice => advice.FailedGuideID == id).CheckTrigger();
}
