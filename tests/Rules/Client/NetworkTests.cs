/*
 * Drives requests through the connection manager over a fake socket, so that each test decides
 * when a connection opens, answers or breaks. The constructor starts the network and logs in once.
 * The manager asks the factory for a new socket after a loss, and Current is the newest one, so a
 * test waits for SocketConnecting before it calls Open again. Open also answers the login. Ear
 * collects the confirmations that the client would show as dialogs, and tests press their buttons
 * by calling the callbacks.
 */
using Com;
using Google.Protobuf;
using Logic;
using static OrvGame.SendMessageWhenSocketDisconnected;

namespace OrvTests;

/// <summary>Requests, replies and lost connections, over a socket that the test holds in its hand.</summary>
[Collection("host")]
public sealed class NetworkTests : IDisposable
{
    readonly ClientStage mStage = new();
    readonly Ear mHeard = new();
    readonly List<Socket> mSockets = [];

    public NetworkTests()
    {
        // A key made for this run; ToXmlString(false) writes only its public half.
        using var key = System.Security.Cryptography.RSA.Create(1024);
        GameBoot.Settings = new() { ServerAddress = "castle:1", TokenKey = key.ToXmlString(false) };
        var facade = ApplicationFacade.Instance;
        facade.RegisterMediator(mHeard);
        facade.SendNotification(Commands.INIT_NETWORK_COMMAND);
        facade.State = GlobalState.Other;
        ProtocolDispatcher.Instance.Register("account-login", _ => { });
        // The factory must be in place before BuildWebSocket asks for the first socket, since Open
        // reads the last entry of the list and would throw on an empty one.
        Connection.CreateWebSocket = address =>
        {
            mSockets.Add(new(address));
            return mSockets[^1];
        };
        Connection.BuildWebSocket();
        Open();
    }

    static NetworkConnectionManager Connection => NetworkConnectionManager.Instance;

    Socket Current => mSockets[^1];

    [Fact]
    public void Replies_go_to_the_requests_of_their_key_in_the_order_of_asking()
    {
        var log = new List<string>();
        Ask("mails", log, "first");
        Ask("mails", log, "second");
        Ask("other", log, "third");
        Reply("other");
        Reply("mails");
        Reply("mails");
        Assert.Equal(["third", "first", "second"], log);

        // Nobody waits any more: what comes now is a push, for whoever registered last.
        ProtocolDispatcher.Instance.Register("logic-mails", _ => log.Add("push"));
        // Registering null does not take the handler away: the push still arrives below.
        ProtocolDispatcher.Instance.Register("logic-mails", null);
        Reply("mails");
        Reply("unknown");
        Assert.Equal("push", log[^1]);
        // Three replies and one push make four; the reply with an unknown key adds nothing and
        // does not throw.
        Assert.Equal(4, log.Count);
    }

    [Fact]
    public void An_error_fails_all_requests_of_its_key_and_no_other()
    {
        var log = new List<string>();
        Ask("mails", log, "first");
        Ask("mails", log, "second");
        Ask("other", log, "third");
        // This handler belongs to one key and one code. It runs once, after both requests have
        // failed, which is why "no" comes last.
        NetworkConnectionErrorCodeHandler.Instance.RegisterHandler("logic-mails", (ErrorCode)7, error => log.Add(error.Errmsg));
        Reply("mails", new CommonRes { Errcode = 7, Errmsg = "no" });
        Assert.Equal(["first 7", "second 7", "no"], log);
        Reply("other");
        Assert.Equal("third", log[^1]);

        // The second had an answer of its own, which may bring something.
        Ask("mails", log, "fourth");
        Reply("mails");
        Reply("mails");
        // The error failed "second" early but left it its place in the queue, so the first reply
        // is still its own and only the next one belongs to "fourth".
        Assert.Equal(["second", "fourth"], log[^2..]);
    }

    [Fact]
    public void A_login_that_fails_is_tried_again_on_another_connection()
    {
        Current.Lose("gone");
        Assert.True(mStage.Until(() => Connection.SocketConnecting, 4));
        // The socket is opened directly here, because the helper Open would also answer the login
        // with success.
        Current.Open();
        Reply("login", new CommonRes { Errcode = 500 }, module: "account");
        Assert.True(Current.Closing);
        // Close on the fake socket only sets a flag, so the test has to report the loss itself
        // before the client can connect again.
        Current.Lose("");
        Assert.True(mStage.Until(() => Connection.SocketConnecting, 4));
    }

