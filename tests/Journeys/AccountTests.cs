/*
 * Drives playthroughs through binding names, changing devices, deleting accounts, rating,
 * reminders and forced upgrades, with one plain check of picture names. A test mostly starts a
 * TestGame at the home page, presses buttons as a player would and compares the client's
 * singletons with values noted before; some also look at the server's record or the files on the
 * disk. Signing in to an existing account and deleting one restart the client and replace its
 * AccountManager, so the old instance has to be noted before the press that causes it.
 */
using Account;
using OrvEngine;

namespace OrvTests;

/// <summary>Names that lead to accounts, the end of an account, and what else the game asks of the world outside.</summary>
[Collection("host")]
public class AccountTests
{
    /// <summary>
    /// Read anew at each use, because a restart puts another instance in its place.
    /// </summary>
    static PlayerProxy Player => PlayerProxy.Instance;

    static AccountManager Accounts => AccountManager.Instance;

    [Fact]
    public void A_name_leads_to_its_account_from_another_device_and_signing_out_loses_neither()
    {
        using var game = TestGame.AtHome(clearedLevels: 12);
        var (first, prisms) = (Player.UserId, Owned(Prisms));
        game.OpenAccount();
        game.SignInAs("Osric");
        game.PressWords("OK");
        // The first binding pays 50 prisms. They belong to the account, so they must turn up again
        // on the other device.
        Assert.Equal(50, Assert.Single(game.Until<CommonRewardUI>().rewardDataList).Count);
        Assert.Equal(("Osric", prisms + 50), (Accounts.GetUserName(), Owned(Prisms)));

        game.MoveToAnotherDevice(clearedLevels: 3);
        var second = Player.UserId;
        VisitOsric();
        // Twelve stages won make level 13. The name was typed as "osric" and still finds the
        // account, which keeps its own spelling.
        Assert.Equal((first, 13, prisms + 50, "Osric"),
            (Player.UserId, Player.CurrentLevel.Value, Owned(Prisms), Accounts.GetUserName()));
        game.Until(() => Accounts.SocialPicSprite?.Size.X > 1);

        game.OpenAccount();
        game.PressWords("Unbind");
        ConfirmAndRestart(game);
        // Without the name, this device falls back to the account prepared for it: three stages
        // won make level 4.
        Assert.Equal((second, 4), (Player.UserId, Player.CurrentLevel.Value));
        VisitOsric();
        Assert.Equal(first, Player.UserId);

        // The name that is left has to be the way now.
        game.OpenAccount();
        game.SignInAs("Hesk", "network2BindBtn");
        game.PressWords("OK");
        // The server unbinds Hesk but the client doesn't hear of it, so it has to learn that from
        // the server after reconnecting. Osric then remains as the only name leading to the first
        // account.
        game.LoseAnswerTo("account-social_unbind");
        game.PressWords("Unbind", skip: 1);
        game.Press("rightBtn");
        game.Until(() => Accounts.GetBindDataBySocialName(SocialName.Network2) == null, seconds: 30);
        game.StartAgain();
        game.UntilHome();
        Assert.Equal(first, Player.UserId);

        void VisitOsric()
        {
            game.OpenAccount();
            game.SignInAs("osric");
            ConfirmAndRestart(game);
        }
    }

    [Fact]
    public void Unbinding_takes_name_and_portrait_and_binding_again_pays_nothing()
    {
        using var game = TestGame.AtHome(clearedLevels: 12);
        // A copy, so that the change of portrait below can't reach the value that is compared
        // afterwards.
        var looks = PlayerLevelDataManager.Instance.Data!.Clone();
        game.OpenAccount();
        game.SignInAs("Osric");
        game.PressWords("OK");
        game.TakeRewards();
        // Counted after the reward for the first binding, so the same number at the end means that
        // the second one paid nothing.
        var (prisms, portrait) = (Owned(Prisms), TableManager.GetConfig().SocialHead);
        PlayerLevelDataManager.Instance.ChangeAvatar(new(looks.FrameId, portrait), null);
        game.Until(() => PlayerLevelDataManager.Instance.Data.AvatarId == portrait);

        game.PressWords("Unbind");
        game.PressWords("OK");
        game.Until(() => Accounts.GetBindSocialName() == SocialName.None);
        // An account without a bound name goes by one that ends in its user id.
        Assert.Equal((looks, true), (PlayerLevelDataManager.Instance.Data, Accounts.GetUserName().EndsWith(Player.UserId)));
        game.OnServer(player => Assert.Equal(looks, player.Looks));

        game.SignInAs("Hesk", "network2BindBtn");
        // After a restart the client has to show the binding without anything left in memory from
        // the sign-in.
        game.StartAgain();
        game.UntilHome();
        Assert.Equal(("Hesk", "", prisms), (Accounts.GetUserName(), Accounts.GetBindSocialPicUrl(), Owned(Prisms)));
    }

