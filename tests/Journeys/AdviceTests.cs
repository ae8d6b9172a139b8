using OrvEngine;
using OrvGame;

namespace OrvTests;

/// <summary>The advice that leads out of a battle.</summary>
[Collection("host")]
public class AdviceTests
{
    const int Train = 1006, Recruit = 1008, Shop = 1010, Chests = 1004;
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
        foreach (var row in rows.Keys) row.Priority = row.Id == id ? 1 : 2;
        Advice.CheckTrigger();
        foreach (var (row, priority) in rows) row.Priority = priority;
        var offered = Advice.CurrentFailedGuideIdList;
        Assert.Equal([id, .. offered.Except([id]).OrderDescending().Take(2)], offered);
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
    public void Recruiting_is_advised_with_writs_before_prisms_and_ten_draws_before_one()
    {
        using var game = TestGame.AtHome(clearedLevels: 40, player => player.Bag.Items.RemoveAll(item =>
            item.TempID is Prisms or RecruitsWrit or HeraldsWrit));
        var recruit = FailedGuideBase.All.Single(advice => advice.FailedGuideID == Recruit);
        Assert.Null(recruit.CheckTrigger());
        // Each gift adds to those before it.
        foreach (var (item, count, page, offset) in new[]
        {
            (Prisms, 150, AdvicePage.LotteryH, -300), (Prisms, 1200, AdvicePage.LotteryH, 300),
            (RecruitsWrit, 9, AdvicePage.LotteryL, -300), (RecruitsWrit, 1, AdvicePage.LotteryL, 300),
            (HeraldsWrit, 9, AdvicePage.LotteryH, -300), (HeraldsWrit, 1, AdvicePage.LotteryH, 300),
        })
        {
            game.Give((item, count));
            Assert.Equal((page, offset), recruit.CheckTrigger() is { } way ? (way.Page, (int)way.Offset) : default);
        }
    }

    [Fact]
    public void Advice_that_leads_back_into_the_battle_finds_what_it_points_at()
    {
        const int MoreTroops = 1001, OtherHero = 1005, Draw = 1007;
        using var game = TestGame.AtHome(clearedLevels: 40, player =>
            player.Bag.Add([(Militia, 1), (Fragments + 1, 1), (Coins, 100_000)], 0));
        game.EnterBattle();
        foreach (var id in new[] { MoreTroops, OtherHero, Draw })
        {
            Advice.CurrentFailedTriggerList.Insert(0, FailedGuideBase.All.Single(way => way.FailedGuideID == id).CheckTrigger()!);
            Advice.GoFailedGuideTarget(0);
            game.Until(() => Scenes.Find<SoftTipsUI>() is { content.Active: true });
            game.UntilArmies();
            game.Tap(640, 400);
            Assert.False(game.Shows<SoftTipsUI>());
        }
    }
}
