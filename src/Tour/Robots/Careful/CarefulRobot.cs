using OrvEngine;

namespace OrvTour;

/// <summary>Plays as somebody who wants to reach the road's end without paying: three sittings a day, and every errand.</summary>
sealed partial class CarefulRobot(int seed) : Robot(seed)
{
    public const int SittingsADay = 3;

    /// <summary>Enough for the road, which takes about thirty.</summary>
    public const int UsualDays = 45;

    // The Prisms that are kept for something better.
    const int PrismsKept = 300;

    // By then every feature has asked the server for its news.
    const int SecondsToArrive = 10;

    // Morning, noon and evening, by the server's clock.
    static readonly int[] sHours = [8, 14, 20];

    readonly Ledger mLedger = new();
    Errand[]? mErrands;

    /// <summary>A line of its report: one for each day, and the sums at the end.</summary>
    public event Action<string>? Told;

    public Diary Diary { get; } = new();

    /// <summary>So many sittings have gone before this one.</summary>
    public int Sitting { get; private set; }

    /// <summary>It stops when this stage is next; otherwise at the road's end.</summary>
    public int Goal { get; init; } = int.MaxValue;

    /// <summary>What it leaves undone until a defeat on the road advises it.</summary>
    public HashSet<Care> Neglected { get; init; } = [];

    public bool HasArrived => Stage >= Goal || PlayerProxy.Instance.IsLevelCompleted;

    /// <summary>Counted from 1.</summary>
    public int Day => Sitting / SittingsADay + 1;

    /// <summary>What can wait for the evening does, since the army is strongest then.</summary>
    public bool IsEvening => Sitting % SittingsADay == SittingsADay - 1;

    /// <summary>The stage that is next.</summary>
    public static int Stage => PlayerProxy.Instance.CurrentLevel.Value;

    // In the order of a sitting: first what brings something, then what spends it, then the road.
    Errand[] Errands => mErrands ??=
    [
        new SignInErrand(this), new MailErrand(this), new WarChestErrand(this), new FastMarchErrand(this),
        new ShopErrand(this), new DailyBagErrand(this), new ValuePacksErrand(this), new VaultErrand(this),
        new TollRoadErrand(this), new BeastHuntErrand(this), new ProvingGroundsErrand(this), new TowerErrand(this),
        new RingOfShieldsErrand(this), new HighRingErrand(this), new WalletErrand(this), new TriadErrand(this),
        new BoardErrand(this), new GuildErrand(this), new BannerWarErrand(this), new MarketErrand(this),
        new BannerHallErrand(this), new MusterHallErrand(this),
        new MilestonesErrand(this), new RenownErrand(this), new BagErrand(this), new ChestsErrand(this), new HeroesErrand(this),
        new AltarErrand(this), new RoadErrand(this), new OrdersErrand(this), new TargetsErrand(this),
    ];

    /// <summary>The price can be paid; in Prisms a reserve stays, unless it is a bargain.</summary>
    public static bool Affords(int item, long price, bool isBargain = false) =>
        Owned(item) >= price + (item == Prisms && price > 0 && !isBargain ? PrismsKept : 0);

    /// <summary>Plays a new account from the morning of the day that the clock shows.</summary>
    public void Run(int days)
    {
        Clock.Now = new DateTimeOffset(Clock.Now.Date, TimeSpan.Zero).AddHours(sHours[0]);
        // Nothing is left to the speed of threads, or the same seed would take another course.
        Clock.Ticks = false;
        Told?.Invoke(Diary.DayHeader);
        Run(clearedLevels: 0, days * SittingsADay);
        foreach (var line in Diary.Summary().Concat(mLedger.Tables(Day))) Told?.Invoke(line);
    }

    /// <summary>What the bag has gained and lost since the last booking stands under this name.</summary>
    public void Book(string source) => mLedger.Book(Day, source, ServersBag());

    /// <summary>Neglects no longer what a defeat advises, and sees at once to what is done away from the battle.</summary>
    public void Heed(IEnumerable<int> advice)
    {
        var known = Neglected.Count;
        Neglected.ExceptWith(advice.Select(way => (Care)way));
        if (Neglected.Count < known) AttendQuickOnes();
    }

    public void AttendQuickOnes() => Attend(errand => errand.IsQuick);

    protected override bool IsDone => HasArrived;

    protected override int NextSeed() => Chance.Next();

    protected override TimeSpan Absence() =>
        new TimeOnly(sHours[++Sitting % SittingsADay], 0) - TimeOnly.FromTimeSpan(Clock.Now.TimeOfDay);

    protected override void Sit()
    {
        ComeHome();
        Look(SecondsToArrive);
        ComeHome();
        Book("Login");
        var stage = Stage;
        Attend(_ => true);
        // The road has opened doors and paid, and the orders have too.
        if (Stage > stage) Attend(errand => errand is not RoadErrand);
        foreach (var task in SevenDayDataManager.Instance.Data?.Tasks ?? [])
            Diary.Targets[task.ID] = (task.Count, TaskInfo.Find(task.ID)!.Target);
        if (IsEvening || HasArrived) Told?.Invoke(Diary.DayLine(Day));
    }

    void Attend(Func<Errand, bool> isWanted)
    {
        foreach (var errand in Errands)
            if (isWanted(errand) && errand.IsDue) Attend(errand);
    }

    // One errand that fails does not cost the others their turn.
    void Attend(Errand errand)
    {
        mPresses = 0;
        try
        {
            errand.Run();
        }
        catch (PlaythroughException) when (IsLed)
        {
            // The tutorial has cut in, and comes first. The errand is due again in the next sitting.
        }
        catch (PlaythroughException fault)
        {
            Report($"{errand.Name}: {fault.Message}");
        }
        ComeHome();
        Book(errand.Name);
    }
}
