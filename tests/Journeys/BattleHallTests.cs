/*
 * Checks that inspirations and flags from the Hall of Banners reach the shown power, the server's
 * power and the rates of the next fight. Inspire takes one free inspiration and waits for its
 * answer, and PowerAtServer gives the server's figure to hold against the client's. The other
 * tests look at the edges: the change from free to paid, the change of the day, and an answer that
 * gets lost.
 */
using OrvEngine;

namespace OrvTests;

/// <summary>The Hall of Banners, from its drum to the field.</summary>
[Collection("host")]
public class BattleHallTests
{
    const int Stage = 46, RedFlag = 3100002;

    static BattleHallProxy Hall => BattleHallProxy.Instance;

    [Fact]
    public void An_inspiration_and_a_flag_count_in_the_power_and_in_the_next_fight()
    {
        using var game = TestGame.AtHome(Stage, army: true);
        var (power, before) = (CampManager.Instance.GetFormationShowingPower(0), PowerAtServer(game));
        game.OpenHall();
        for (var i = 0; i < 3; i++) Inspire(game);
        game.Give((RedFlag, 4));
        // Flags of one template differ in IParam, which is the value compared here and turned into
        // the damage rate below.
        var best = PlayerProxy.Instance.GetItemListByTemplateId(RedFlag).Max(flag => flag.IParam);
        for (var i = 0; i < 2; i++)
        {
            // The next best, and in its place the best.
            game.Press("redFlagBtn");
            game.Press<BattleHallChooseItem>(flag => !flag.selectObj.Active);
            game.Press("btnConfirm");
        }
        game.Until(() => Hall.FlagIn(HallRules.RedSlot)!.IParam == best);
        game.Press("backBtn");
        var stronger = CampManager.Instance.GetFormationShowingPower(0);
        Assert.True(stronger > power);
        // The server's power has to grow as much as the client's, give or take 2.
        Assert.InRange(PowerAtServer(game) - before, stronger - power - 2, stronger - power + 2);

        game.StartAgain();
        game.UntilHome();
        // After the restart the client knows nothing of the hall until it has asked, and the rates
        // of the fight are read from that answer.
        game.Until(() => !Hall.IsNeedRequest);
        game.EnterBattle();
        var rates = Battle.Instance.BlueFormation.GetBuffRate(AttributeBuffsDataProxy.Target.Soldier);
        // The other bonuses raise the same rate, so their sum is taken off to leave the hall's own
        // share of 1 %.
        var others = PlayerBonuses.All().Where(bonus => bonus is not BattleHallAttributeBuffs)
            .Sum(bonus => bonus.GetAttributeBuffByKey("hp_rate", BattleType.PVE, AttributeBuffsDataProxy.Target.Soldier));
        Assert.Equal(.01, rates["hp_rate"] - others, precision: 4);
        Assert.Equal(best, Hall.FlagIn(HallRules.RedSlot)!.IParam);
        // IParam counts ten-thousandths: a flag of 250 would give a rate of 0.025.
        Assert.Equal(best / 10000.0, rates["damage_rate"], precision: 4);
    }

    [Fact]
    public void One_is_bought_leaving_ends_the_show_and_the_day_turns_under_the_open_hall()
    {
        using var game = TestGame.AtHome(Stage,
            player => (player.HallMorale, player.HallAdditions) = (6, new() { [10001] = 100 }));
        game.OpenHall();
        for (var i = 0; i < 3; i++) Inspire(game);
        var prisms = Owned(Prisms);
        game.Press("inspireBtn");
        game.PressWords("Buy");
        // Starting from 6, the three free ones and the bought one fill the morale, which then
        // begins again at 0.
        game.Until(() => Hall.CurMorale == 0);
        Assert.Equal(prisms - 20, Owned(Prisms));
        game.Press("backBtn");
        game.Press<VenturesItem>(item => item.building == VenturesBuilding.battle_hall);
        var hall = game.Until<BattleHallUI>();
        // The addition is there on return, but the effect that shows its arrival must not be
        // played again.
        Assert.Equal(("+ 1%", false), (hall.morale.attack.valueTxt.Value, hall.morale.attack.addEffect.Active));
        Assert.DoesNotContain(Scenes.FindAll<BattleHallFireItem>(), fire => fire.IsLight);

        game.Clock.Now += TimeSpan.FromDays(1);
        ApplicationFacade.Instance.SendNotification(Commands.NEW_DAY_COME);
        game.Until(() => hall.leftInspireTimesTxt.Value == "Left today: 3", seconds: 120);
    }

    [Fact]
    public void The_last_free_one_loses_its_answer_and_the_next_still_asks_before_it_costs()
    {
        using var game = TestGame.AtHome(Stage);
        game.OpenHall();
        for (var i = 0; i < 2; i++) Inspire(game);
        var (prisms, button) = (Owned(Prisms), game.Until<BattleHallUI>().inspireBtn);
        game.StopServer();
        game.Until(() => !IsLoggedIn);
        button.Click();
        game.StartServer();
        // The server takes the last free one, but the client doesn't hear of it. After the login
        // the client must know that none is left and ask before it spends prisms.
        game.SendUnheard("logic-battle_hall_inspire", new Logic.C2S_BattleHallInspire());
        game.Until(() => IsLoggedIn, seconds: 60);
        button.Click();
        game.Until<ConfirmationUI>();
        Assert.Equal((prisms, 0), (Owned(Prisms), Hall.LeftInspireTimes));
    }

    /// <summary>
    /// Needs a free inspiration to be left, because it waits for that count to fall.
    /// </summary>
    static void Inspire(TestGame game)
    {
        var left = Hall.LeftInspireTimes;
        game.PressWords("Inspire");
        game.Until(() => Hall.LeftInspireTimes < left);
    }

    static int PowerAtServer(TestGame game) =>
        game.Read(player => game.Server.Game.Feature<OrvServer.BattleHallHandlers>().PowerOf(player, Logic.FormationType.Pve));
}
