/*
 * Runs duels, towers, daily levels and dungeon stages through the battle screen. A duel gets its
 * behaviour from the functions of its kind, which the tests replace with `with`: Challenge is
 * handed the start of the fight, Report gets the result, GiveUp is told of quitting, and Return
 * leads back. The tests record these calls or answer them with a failure, then check how often
 * they came and what is left on the screen. Levels need no such functions and are entered by their
 * row.
 */
using Logic;
using OrvEngine;

namespace OrvTests;

/// <summary>The kinds of battle beyond the road, with what a feature would attach to them played by the test.</summary>
[Collection("host")]
public class BattleKindsTests
{
    const int Stage = 60, WeakRival = 200;

    [Fact]
    public void A_duel_waits_for_its_challenge_runs_is_reported_and_leads_back()
    {
        using var game = TestGame.AtHome(Stage, army: true);
        var events = new RecordingChannel();
        var (starts, returns) = (new List<Action>(), new List<bool>());
        game.Enter(game.Duel(BattleType.PVP, WeakRival, kind => kind with
        {
            Standing = () => new(Rank: 7, Points: 1000),
            Challenge = starts.Add,
            Report = (result, _) =>
            {
                ResultScreen.Duel(result.result, [Pay(5), Pay(7)], ResultStanding.Points("trophy_ring", 1000, 1020)).Show();
                Battle.Instance.TrackPVPBattleResultLog();
            },
            Return = won =>
            {
                returns.Add(won);
                MainContainer.Instance.BackMain();
            },
        }));
        game.Press("fightBtn");
        game.Press("fightBtn");
        // The fight must not run before the challenge is answered, however often the button was
        // pressed.
        Assert.False(Battle.Instance.Running);

        // Both taps are answered; the fight starts once.
        starts.ForEach(start => start());
        var screen = game.Until<BattleResultUI>(seconds: 120);
        Assert.Equal(("1020", "+20"), (screen.standingText.Value, screen.changeText.Value));
        // The two payments are of the same item and must be shown as one.
        Assert.Single(screen.rewards.rewardItemContent.Shown);
        Assert.Equal(7, Assert.Single(events["pvp_start"])["pvp_rank_n"]);
        Assert.Equal(true, Assert.Single(events["pvp_result"])["is_victory_b"]);
        game.Press("nextBtn");
        game.UntilHome();
        // Return is called once and is told of the win.
        Assert.Equal([true], returns);
    }

    [Theory]
    [InlineData("hero level")]
    [InlineData("card")]
    [InlineData("no soldier")]
    public void An_opponent_with_an_unknown_unit_is_refused_before_anything_changes(string fault)
    {
        using var game = TestGame.AtHome(Stage, army: true);
        game.Expect("The battle cannot begin");
        var duel = game.Duel(BattleType.PVP, WeakRival, kind => kind, army =>
        {
            // Spoils one unit of the opponent: a hero's level, a soldier's card, or a soldier
            // replaced by coins, which are an item but no soldier.
            if (fault == "hero level") army.Heroes[0].Level = 41;
            else army.Formation.Row[0].Col[0].TempID = fault == "card" ? 111070113 : Coins;
        });
        // Sent directly, because game.Enter hands back the screen of the battle and here none may
        // open.
        ApplicationFacade.Instance.SendNotification(Commands.LOAD_BATTLE, duel);
        game.Play(seconds: 0.5);
        Assert.Contains(Scenes.FindAll<Text>(), text => text.Value == I18N.T("battle_opponent_failed"));
        Assert.True(game.Shows<HomePage>());
        // A state left at battle would show that the loading had begun before the opponent was
        // checked.
        Assert.Equal(GlobalState.Other, ApplicationFacade.Instance.State);
    }

    /// <summary>
    /// The numbers are the expected calls of GiveUp and Report. Whatever cuts the duel short, they
    /// add up to at most one, even if the call itself is refused.
    /// </summary>
    [Theory]
    [InlineData("challenge refused", 0, 0)]
    [InlineData("given up", 1, 0)]
    [InlineData("giving up refused", 1, 0)]
    [InlineData("result refused", 0, 1)]
    [InlineData("ends during the question", 0, 1)]
    [InlineData("interrupted", 0, 0)]
    [InlineData("interrupted while cheering", 0, 0)]
    public void A_duel_that_is_cut_short_is_told_at_most_once_and_leaves_nothing_behind(string how, int givenUp, int reported)
    {
        using var game = TestGame.AtHome(Stage, army: true);
        var told = (GivenUp: 0, Reported: 0);
        game.Enter(game.Duel(BattleType.GuildPvp, WeakRival, kind => kind with
        {
            Challenge = how == "challenge refused" ? _ => BattleWays.OnBack("ui_arena_tips_15") : start => start(),
            GiveUp = (leave, failed) =>
            {
                told.GivenUp++;
                if (how == "given up") leave();
                else failed(ErrorCode.InvalidRequest);
            },
            Report = (_, failed) =>
            {
                told.Reported++;
                failed(ErrorCode.InvalidRequest);
            },
            Return = _ => MainContainer.Instance.BackMain(),
        }));
        game.Press("fightBtn");
        if (how is "given up" or "giving up refused" or "ends during the question")
        {
            game.Press("pauseBtn");
            game.PressWords("Leave");
            // For "ends during the question" the OK is left unpressed. The fight runs on to its
            // end behind the question, so the result is reported and nothing is given up.
            if (givenUp > 0) game.PressWords("OK");
        }
        else if (how == "result refused") Time.Scale = 2;
        else if (how.StartsWith("interrupted", StringComparison.Ordinal))
        {
            // The fight is decided but not reported yet; leaving now must keep the report from
            // being sent.
            if (how != "interrupted") game.Until(() => Battle.Instance.IsOver, seconds: 120);
            BattleWays.LeaveAfterTip("ui_guild_kick_out");
            game.Press("rightBtn");
        }
        game.Until<HomePage>(seconds: 120);
        // Gives a late second call the time to arrive before the calls are counted.
        game.Play(seconds: 5);
        Assert.Equal((givenUp, reported), told);
        Assert.Equal(1, Time.Scale);
        Assert.False(game.Shows<ConfirmationUI>() || game.Shows<BattlePauseUI>());

        // The clock of the duel does not stay.
        game.Press("fightBtn");
        Assert.False(game.UntilArmies().timerObj.Active);
    }