    // How many dialogs appear, and how often the request goes out again by itself after the next login.
    [Theory]
    [InlineData(None, false, 0, 0)]
    [InlineData(None, true, 0, 1)]
    [InlineData(ShowToast, true, 0, 1)]
    [InlineData(ShowRetryPopupDialog, false, 1, 0)]
    [InlineData(ShowRetryPopupDialogAndCanClose, false, 1, 0)]
    public void Requests_without_a_connection_follow_their_policy(
        SendMessageWhenSocketDisconnected policy, bool autoRetry, int dialogs, int resent)
    {
        // A policy must act alike whether the connection breaks while the request waits or was
        // gone before it was sent.
        foreach (var lostMeanwhile in new[] { true, false })
        {
            var codes = new List<ErrorCode>();
            // Ear lives as long as the test, so its list is emptied to count the dialogs of this
            // round alone.
            mHeard.Questions.Clear();
            if (!lostMeanwhile) Current.Lose("gone");
            Request.Send(new C2S_GetMails(), "mails", new Sending(policy, ShowLoading: false, autoRetry), codes.Add);
            if (lostMeanwhile) Current.Lose("gone");
            Assert.Equal([InitNetworkCommand.CODE_SOCKET_DISCONNECT], codes);
            Assert.Equal(dialogs, mHeard.Questions.Count);

            Assert.True(mStage.Until(() => Connection.SocketConnecting, 4));
            Open();
            Connection.AutoSendSavedRequestMessages();
            // Current is a new socket by now, so the first sending, which went to the old one, is
            // not counted.
            Assert.Equal(resent, Current.Sent.Count(key => key == "logic-mails"));
            // Answers what was sent again, so that no request is left waiting when the second
            // round begins.
            Reply("mails");
        }
    }

    [Theory]
    [InlineData(None, true)]
    [InlineData(ShowRetryPopupDialog, false)]
    public void A_request_keeps_its_callbacks_through_a_resend(SendMessageWhenSocketDisconnected policy, bool autoRetry)
    {
        var log = new List<string>();
        foreach (var name in new[] { "first", "second" })
        {
            // Both requests share one key, so their order in the queue alone decides which reply
            // belongs to whom, also after the resend.
            var sent = Request.Send<S2C_GetMails>(new C2S_GetMails(), "mails", _ => log.Add(name), new(policy, true, autoRetry));
            new NetworkConnectionPromise(sent).Then(() => log.Add($"after {name}"), null);
        }
        Current.Lose("gone");
        Assert.True(mStage.Until(() => Connection.SocketConnecting, 4));
        Open();
        // One press on the first question is enough to send both requests again, as the log shows.
        if (autoRetry) Connection.AutoSendSavedRequestMessages();
        else mHeard.Questions[0].onClickRightBtn!();
        mStage.Play(4);

        // The third is a push, which is for neither.
        for (var frames = 0; frames < 3; frames++) Reply("mails");
        // The callback of a request runs before the promise that was chained to it.
        Assert.Equal(["first", "after first", "second", "after second"], log);
    }

    [Fact]
    public void What_the_player_gave_up_is_not_sent_with_what_he_retries_later()
    {
        Current.Lose("gone");
        foreach (var key in new[] { "given_up", "wanted" })
        {
            Request.Send(new C2S_GetMails(), key, Sending.Covered with { Policy = ShowRetryPopupDialogAndCanClose });
            // The first request is given up before the second is made, so the retry below may find
            // only "wanted" still saved.
            if (key == "given_up") mHeard.Questions[^1].onClickCloseBtn?.Invoke();
        }
        Assert.True(mStage.Until(() => Connection.SocketConnecting, 4));
        Open();
        mHeard.Questions[^1].onClickRightBtn!();
        mStage.Play(4);
        // The filter leaves out frames of other modules, such as the login.
        Assert.Equal(["logic-wanted"], Current.Sent.Where(key => key.StartsWith("logic")));
    }

    /// <summary>
    /// The wait must not depend on the game's time scale, not even when it stands at 0, and eight
    /// hours asleep must not count as waiting.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 0)]
    [InlineData(2, 0)]
    [InlineData(1, 8)]
    public void A_request_without_an_answer_ends_the_connection_after_twenty_seconds(float speed, int hoursSlept)
    {
        OrvEngine.Time.Scale = speed;
        Request.Send(new C2S_GetMails(), "mails");
        OrvEngine.Frames.Run(seconds: 0, passed: hoursSlept * 3600);
        // Nothing happens for 19 seconds and the close comes within the next 3, so the limit lies
        // between 19 and 22.
        Assert.False(mStage.Until(() => Current.Closing, 19));
        Assert.True(mStage.Until(() => Current.Closing, 3));
        Assert.True(Connection.SocketClosing);
    }

