/*
 * Checks which addresses open a page, how pages stack over a dialog under a single pause, and how
 * a service behind a page is asked. AtHomeWithService registers a handler for Gift on the game's
 * server; one test reaches it by clicks on a page, another hands raw bytes to the server's Answer.
 * Both compare coins through SavedCoins, which reads the server's record and not what the client
 * displays.
 */
using System.Text;
using OrvEngine;
using OrvServer;

namespace OrvTests;

/// <summary>Links, the page that they lead to, and a small service behind it.</summary>
[Collection("host")]
public class PracticeTests
{
    [Fact]
    public void Pages_and_mails_are_shown_and_other_addresses_are_not_opened()
    {
        using var game = TestGame.AtHome(5);
        game.Expect("Not opened");
        (string Address, string? Title)[] links =
        [
            (TableManager.GetConfig().PrivatePolicy, "Privacy"),
            ("https://elsewhere.example/privacy", "A link"),
            ("mailto:osric@dunmarch.example?subject=Hello", "Feedback"),
            ("file:///etc/passwd", null),
            ("/privacy", null),
            ("", null),
        ];
        foreach (var (address, title) in links)
        {
            NativeManager.OpenURL(address);
            // A null title stands for no page at all: Find gives null, and so does the whole
            // expression, which lets one assertion cover both outcomes.
            Assert.Equal(title, Scenes.Find<PracticePageUI>()?.title.Value);
            // Without this, the Feedback page would still be found when the file address expects
            // null.
            PracticePageUI.Close();
        }
    }

    [Fact]
    public void The_page_pauses_the_game_once_and_lies_over_the_dialog_that_opened_it()
    {
        using var game = TestGame.AtHome(5);
        var told = Scenes.Find<HomePage>()!.Object.AddComponent<PauseListener>().Told;
        LoadingDataProxy.Instance.HandleForceUpgrade("");
        game.Press("rightBtn");
        Assert.Equal([true], told);

        var second =
            new PracticePage("Second", "") { Dismissed = () => told.Add("dismissed"), Closed = () => told.Add("closed") };
        // Showing the second page from the first must not dismiss the first, or "wrong" would
        // stand in the list.
        new PracticePage("First", "") { Buttons = [new("On", second.Show)], Dismissed = () => told.Add("wrong") }.Show();
        game.Press("choice1");
        game.Key("Escape");
        // The order is the rule here: Dismissed runs while the game is still paused, then the
        // pause ends, and Closed comes last.
        Assert.Equal([true, "dismissed", false, "closed"], told);
        Assert.True(game.Shows<ConfirmationUI>());
    }

    [Fact]
    public void A_service_is_asked_once_and_its_refusal_changes_nothing()
    {
        using var game = AtHomeWithService();
        var before = SavedCoins(game);
        Receipt? receipt = null;
        new PracticePage("Gift", "")
        {
            Input = new("How many?"),
            Buttons =
                [new("Take", typed => PracticeService.Instance.Ask(new Gift(typed), got => receipt = got)) { Stays = true }],
        }.Show();
        var page = game.Until<PracticePageUI>();

        page.input.Value = "7";
        game.Until(() => !PracticeService.Instance.IsBusy); // the shop asks its store after a login
        page.choice[0].Click();
        // The first question may still be under way at this click; were it asked a second time,
        // the coins would rise by 14.
        page.choice[0].Click();
        game.Until(() => !PracticeService.Instance.IsBusy);
        Assert.Equal((new(7), before + 7), (receipt, SavedCoins(game)));

        page.input.Value = "700";
        game.Press("choice1");
        game.Until(() => page.problem.Value == I18N.T("common_tips_02"));
        // The handler adds the 700 coins before it throws, so an unchanged count means that the
        // refusal also undid the handler's work on the record.
        Assert.Equal(before + 7, SavedCoins(game));
    }

    /// <summary>
    /// The rows spoil in turn the session, the player, the coins, the request, the whole body and
    /// the name of the service.
    /// </summary>
    [Theory]
    [InlineData("Gift", """{"userId":"ID","session":"other","request":{"coins":"7"}}""")]
    [InlineData("Gift", """{"userId":"ID","session":"","request":{"coins":"7"}}""")]
    [InlineData("Gift", """{"userId":"7","session":"SESSION","request":{"coins":"7"}}""")]
    [InlineData("Gift", """{"userId":"ID","session":"SESSION","request":{"coins":null}}""")]
    [InlineData("Gift", """{"userId":"ID","session":"SESSION","request":{}}""")]
    [InlineData("Gift", """{"userId":"ID","session":"SESSION"}""")]
    [InlineData("Gift", "null")]
    [InlineData("Theft", """{"userId":"ID","session":"SESSION","request":{"coins":"7"}}""")]
    public void Strangers_and_broken_questions_are_refused(string service, string call)
    {
        using var game = AtHomeWithService();
        game.Expect("refused");
        var before = SavedCoins(game);
        // Replace heeds case, so ID leaves the key userId untouched.
        var body = call.Replace("ID", Global.UserId).Replace("SESSION", Global.Session);
        var answer = game.Server.Practice.Answer(PracticeWire.Path + service, Encoding.UTF8.GetBytes(body)).Answer;
        Assert.Contains(PracticeWire.Failed, Encoding.UTF8.GetString(answer));
        Assert.Equal(before, SavedCoins(game));
    }

    static TestGame AtHomeWithService()
    {
        var game = TestGame.AtHome(5);
        game.Server.Practice.Add(typeof(Gift), (player, request) =>
        {
            var coins = int.Parse(((Gift)request).Coins);
            player.Bag.Add([(Coins, coins)], now: 0);
            return coins < 100 ? new Receipt(coins) : throw new PracticeRefusal("common_tips_02");
        });
        return game;
    }

    static long SavedCoins(TestGame game) => game.Read(player => player.Bag.Count(Coins));

    sealed record Gift(string Coins) : IPracticeRequest<Receipt>;

    sealed record Receipt(int Coins);

    sealed class PauseListener : Component
    {
        /// <summary>
        /// Holds objects so that a test can add words among the paused flags and compare one common
        /// order.
        /// </summary>
        public List<object> Told { get; } = [];

        protected override void OnPause(bool paused) => Told.Add(paused);
    }
}