    [Fact]
    public void Every_kind_of_level_loads_with_its_caption_and_is_tracked_by_its_row()
    {
        using var game = TestGame.AtHome(Stage, army: true);
        var events = new RecordingChannel();
        (LoadBattleInfo Battle, string Caption, int Type, int Row)[] levels =
        [
            (new(3, BattleType.Tower), "Floor 3", 1, 3),
            (LoadBattleInfo.DailyMoney(TableManager.GetDailyGoldDiffByID(2)!), "Wave 1/3", 3, 2),
            (LoadBattleInfo.DailyBoss(TableManager.GetDailyBossByID(2)!), "Boss", 4, 2),
            (new(202, BattleType.SpDungeon2), "Stage 2", 2, 202),
        ];
        // The caption and the tracked row are separate things: dungeon stage 202 is shown as
        // "Stage 2" but tracked as 202.
        foreach (var (battle, caption, type, row) in levels)
        {
            Assert.Equal(caption, game.Enter(battle).sides.levelText.Value);
            game.Press("fightBtn");
            game.Until(() => Battle.Instance.IsOver, seconds: 200);
            foreach (var told in new[] { events["level_start"].Last(), events["level_result"].Last() })
                Assert.Equal((type, row), (told["level_type_n"], told["level_id_n"]));
            // Leaves without going through the result screen, and the seconds after it let the
            // home page come back before the next level is entered.
            BattleWays.LeaveHome();
            game.Play(seconds: 4);
        }
    }

    [Fact]
    public void Weariness_is_told_once_in_each_wave()
    {
        using var game = TestGame.AtHome(Stage, army: true);
        game.Enter(LoadBattleInfo.DailyMoney(TableManager.GetDailyGoldDiffByID(1)!));
        game.Press("fightBtn");
        var battle = Battle.Instance;
        foreach (var won in (int[])[0, 1])
        {
            game.Until(() => battle.Round == won && battle.FightState == FightingState.Fighting, seconds: 30);
            // Nobody can be hurt, so the wave lasts long enough for the message. The second wave
            // brings new enemies, so this is done in each round.
            foreach (var member in battle.World.BlueSides.Concat(battle.World.RedSides)) member.SetNoDamaged(true, null);
            game.Play(40);
            Assert.False(game.Shows<UITopMessagePopup>());
            Assert.Equal(I18N.T("skill_99010_tips"), game.Until<UITopMessagePopup>().messageText.Value);
            game.Until(() => !game.Shows<UITopMessagePopup>());
            // Once the message has gone it must stay away for the rest of the wave; the next wave
            // tells it again.
            game.Play(5);
            Assert.False(game.Shows<UITopMessagePopup>());
            game.EndFight(won: true);
        }
    }

    [Fact]
    public void A_lost_duel_against_time_is_fought_again_as_it_was()
    {
        using var game = TestGame.AtHome(Stage, army: true);
        var first = game.Duel(BattleType.GuildPvp, WeakRival, kind => kind with
        {
            TimeLimit = () => 2,
            Report = (result, _) => ResultScreen.Defeat(result).Show(),
        });
        game.Enter(first);
        game.Press("fightBtn");
        game.Until<BattleResultUI>();
        Assert.Equal(BattleResult.Timeout, Battle.Instance.Result);
        game.PressWords("Try again");
        game.UntilArmies();
        var again = Battle.Instance.LoadBattleInfos;
        // The second try has to keep the opponent, the limit of 2 and the way the result is
        // decided, not only the kind of battle.
        Assert.Equal((first.OtherUserInfo, 2, BattleResultType.Timer), (again.OtherUserInfo, again.duration, again.resultType));
        Assert.Equal(first.redNum, Battle.Instance.GetMemberCount(EntityType.Red));
    }

    [Fact]
    public void Too_few_heroes_of_a_wallet_keep_the_player_where_he_is()
    {
        using var game = TestGame.AtHome(Stage, army: true);
        game.Enter(game.Duel(BattleType.PVP, WeakRival, kind => kind with { LeastHeroes = () => 2 }));
        // Starting and leaving both bring up a question, and its right button must lead back to
        // the line-up in either case. The button's name is passed to the assertion to tell which
        // one failed.
        foreach (var button in (string[])["fightBtn", "backBtn"])
        {
            game.Press(button);
            game.Press("rightBtn");
            Assert.True(Battle.Instance.CanLineUp, button);
        }
    }

    static Item Pay(int count) => new() { TempID = Coins, Count = count };
}