    [Fact]
    public void A_binding_whose_answer_never_comes_holds_up_no_other()
    {
        using var game = TestGame.AtHome(clearedLevels: 5);
        game.OpenAccount();
        game.PressWords("Bind", skip: 1);
        game.Until<PracticePageUI>().input.Value = "Osric";
        // The connection goes after the name is entered but before the choice that sends it, so
        // this binding gets no answer.
        game.LoseConnection();
        game.Choose(1);
        game.Play(10);
        // The question to retry may or may not have come up within the ten seconds, and it would
        // cover the buttons needed next.
        if (game.Shows<ConfirmationUI>()) game.Press("rightBtn");
        game.SignInAs("Hesk");
        Assert.Equal("Hesk", Accounts.GetUserName());
    }

    [Fact]
    public void Deletion_waits_for_the_seventh_day_and_the_word_and_leaves_nothing_on_the_disk()
    {
        using var game = TestGame.AtHome(clearedLevels: 12);
        var deleted = Player.UserId;
        game.OpenAccount();
        game.SignInAs("Wulfstan");
        game.Press("rightBtn");
        game.Expect("10000125");
        // The account is new, so the request is refused with a message and the account lives on.
        Player.C2SAccountDelete();
        game.Until(() => IsWritten("ui_delete_failed"));

        game.StopServer();
        // Shows that the name does stand in the files as plain UTF-8. Without this, finding
        // nothing at the end would prove little.
        Assert.Contains(game.ServerFiles(), file => file.AsSpan().IndexOf("Wulfstan"u8) >= 0);
        game.StartServer();
        game.StartAgain(later: TimeSpan.FromDays(7));
        game.UntilHome();
        ConsoleCommand.Open(nameof(AccountDeleteTips));
        game.Press("toggleAgree");
        game.Press("btnOk");
        var (form, before) = (game.Until<AccountDeleteUI>(), Accounts);
        form.inputField.Value = "delete";
        game.PressWords("Delete");
        game.Play(1);
        // A restart would have replaced the instance, so the same one means that the word in small
        // letters deleted nothing.
        Assert.Same(before, Accounts);

        form.inputField.Value = "DELETE";
        game.PressWords("Delete");
        game.UntilRestarted(before);
        // Level 1 and no bound name are those of a new account, which takes the place of the
        // deleted one.
        Assert.Equal((1, SocialName.None), (Player.CurrentLevel.Value, Accounts.GetBindSocialName()));
        Assert.NotEqual(deleted, Player.UserId);
        game.StopServer();
        Assert.DoesNotContain(game.ServerFiles(), file => file.AsSpan().IndexOf("Wulfstan"u8) >= 0);
        game.StartServer();
    }