    [Fact]
    public void An_old_connection_changes_nothing_any_more()
    {
        var old = Current;
        old.Lose("gone");
        Assert.True(mStage.Until(() => Connection.SocketConnecting, 4));
        Open();
        // A late close event from the replaced socket must not bring down the connection that took
        // its place.
        old.Lose("gone again");
        Assert.True(Connection.SocketConnected);
        Assert.NotSame(old, Current);
    }

    [Theory]
    [InlineData("1000", "Sign in")]
    [InlineData("1001", "OK")]
    public void A_session_that_the_server_ends_does_not_come_back(string reason, string button)
    {
        // The texts must be loaded before the loss, because the label of the button is compared.
        I18N.Instance.LoadLocalString();
        Current.Lose(reason);
        Assert.Equal(button, Assert.Single(mHeard.Questions).rightBtnTxt);
        // Ten seconds is well beyond the four within which the other tests see a new attempt.
        Assert.False(mStage.Until(() => Connection.SocketConnecting, 10));
    }

    [Fact]
    public void Whoever_joins_later_hears_what_becomes_of_a_request()
    {
        var log = new List<string>();
        Join("kept");
        Reply("mails");
        Join("lost");
        Current.Lose("gone");
        // There is no connection at this point, so the request has failed before the promise is
        // even made, and the promise must still tell of it.
        Join("late");
        Assert.Equal(["asked kept", "kept answered", "asked lost 9999", "lost failed", "asked late 9999", "late failed"], log);

        // Logs the request's own callback as "asked" and the promise's as "answered" or "failed",
        // so the list shows that both ran and in which order.
        void Join(string name)
        {
            var sent = Request.Send<S2C_GetMails>(new C2S_GetMails(), "mails", onReply: _ => log.Add($"asked {name}"),
                onFail: code => log.Add($"asked {name} {code}"));
            new NetworkConnectionPromise(sent).Then(() => log.Add($"{name} answered"), () => log.Add($"{name} failed"));
        }
    }

    [Fact]
    public void A_connection_that_breaks_too_often_is_given_up()
    {
        NetworkDisconnectListener.Instance.Init();
        // The loop starts at 1, so one loss fewer than the limit is followed by a reconnection.
        // With a limit of 3, two come back and the third raises the question.
        for (var i = 1; i < TableManager.GetConfig().DisconnectedCount; i++)
        {
            Lose();
            Assert.True(mStage.Until(() => Connection.SocketConnecting, 4));
            Open();
        }
        Lose();
        Assert.Single(mHeard.Questions);
        Assert.False(mStage.Until(() => Connection.SocketConnecting, 10));

        void Lose()
        {
            // Set before each loss, as the login handler registered in the constructor does
            // nothing.
            Connection.UserLogined = true;
            Current.Lose("gone");
        }
    }

    public void Dispose() => mStage.Dispose();

    /// <summary>
    /// The order matters: the login can be answered only on an open socket, and Current must
    /// already be the new one.
    /// </summary>
    void Open()
    {
        Current.Open();
        Reply("login", module: "account");
    }

    static void Ask(string sub, List<string> log, string name) => Request.Send<S2C_GetMails>(new C2S_GetMails(), sub,
        onReply: _ => log.Add(name), onFail: code => log.Add($"{name} {code}"));

    /// <summary>
    /// Module and sub form the key, such as "logic-mails". Without an error the Common field stays
    /// unset, which counts as success.
    /// </summary>
    void Reply(string sub, CommonRes? error = null, string module = "logic") => Current.Receive(new WSCommonRes
    {
        WsHeader = new() { Module = module, Sub = sub }, Common = error,
    });

    sealed class Ear : Mediator
    {
        public List<ConfirmationVO> Questions { get; } = [];

        public override void OnRegister() => On<ConfirmationVO>(ApplicationFacade.SHOW_CONFIRMATION, Questions.Add);
    }

    /// <summary>
    /// Neither Connect nor Close raises an event. The client sees a change only when the test calls
    /// Open, Receive or Lose, which keeps the order of events in the test's hand.
    /// </summary>
    sealed class Socket(string address) : IWebSocket
    {
        public event Action? Opened;
        public event Action<byte[]>? Received;
        public event Action<string>? Closed;

        public string Address => address;

        public List<string> Sent { get; } = [];

        public bool Closing { get; private set; }

        public void Connect() { }

        public void Send(byte[] frame)
        {
            // Only the header is read, so a request of any type can be noted by its key without
            // knowing its body.
            var header = HeaderParseWrapper.Parser.ParseFrom(frame).WsHeader;
            Sent.Add($"{header.Module}-{header.Sub}");
        }

        public void Close() => Closing = true;

        public void Open() => Opened?.Invoke();

        public void Receive(IMessage message) => Received?.Invoke(message.ToByteArray());

        public void Lose(string reason) => Closed?.Invoke(reason);
    }
}
