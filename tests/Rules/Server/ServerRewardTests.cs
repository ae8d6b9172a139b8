/*
 * Checks the rewards that come with time, fights, chests, sign-ins, levels, milestones and mail,
 * together with the requests that must be refused. Each test prepares a player, moves the game's
 * clock and sends requests through Ask, which returns the reply, or Refusal, which returns an
 * error code with 0 for success. What the server sends unasked is read from Pushes, and what it
 * keeps from Saved. Several tests repeat a request at once, because a reward taken twice is the
 * failure they look for.
 */
using Com;
using Logic;
using OrvServer;

namespace OrvTests;

/// <summary>What time, progress and mail bring, and what the server says no to.</summary>
public class ServerRewardTests
{
    const int Chest = 4001, HeroChest = 4002;

    // Stage 11 earns 206 coins an hour and a card every fourth, for twelve hours, or up to four more while a march pass runs.
    [Theory]
    [InlineData(1, 206, 0)]
    [InlineData(4.5, 927, 1)]
    [InlineData(12, 2472, 3)]
    [InlineData(100, 2472, 3)]
    [InlineData(100, 2472, 3, 11)]
    [InlineData(100, 2884, 3, 14)]
    [InlineData(100, 3296, 4, 99)]
    public void The_war_chest_fills_by_the_hour(double hours, int coins, int cards, int hoursOfPass = 0)
    {
        // The pass begins when the player is created, and with the default of 0 hours it adds
        // nothing. It lengthens the twelve hours just as far as it reaches beyond them: 11 hours
        // change nothing, 14 pay 14 * 206 = 2884, and 99 are held at 16 * 206 = 3296.
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 10;
            player.AddPass(1, player.CreateTime, TimeSpan.FromHours(hoursOfPass));
        });
        var start = game.Clock.Now;
        game.Clock.Now += TimeSpan.FromHours(hours);

        var seen = game.Ask("logic-idle_reward_info", new C2S_IdleRewardInfo(), S2C_IdleRewardInfo.Parser);
        // No pass is still running when this is asked, even the one of 99 hours after 100, so the
        // end shown is the plain twelve hours. The coins still count the hours that the pass
        // covered.
        Assert.Equal(start.AddHours(12).ToUnixTimeMilliseconds(), seen.MaxTimestamp);
        var got = game.Ask("logic-get_idle_reward", new C2S_GetIdleReward(), S2C_GetIdleReward.Parser);
        Assert.Equal(coins, got.IdleItems.Single(item => item.TempID == Coins).Count);
        Assert.Equal(cards, got.Items.Count);
        // The cards shown beforehand must be the cards given, whatever their order. If they were
        // drawn again on collecting, a player could see one card and get another.
        Assert.Equal(seen.Items.Select(item => item.TempID).Order(), got.Items.Select(item => item.TempID).Order());
        // A number other than 0 shows that the items come back as they are stored, so that the
        // client can refer to them later.
        Assert.All(got.Items.Concat(got.IdleItems), item => Assert.NotEqual(0ul, item.ID));
        Assert.Equal(1000, game.Refusal("logic-get_idle_reward", new C2S_GetIdleReward()));

        // What was taken is gone.
        game.Wait(TimeSpan.FromMinutes(2));
        Assert.Empty(game.Ask("logic-get_idle_reward", new C2S_GetIdleReward(), S2C_GetIdleReward.Parser).Items);

        // But whoever comes often misses no card.
        int CardsAfterTwoHours()
        {
            game.Wait(TimeSpan.FromHours(2));
            return game.Ask("logic-get_idle_reward", new C2S_GetIdleReward(), S2C_GetIdleReward.Parser).Items.Count;
        }
        // Neither wait is four hours long, yet together they must bring one card. Time gathered
        // towards a card therefore has to survive a collection. Which of the two visits brings it
        // depends on the hours left over from before, so the sum is checked.
        Assert.Equal(1, CardsAfterTwoHours() + CardsAfterTwoHours());
    }

    [Theory]
    [InlineData(20, false)]
    [InlineData(150, true)]
    public void Fights_that_clear_no_stage_pay_only_so_much_in_a_day(int cleared, bool won)
    {
        using var game = new ServerGame(player => player.ClearedLevel = cleared);
        var stage = game.Saved.CurrentLevel;
        // All the enemies of the stage are reported as fallen, so a fight asks for as much as its
        // stage can pay for kills.
        var fallen = game.Do(_ => game.Game.Levels.Enemies(OrvTable.LevelDefinition.RoadIds + stage)).ToDictionary();
        long Fight(TimeSpan later)
        {
            // The wait comes before the fight, so the time passed in decides which day the fight
            // belongs to.
            game.Wait(later);
            var fight = new C2S_FinishLevel
            {
                LevelIdx = stage, IsSucessed = won, KilledUnits = { fallen }, KilledRewardAddition = 100,
            };
            return game.Ask("logic-finish_level", fight, S2C_FinishLevel.Parser).Items.Sum(item => item.Count);
        }

        var (soon, tomorrow) = (TimeSpan.FromMinutes(5), TimeSpan.FromDays(1));
        // The three fights together stop at exactly 300, and the fourth of that day gets nothing.
        // The next day has its own allowance, so one fight pays again, but no more than 300.
        Assert.Equal(300, Fight(soon) + Fight(soon) + Fight(soon));
        Assert.Equal(0, Fight(soon));
        Assert.InRange(Fight(tomorrow), 1, 300);
    }

    [Fact]
    public void What_is_not_open_yet_gives_nothing()
    {
        using var game = new ServerGame(player => player.Bag.Add([(Coins, 40)], 0));
        // Twelve hours would fill the war chest of a player at stage 10, so the first refusal is
        // due to the missing progress and not to an empty chest.
        game.Clock.Now += TimeSpan.FromHours(12);
        Assert.Equal(1000, game.Refusal("logic-get_idle_reward", new C2S_GetIdleReward()));
        Assert.Equal(1000, game.Refusal("logic-buy_idle_reward", new C2S_BuyIdleReward()));
        Assert.Equal(1000, game.Refusal("logic-draw_card", new C2S_DrawCard { TemID = 1001 }));
    }

    [Fact]
    public void Chests_go_on_when_a_clock_that_was_ahead_is_put_right()
    {
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 10;
            player.Bag.Add([(Chest, 2)], 0);
        });
        var today = game.Clock.Now;
        // Collecting and opening under the wrong clock leaves saved times that lie ten years ahead
        // once the clock is put right.
        game.Clock.Now = today.AddYears(10);
        game.Ask("logic-get_idle_reward", new C2S_GetIdleReward(), S2C_GetIdleReward.Parser);
        game.Ask("logic-chest_open", new C2S_ChestOpen { ChestType = 14 }, S2C_ChestOpen.Parser);

        game.Clock.Now = today;
        // The login comes after the correction and before the two hours that a second chest needs.
        // If the saved times still lay ten years ahead, neither request below would have anything
        // to give.
        game.Login();
        game.Clock.Now = today.AddHours(2);
        Assert.NotEmpty(game.Ask("logic-get_idle_reward", new C2S_GetIdleReward(), S2C_GetIdleReward.Parser).IdleItems);
        Assert.NotEmpty(game.Ask("logic-chest_open", new C2S_ChestOpen { ChestType = 14 }, S2C_ChestOpen.Parser).RewardItems);
    }

    [Fact]
    public void Fast_marches_have_their_price_and_come_back_at_four()
    {
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 13;
            player.Bag.Add([(Prisms, 160)], 0);
        });
        S2C_BuyIdleReward March() => game.Ask("logic-buy_idle_reward", new C2S_BuyIdleReward(), S2C_BuyIdleReward.Parser);
        // The pattern matches whatever March returns and serves to name the reply, so the empty
        // string is not reached. The text holds the price and the chances left, so "50 1" means 50
        // paid and one more to come.
        string Paid() => March() is var bought ? $"{bought.Consume.Sum(item => item.Count)} {bought.RemainChances}" : "";

        Assert.Equal(["0 2", "50 1", "100 0"], [Paid(), Paid(), Paid()]);
        Assert.Equal(1000, game.Refusal("logic-buy_idle_reward", new C2S_BuyIdleReward()));
        // One second before four the old day still counts, though midnight has passed. One second
        // later the chances are back, and the free march goes through with the 10 Prisms left of
        // 160.
        game.Clock.Now = new(2030, 5, 2, 3, 59, 59, TimeSpan.Zero);
        Assert.Equal(1000, game.Refusal("logic-buy_idle_reward", new C2S_BuyIdleReward()));
        game.Clock.Now += TimeSpan.FromSeconds(1);
        Assert.Equal("0 2", Paid());
        Assert.Equal(1000, game.Refusal("logic-buy_idle_reward", new C2S_BuyIdleReward())); // ten Prisms are left
    }

    [Fact]
    public void Stage_21_gives_a_march_pass_for_three_days()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 20);
        // One kill is reported at 200 percent, which asks for double coins. That is granted while
        // doubled fights are left, and a pass brings twenty of them.
        S2C_FinishLevel Win(int level) => game.Ask("logic-finish_level", new C2S_FinishLevel
        {
            LevelIdx = level, IsSucessed = true, KilledUnits = { [1110802] = 1 }, KilledRewardAddition = 200,
        }, S2C_FinishLevel.Parser);
        // This reads the latest notice of its kind. A count of 0 therefore means that a notice of
        // the end was sent, not that none came.
        int Privileges() => S2C_NoticePrivilegeChange.Parser
            .ParseFrom(game.Pushes["logic-notice_privilege_change"]).Privileges.Count;

        Win(21);
        Assert.Equal(7, Privileges());
        Assert.Contains("logic-notice_mail", game.Pushes.Keys);
        game.Ask("logic-finish_level", new C2S_FinishLevel { LevelIdx = 22 }, S2C_FinishLevel.Parser); // a defeat uses nothing up
        // The win pays 250 + 220 coins for stage 22, and the kill pays 10, doubled to 20, so 490
        // in all. The defeat just before did not clear the stage, so it can still be won here.
        Assert.Equal(250 + 10 * 22 + 20, Win(22).Items.Single(item => item.TempID == Coins).Count); // the one kill is doubled
        var free = game.Ask("logic-buy_idle_reward", new C2S_BuyIdleReward(), S2C_BuyIdleReward.Parser);
        // With the pass the first march is still free, but three remain after it instead of two.
        Assert.Equal((0, 3), (free.Consume.Count, free.RemainChances));
        // The pass brought twenty and the win of stage 22 used one. The win of stage 21, which
        // earned the pass, and the defeat took none.
        Assert.Equal(20 - 1, game.Saved.DoubledFightsLeft);
        var idle = game.Ask("logic-idle_reward_info", new C2S_IdleRewardInfo(), S2C_IdleRewardInfo.Parser);
        Assert.Equal(game.Clock.Now.AddHours(12 + 4).ToUnixTimeMilliseconds(), idle.MaxTimestamp);

        // The wait is split so that the last second alone carries the clock to the end of the
        // three days.
        game.Wait(TimeSpan.FromDays(3) - TimeSpan.FromSeconds(1));
        game.Wait(TimeSpan.FromSeconds(1));
        Assert.Equal(0, Privileges());

        // Each pass adds to what is left of the one before.
        for (var pass = 1; pass <= 2; pass++) game.Do(player => player.AddPass(pass, game.Game.Now, TimeSpan.FromDays(7)));
        // Doubled fights outlive the pass that brought them: the 19 left over are kept, and two
        // new passes make them 59.
        Assert.Equal(20 - 1 + 20 + 20, game.Saved.DoubledFightsLeft);
        // The second pass starts where the first ends, so both together last 14 days from now.
        // Distinct leaves a single value, which shows that all the privileges end at the same
        // moment.
        Assert.Equal([game.Clock.Now.AddDays(14).ToUnixTimeMilliseconds()], game.Saved.PrivilegeEnds.Values.Distinct());
    }

    [Fact]
    public void Chests_get_ready_one_after_the_other()
    {
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 2;
            player.Bag.Add([(Prisms, 100)], 0);
            // The two chests wait in the mail, so the one won with stage 3 is alone in the bag
            // when it is activated.
            player.AddMail(2, 0, [(Chest, 2)]);
        });
        var open = new C2S_ChestOpen { ChestType = 14 };
        game.Ask("logic-finish_level", new C2S_FinishLevel { LevelIdx = 3, IsSucessed = true }, S2C_FinishLevel.Parser);
        var push = S2C_ChestActivate.Parser.ParseFrom(game.Pushes["logic-chest_activate"]);
        Assert.Equal((14, Chest), (push.ChestType, push.ChestItem.TempID));
        game.Ask("logic-receive_mail", new C2S_ReceiveMail { MailID = { "2" } }, S2C_ReceiveMail.Parser);
        Assert.Empty(game.Pushes); // one at a time

        // The first is ready at once, the next one takes two hours or 24 steps of five minutes.
        var first = game.Ask("logic-chest_open", open, S2C_ChestOpen.Parser);
        Assert.Equal(ItemHelper.ITEM_TYPE_SOLDIER, ItemHelper.GetItemType(Assert.Single(first.RewardItems).TempID));
        // Opening a chest starts the next one at that same moment, which is why the second attempt
        // is refused at once.
        Assert.Equal(game.Clock.Now.ToUnixTimeMilliseconds(), first.ActivatedAt);
        Assert.Equal(1000, game.Refusal("logic-chest_open", open));
        // Of the 7200 seconds 3601 are left, one more than twelve steps of 300. A step that has
        // begun counts whole, so thirteen are charged at 2 each, which makes 26.
        game.Clock.Now += TimeSpan.FromSeconds(3599);
        var second = game.Ask("logic-chest_open_by_item", new C2S_ChestOpenByItem { ChestType = 14 }, S2C_ChestOpenByItem.Parser);
        Assert.Equal([1, 13 * 2], second.ConsumeItems.Select(item => item.Count));

        // The last chest would take two hours, but after the ad a single hour is enough. With no
        // chest behind it, the reply names no next one, and a further attempt is refused.
        game.Ask("logic-chest_ad_reward", new C2S_ChestAdReward { ChestType = 14 }, S2C_ChestAdReward.Parser);
        game.Clock.Now += TimeSpan.FromHours(1);
        var last = game.Ask("logic-chest_open", open, S2C_ChestOpen.Parser);
        Assert.Null(last.ChestItem);
        Assert.Equal(1000, game.Refusal("logic-chest_open", open));
    }

    [Fact]
    public void The_first_hero_chest_holds_a_hero_and_later_ones_fragments()
    {
        using var game = new ServerGame(player => player.Bag.Add([(HeroChest, 2)], 0));
        game.Login();
        Item Open() => game.Ask("logic-chest_open", new C2S_ChestOpen { ChestType = 15 }, S2C_ChestOpen.Parser).RewardItems[0];

        Assert.Equal(211110101, Open().TempID);
        // Eight hours make the second hero chest ready. The hero in the first is a fixed one,
        // while the number of fragments in this one may vary from 8 to 12.
        game.Clock.Now += TimeSpan.FromHours(8);
        var fragments = Open();
        Assert.Equal(ItemHelper.ITEM_TYPE_HERO_FRAGMENT, ItemHelper.GetItemType(fragments.TempID));
        Assert.InRange(fragments.Count, 8, 12);
    }

    [Fact]
    public void The_sign_in_pays_once_a_day_and_counts_only_signed_days()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 20);
        // The request succeeds on a day already signed as well, but brings no reward, so the sum
        // is 0 and no refusal has to be handled.
        long SignAfter(int hours)
        {
            game.Clock.Now += TimeSpan.FromHours(hours);
            return game.Ask("logic-activity_sign", new C2S_ActivitySign(), S2C_ActivitySign.Parser).RewardItems
                .Where(item => item.TempID == Coins).Sum(item => item.Count);
        }

        // Fifteen hours do not reach the next day here, so they pay nothing. After 100 hours
        // several days were missed, yet the second reward of 220 comes and no later one.
        Assert.Equal([210, 0, 0, 220, 0], [SignAfter(0), SignAfter(0), SignAfter(15), SignAfter(100), SignAfter(0)]);
        // With 27 days signed, the next is the 28th, which brings no coins. The round of 28 is
        // then complete, and 210 is paid again.
        game.Do(player => player.SignedDays = 27);
        Assert.Equal([0, 210], [SignAfter(24), SignAfter(24)]); // a hero, and the first day again
    }

    [Fact]
    public void A_full_mailbox_gives_up_a_collected_mail_or_else_empties_its_oldest_into_the_bag()
    {
        using var game = new ServerGame(player =>
        {
            while (player.Mails.Count < Player.MostMails) player.AddReward(2, 0, [(Prisms, 1)]);
        }, developer: true);
        // Collecting mail 7 marks it as the one to give up, although older mails stand before it
        // that are not collected yet.
        game.Ask("logic-receive_mail", new C2S_ReceiveMail { MailID = { "7" } }, S2C_ReceiveMail.Parser);
        var oneMore = new C2S_GMCmd { Cmd = "add_mails", Params = { new Param(), new Param { I = 1 } } };

        game.Ask("logic-gm_cmd", oneMore, S2C_GMCmd.Parser);
        // The new mail took the place of the collected one, so nothing had to be emptied and no
        // Coins reached the bag.
        Assert.DoesNotContain(game.Saved.Mails, mail => mail.Id == "7");
        Assert.Equal(0, game.Saved.Bag.Count(Coins));

        game.Ask("logic-gm_cmd", oneMore, S2C_GMCmd.Parser);
        // No collected mail was left this time, so the oldest had to go. Its 500 Coins are moved
        // to the bag and announced in a push, so the player loses nothing by it.
        Assert.Equal((Player.MostMails, 500), (game.Saved.Mails.Count, game.Saved.Bag.Count(Coins))); // the welcome's
        Assert.Equal(500, S2C_AddItems.Parser.ParseFrom(game.Pushes["logic-add_items"]).Items.Single().Count);
        Assert.Contains("logic-notice_mail", game.Pushes.Keys);
    }

    [Fact]
    public void Experience_raises_the_player_whose_levels_pay_once()
    {
        // The 35 Renown alone leave the player at level 1, as the push below shows; the won stage
        // brings what is missing for level 2.
        using var game = new ServerGame(player => player.Bag.Add([(Renown, 35)], 0));
        game.Ask("logic-finish_level", new C2S_FinishLevel { LevelIdx = 1, IsSucessed = true }, S2C_FinishLevel.Parser);
        var push = S2C_UpdatePlayerLevel.Parser.ParseFrom(game.Pushes["logic-player_level"]);
        Assert.Equal((1, 2), (push.PreLevel, push.CurrentLevel));

        var claim = new C2S_ClaimPlayerLevelReward { LevelID = 2 };
        var paid = game.Ask("logic-claim_player_level_reward", claim, S2C_ClaimPlayerLevelReward.Parser);
        Assert.Equal((Coins, 125), (paid.AddItems[0].TempID, paid.AddItems[0].Count));
        // Three cases have three codes: a level already paid, one not reached yet, and one that
        // does not exist.
        Assert.Equal(1000, game.Refusal("logic-claim_player_level_reward", claim));
        Assert.Equal(10000121, game.Refusal("logic-claim_player_level_reward", new C2S_ClaimPlayerLevelReward { LevelID = 3 }));
        Assert.Equal(10000120, game.Refusal("logic-claim_player_level_reward", new C2S_ClaimPlayerLevelReward { LevelID = 999 }));
    }

    [Theory]
    [InlineData(9, 1, 10000181)]
    [InlineData(10, 1, 0)]
    [InlineData(10, 2, 10000181)]
    [InlineData(10, 99, 10000181)]
    public void A_milestone_is_claimed_once_its_stage_is_won(int cleared, int milestone, int error)
    {
        using var game = new ServerGame(player => player.ClearedLevel = cleared);
        var claim = new C2S_MasterChallengeClaimReward { ChallengeId = milestone };

        Assert.Equal(error, game.Refusal("logic-master_challenge_claim_reward", claim));
        // A refused claim must leave the bag without the writ and the chest, and a granted one
        // brings exactly one of each. A second claim then has its own code, different from that of
        // a milestone not reached.
        var paid = error == 0 ? 1 : 0;
        Assert.Equal((paid, paid), (game.Saved.Bag.Count(RecruitsWrit), game.Saved.Bag.Count(Chest)));
        if (error == 0) Assert.Equal(10000180, game.Refusal("logic-master_challenge_claim_reward", claim));
    }

    [Fact]
    public void A_mail_gives_once_and_goes_when_it_is_read_or_old()
    {
        // The mail expires at 1, a moment long past, so it is out of date from the start. The
        // welcome mail stands before it and is still good.
        using var game = new ServerGame(player => player.AddMail(7, 0, [(Coins, 5)], expires: 1));
        var mails = game.Ask("logic-get_mails", new C2S_GetMails(), S2C_GetMails.Parser).Mails;
        var all = new C2S_ReceiveMail { MailID = { mails.Select(mail => mail.Id) } };
        var delete = new C2S_DeleteMail { MailID = { mails[0].Id } };

        Assert.Empty(game.Ask("logic-delete_mail", delete, S2C_DeleteMail.Parser).MailID); // not before it was received
        var received = game.Ask("logic-receive_mail", all, S2C_ReceiveMail.Parser);
        // One request names both mails, and the reply sorts them into received and expired. The 5
        // Coins of the expired one are not paid, so the 500 of the welcome mail are all that
        // comes.
        Assert.Equal((mails[0].Id, mails[1].Id), (received.MailID.Single(), received.ExpireMailID.Single()));
        Assert.Equal(500, Assert.Single(received.Items).Count);
        Assert.Empty(game.Ask("logic-receive_mail", all, S2C_ReceiveMail.Parser).Items);
        game.Ask("logic-delete_mail", delete, S2C_DeleteMail.Parser);
        // Just the first mail was named for deletion, so the expired one must have gone by itself.
        Assert.Empty(game.Saved.Mails);
    }

    [Theory]
    [InlineData(2000001, 2100001, 0)]
    [InlineData(2100001, 2000001, 1000)]
    [InlineData(2000001, 0, 1000)]
    public void A_portrait_has_to_be_owned(int avatar, int frame, int error)
    {
        // A new player owns both pictures, as the first case shows. The swapped pair is refused
        // all the same, so each must also be of the right kind for its place, and a frame of 0 is
        // no way around it.
        using var game = new ServerGame();
        var request = new C2S_UpdateAvatar { Info = new Logic.AvatarInfo { AvatarId = avatar, FrameId = frame } };
        Assert.Equal(error, game.Refusal("logic-update_avatar", request));
    }

    [Fact]
    public void Console_commands_work_for_developers_only()
    {
        var command = new C2S_GMCmd { Cmd = "set_level", Params = { new Param { I = 1 } } };
        // The braceless using ends the first game with this statement, before the second one
        // starts.
        using (var game = new ServerGame()) Assert.Equal(1000, game.Refusal("logic-gm_cmd", command));
        using var own = new ServerGame(developer: true);
        own.Ask("logic-gm_cmd", command, S2C_GMCmd.Parser);
        Assert.Equal(1, own.Saved.ClearedLevel);
        // The command sends the news of the finished stage as a push, with its rewards, since no
        // fight was there to be answered.
        Assert.NotEmpty(S2C_FinishLevel.Parser.ParseFrom(own.Pushes["logic-finish_level"]).Items);
    }
}
