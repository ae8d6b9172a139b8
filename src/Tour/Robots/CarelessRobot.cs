using OrvEngine;

namespace OrvTour;

/// <summary>Presses whatever is within reach, while connections break, the game is killed and the clock jumps.</summary>
sealed class CarelessRobot(int seed) : Robot(seed)
{
    const int MovesInSitting = 400;

    static readonly string[] sWords = ["", " ", "Wren", "7", "-1", "99999999999", "<b>{0}</b> <%num%>", "Ünï'\"\\%", new('W', 300)];

    // Some moves come before the last one has been answered, and some after a fight has had time to go on.
    static readonly double[] sPauses = [.02, .05, .2, .4, .4, .7, .7, 1, 1, 1.5, 4];

    static readonly int[] sMoney = [GameConstant.ITEM_TYPE_COIN, GameConstant.ITEM_TYPE_DIAMOND, GameConstant.ITEM_TYPE_TARNSTONE];

    // What has been pressed seldom is preferred; otherwise the robot would hardly get past the first pages.
    readonly Dictionary<string, int> mPresses = [];

    // The poor meet the refusals, and the rich what lies behind the prices.
    protected override void Equip(OrvServer.Player player)
    {
        var wealth = OneOf<long>(0, 2_000, 200_000);
        player.Bag.Add(sMoney.Select(money => (money, wealth)), Clock.Now.ToUnixTimeMilliseconds());
    }

    protected override TimeSpan Absence() => TimeSpan.FromHours(OneOf(0, .1, 3, 8, 24, 24 * 8, 24 * 32) * Chance.NextDouble());

    protected override void Sit()
    {
        for (var move = 0; move < MovesInSitting; move++)
        {
            After(Move(), OneOf(sPauses));
            if (Host.Quitting) Restart(TimeSpan.Zero, killed: false);
        }
    }

    static string NameOf(Component control) => $"{control.Object.GetInParents<UIBase>()?.GetType().Name}/{control.Name}";

    T OneOf<T>(params T[] choices) => choices[Chance.Next(choices.Length)];

    string Move() => Chance.Next(1000) switch
    {
        < 2 => Kill(),
        < 5 => JumpClock(),
        < 12 => $"{PressAnything()} and {BreakConnection()}",
        < 24 => TakeStock(),
        < 50 => Escape(),
        < 100 => Pull(),
        < 150 => TapAnywhere(),
        < 600 when Input.TextTarget != null => TypeAnything(),
        < 400 when Battle.Instance is { Running: true, IsOver: false } => Watch(),
        _ => PressAnything(),
    };

    string PressAnything()
    {
        if (PressAny(control => Chance.NextDouble() * (1 + mPresses.GetValueOrDefault(NameOf(control)))) is not { } pressed)
            return "finds nothing to press";
        var name = NameOf(pressed);
        mPresses[name] = mPresses.GetValueOrDefault(name) + 1;
        if (Chance.Next(10) > 0) return name;
        Play(2 * GameHost.FrameSeconds);
        return !pressed.Running || !Hands.Press(pressed.Transform) ? name : $"{name} twice";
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
        CheckAtHome();
        return "takes stock";
    }

    string Escape()
    {
        Key("Escape");
        return "Escape";
    }

    string TypeAnything()
    {
        var words = OneOf(sWords);
        Hands.Type(words);
        return $"types {words.Length} letters";
    }

    string Watch()
    {
        Play(Chance.Next(15));
        return "watches";
    }

    // A request of the last press may be on its way, or its answer.
    string BreakConnection()
    {
        Play(Chance.Next(4) * GameHost.FrameSeconds);
        if (long.TryParse(Global.UserId, out var player)) Server.EndSession(player, "lost");
        return "loses the connection";
    }

    string Kill()
    {
        var last = PressAnything();
        Play(Chance.Next(4) * GameHost.FrameSeconds);
        Restart(Absence(), killed: true);
        return $"{last} and is killed";
    }

    string JumpClock()
    {
        var jump = Absence() * OneOf(1, 1, 1, -1);
        Clock.Now += jump;
        return $"the clock jumps by {jump}";
    }
}