    [Theory]
    [InlineData("Osric \u0378")] // no font has that one
    [InlineData("אסריק")]
    [InlineData("\u1112\u1161\u11AB")] // a Korean syllable in its parts
    [InlineData("\u3164")] // nothing at all
    public void A_name_that_cannot_be_drawn_is_not_taken(string name)
    {
        using var game = TestGame.AtHome(clearedLevels: 5);
        game.OpenAccount();
        game.Press("network1BindBtn");
        game.Type(name);
        // The name is refused with a message, and the binding stays at None.
        game.Until(() => IsWritten("ui_common_unseen_text"));
        Assert.Equal(SocialName.None, Accounts.GetBindSocialName());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_deletion_leaves_nothing_in_the_clients_files_even_if_its_answer_is_lost(bool isLost)
    {
        // Makes the account eight days old, so that the seven days of waiting are already over.
        using var game = TestGame.AtHome(clearedLevels: 12, player => player.CreateTime -= 8 * TimeSpan.MillisecondsPerDay);
        var (deleted, folder) = (Player.UserId, GameHost.Current.DataFolder);
        game.OpenAccount();
        game.SignInAs("Wulfstan");
        // The portrait has to have arrived, or the missing SocialAvatars folder at the end would
        // say nothing about deletion.
        game.Until(() => Accounts.SocialPicSprite?.Size.X > 1);
        WebStoreLogin.Instance.RunDeviceIDAuth(showLoading: false);
        game.Until(() => !WebStoreLogin.Instance.IsAuthInProgress);
        // The quote closes the id as it stands in JSON, so an id of 12 isn't found in "123".
        string[] traces = [$"{deleted}\"", "Wulfstan", WebStoreLogin.Instance.Store.Token];
        var before = Accounts;

        if (isLost) game.LoseConnection();
        Player.C2SAccountDelete();
        if (isLost)
        {
            // The request went nowhere, so the record is marked as deleted by hand. The client
            // finds out at its next start and has to clear its files then too.
            game.Change(player => player.IsDeleted = true);
            game.StartAgain();
        }
        game.UntilRestarted(before);

        var saved = File.ReadAllText(Path.Combine(folder, "save.json"));
        Assert.All(traces, trace => Assert.DoesNotContain(trace, saved));
        Assert.False(Directory.Exists(Path.Combine(folder, "SocialAvatars")));
    }

    [Fact]
    public void The_rating_takes_one_press_of_the_battle_button_once()
    {
        using var game = TestGame.AtHome(clearedLevels: 99);
        game.Press("fightBtn");
        game.Press("starts2");
        game.Press("btnFeedback");
        Assert.Equal("Feedback", game.Until<PracticePageUI>().title.Value);
        game.StartAgain();
        game.UntilHome();
        // The rating has been given, so even a new start must not ask for it again.
        Assert.False(RateUsProxy.CheckAndPopuRate());
    }

    [Fact]
    public void Reminders_are_those_of_the_last_pause_and_none_when_they_are_switched_off()
    {
        using var game = TestGame.AtHome(clearedLevels: 12);
        var (kit, now) = (NotificationKit.Instance, game.Clock.Now);
        var notifier = (PracticeNotifier)kit.Notifier;
        Player.OfflineRewardData.endTimestamp = Player.GetTimeStamp() + TimeSpan.MillisecondsPerHour;
        kit.SendGameNotifications(now);
        kit.SendGameNotifications(now);
        // Both calls plan the same two reminders, one and 24 hours ahead. The second call has to
        // replace the first's, or there would be four.
        Assert.Equal([1, 24], notifier.Scheduled.Select(reminder => (reminder.DeliveryTime - now).TotalHours));

        // Two hours on, the reminder of the first hour is due and gets shown.
        notifier.Resume(now.AddHours(2));
        game.Until(() => IsWritten("notification_box"));
        Player.NotifyNotificationOn();
        // A pause is when reminders are planned; switched off just before, they must leave the
        // schedule empty.
        GameHost.Current.Interrupt(true);
        Assert.Empty(notifier.Scheduled);
        GameHost.Current.Interrupt(false);
    }

    [Fact]
    public void An_old_client_is_told_to_upgrade_and_gets_no_further_at_its_next_start()
    {
        using var game = TestGame.AtHome(clearedLevels: 5);
        // A required version equal to the client's own is no reason to upgrade; only a higher one,
        // such as 1.1.0 below, brings up the question.
        game.Server.ForceUpgrade(Version.Parse(GameVersion.MAIN));
        game.Play(1);
        Assert.False(game.Shows<ConfirmationUI>());
        game.Server.ForceUpgrade(new(1, 1, 0));
        game.UntilServer(game.Shows<ConfirmationUI>);
        game.StartAgain();
        game.Until<ConfirmationUI>();
        Assert.False(game.Shows<HomePage>());

        game.Server.ForceUpgrade(Version.Parse(GameVersion.MAIN));
        game.StartAgain();
        game.UntilHome();
    }

    /// <summary>
    /// A null name expects the MD5 of the whole address. That goes for an empty or missing hash,
    /// and for one with "../" in it, which would lead out of the pictures' folder.
    /// </summary>
    [Theory]
    [InlineData("https://a.example/p?hash=abc&x=1", "abc")]
    [InlineData("https://a.example/p?hash=abc", "abc")]
    [InlineData("https://a.example/p?hash=../../save.json", null)]
    [InlineData("https://a.example/p?hash=", null)]
    [InlineData("https://a.example/p", null)]
    public void A_picture_is_kept_under_its_hash_only_if_that_is_a_plain_word(string url, string? name) =>
        Assert.Equal(name ?? CommonUtils.GetMD5Hash(url), SocialAvatarLoader.GetLocationAvatarName(url));

    static void ConfirmAndRestart(TestGame game)
    {
        // Has to be noted before the press, since UntilRestarted recognises the restart by
        // comparing with it.
        var before = Accounts;
        game.Press("rightBtn");
        game.UntilRestarted(before);
        game.UntilHome();
    }
}
