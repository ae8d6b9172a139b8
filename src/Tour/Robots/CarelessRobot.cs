using OrvEngine;

namespace OrvTour;

/// <summary>Presses whatever is within reach, while connections break, the game is killed and the clock jumps.</summary>
sealed class CarelessRobot : Robot
{
    const int TicketType = 12;

    // Won stages with which every door is open.
    const int AllOpen = 60;

    static readonly string[] sWords = ["", " ", "Wren", "7", "-1", "99999999999", "<b>{0}</b> <%num%>", "Ünï'\"\\%", new('W', 300)];

    // Some moves come before the last one has been answered, and some after a fight has had time to go on.
    static readonly double[] sPauses = [.02, .05, .2, .4, .4, .7, .7, 1, 1, 1.5, 4];

    // The last is longer than the client waits for an answer.
    static readonly double[] sLags = [0, 0, 0, 0, 0, 0, 0, .1, .3, .3, 1, 1, 3, 25];

    static readonly string[] sExits = ["close", "back", "buttonList"];

    static readonly int[] sMoney = [Coins, Prisms, Tarnstone, Merit];

    readonly PoorLine mLine = new();

    // A popup may have one control only, which leads nowhere.
    string mLastPressed = "";
    bool mIsBored;

    public CarelessRobot(int seed, Venue venue) : base(seed) =>
        Venue = venue with { AfterFrame = venue.AfterFrame + mLine.Pass };

    public int MovesInSitting { get; init; } = 400;

    /// <summary>The keys of the requests that have been sent.</summary>
    public IReadOnlySet<string> Sent => mLine.Sent;

    // The poor meet the refusals, and the rich what lies behind the prices.
    protected override void Equip(OrvServer.Player player)
    {
        var wealth = OneOf<long>(0, 2_000, 200_000);
        player.Bag.Add(sMoney.Select(money => (money, wealth)), Clock.Now.ToUnixTimeMilliseconds());
        if (player.CurrentLevel <= AllOpen) return;
        // Chance alone would seldom lead into a guild or through the wallet's checks.
        if (OneOf(true, false)) player.JoinTriad();
        OneOf<Action>(() => Server.Game.Lead(player), () => Server.Game.Join(player), () => { })();
    }

    protected override TimeSpan Absence() => TimeSpan.FromHours(OneOf(0, .1, 3, 8, 24, 24 * 8, 24 * 32) * Chance.NextDouble());

    protected override void Sit()
    {
        if (IsLoggedIn && OneOf(true, false)) After(Inherit(), seconds: 10);
        for (var move = 0; move < MovesInSitting; move++)
        {
            After(Move(), OneOf(sPauses));
            if (Host.Quitting) Restart(TimeSpan.Zero, killed: false);
            if (!mLine.IsBehind || Chance.Next(10) == 0) mLine.Lag = OneOf(sLags);
        }
        mLine.Lag = 0;
    }

    T OneOf<T>(params T[] choices) => choices[Chance.Next(choices.Length)];

    string Move() => Chance.Next(1000) switch
    {
        < 1 => Kill(),
        < 7 => JumpClock(),
        < 11 => BreakConnection(),
        < 15 => LookAway(),
        < 21 => TakeStock(),
        < 24 => MarchOn(),
        < 50 => Escape(),
        < 100 => Pull(),
        < 150 => TapAnywhere(),
        < 600 when Input.TextTarget != null => TypeAnything(),
        < 400 when Battle.Instance is { Running: true, IsOver: false } => Watch(),
        _ when mIsBored => WalkAway(),
        _ => PressAnything(),
    };

    string PressAnything()
    {
        if (PressLeastUsed(Reluctance) is not { } pressed) return "finds nothing to press";
        var name = NameOf(pressed);
        (mIsBored, mLastPressed) = (name == mLastPressed, name);
        Play((TouchFrames + OneOf(-.5, 2)) * GameHost.FrameSeconds);
        // Mishaps do most harm while a request is on its way, or its answer.
        var isOnItsWay = MainThread.IsAwaiting || mLine.IsBehind;
        return Chance.Next(100) switch
        {
            < 2 when isOnItsWay => $"{name} and {Kill()}",
            < 15 when isOnItsWay => $"{name} and {BreakConnection()}",
            >= 90 when pressed.Running && Hands.Press(pressed.Transform) => $"{name} twice",
            _ => mLine.IsBehind ? $"{name}, answered {mLine.Lag} s late" : name,
        };
    }

    // The way out comes last, or the robot would leave most pages before it has tried them. So do the many cells of items.
    double Reluctance(Component control) => 2 * Chance.NextDouble()
        + (sExits.Any(exit => control.Name.Contains(exit, StringComparison.OrdinalIgnoreCase)) ? 1 : 0)
        + (control.Name == "frameBg" ? 1.5 : 0);

    // A walk's account owns only what its pictures need. The new login brings the rest.
    string Inherit()
    {
        var tickets = TableManager.GetItem().Values.Where(item => item.ItemType == TicketType).Select(item => (item.Id, 20L));
        Change(player => player.Bag.Add(sMoney.Select(money => (money, 60_000L)).Concat(tickets), now: 0));
        LoseConnection();
        return "inherits";
    }

    string WalkAway()
    {
        mIsBored = false;
        return OneOf(Escape, TapAnywhere)();
    }

    string TapAnywhere()
    {
        var pixel = AnyPixel();
        Hands.TapPixel(pixel);
        return $"taps {pixel:0}";
    }

    string Pull()
    {
        var (from, to, hold) = (AnyPixel(), AnyPixel(), OneOf(0, 0, .6f));
        Hands.Drag(from, to, hold);
        Play(hold + Hands.DragSeconds);
        return $"drags {from:0} to {to:0}";
    }

    // The next login would wipe out a difference between the bags.
    string TakeStock()
    {
        mLine.Lag = 0;
        CheckAtHome();
        return "takes stock";
    }

    string MarchOn()
    {
        TakeStock();
        var newcomer = new Newcomer(this) { Hurries = true };
        for (var moves = Chance.Next(40); moves > 0; moves--)
        {
            newcomer.Move();
            After("marches on", seconds: 1);
        }
        return "stops marching";
    }

    string Escape()
    {
        Key("Escape");
        return "Escape";
    }

    string TypeAnything()
    {
        var words = Front is AccountDeleteUI && OneOf(true, false) ? TableManager.GetConfig().DeleteCheckText : OneOf(sWords);
        Hands.Type(words);
        return $"types {words.Length} letters";
    }

    string Watch()
    {
        Play(Chance.Next(15));
        if (Chance.Next(3) > 0 || Battle.Instance is not { Running: true, IsOver: false }) return "watches";
        // By its own skill it would hardly see what follows a victory.
        this.EndFight(won: true);
        return "is lucky";
    }

    string BreakConnection()
    {
        LoseConnection();
        return "loses the connection";
    }

    string Kill()
    {
        Restart(Absence(), killed: true);
        return "is killed";
    }

    string LookAway()
    {
        Host.Interrupt(true);
        Play(OneOf(sPauses));
        Host.Interrupt(false);
        return "looks away";
    }

    string JumpClock()
    {
        var jump = Absence() * OneOf(1, 1, 1, -1);
        MoveClock(jump);
        return $"the clock jumps by {jump}";
    }
}
