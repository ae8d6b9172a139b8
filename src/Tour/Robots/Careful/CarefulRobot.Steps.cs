using System.Numerics;
using OrvEngine;

namespace OrvTour;

// The steps that errands share.
sealed partial class CarefulRobot
{
    // After a press, until its answer has come and the screen has come to rest.
    const double SecondsToLook = .7;

    const int MostMoves = 300, MostPulls = 12, LongestFight = 400;

    // In one errand, which needs a few dozen.
    const int MostPresses = 1000;

    // Steps of the mouse wheel: less than any list is high, and more than any is long.
    const int Leaf = 2, WholeList = 1000;

    // What closes a popup and spends nothing; the first that is within reach is pressed, and Escape where none is.
    static readonly string[] sWaysOn =
        ["claimBtn", "confirmBtnImage", "jumpBtn", "continueBtn", "okBtn", "getBtn", "leaveBtn", "nextBtn", "btnNext"];

    int mPresses;

    static bool IsAsked => Scenes.Find<ConfirmationUI>() != null;

    // Two hints stay on the home page for as long as the player does.
    static bool IsLed => Guide.Running is not (null or GuideStep.HomeHint or GuideStep.HomeBattle);

    /// <summary>The form is in front, and no question lies on it.</summary>
    public static bool Faces<TForm>() where TForm : UIBase => Front is TForm && !IsAsked;

    public void Look(double seconds = SecondsToLook) => After("looks", seconds);

    /// <summary>Presses a control as soon as it is within reach, and looks what comes of it.</summary>
    public void Do(string name, int skip = 0)
    {
        Press(name, skip);
        SeeWhatComesOf(name);
    }

    /// <summary>The same for a thing that has been found; its list is pulled until it is in sight.</summary>
    public void Do(Component thing)
    {
        for (var pulls = 0; !Hands.Press(thing.Transform); pulls++)
        {
            if (pulls == MostPulls) throw Failure($"{thing.Name} is out of reach.");
            PullTowards(thing);
        }
        SeeWhatComesOf(thing.Name);
    }

    /// <summary>Presses a control if it is within reach now.</summary>
    public bool Try(string name, int skip = 0)
    {
        if (!Hands.Press(name, skip)) return false;
        SeeWhatComesOf(name);
        return true;
    }

    /// <summary>Presses the first thing of a kind that fits, if one is within reach now.</summary>
    public bool Try<T>(Func<T, bool> fits) where T : Component
    {
        if (!Scenes.FindAll<T>().Any(thing => fits(thing) && Hands.Press(thing.Transform))) return false;
        SeeWhatComesOf(typeof(T).Name);
        return true;
    }

    /// <summary>Says yes to the question on the screen, if there is one.</summary>
    public bool Agree() => IsAsked && Try("rightBtn");

    /// <summary>Closes rewards, results and whatever else lies in front of a form, and follows the tutorial.</summary>
    public TForm BackTo<TForm>() where TForm : UIBase =>
        TryBackTo<TForm>() ? (TForm)Front! : throw Failure($"No way leads back to {typeof(TForm).Name}.");

    /// <summary>The same; false where that has led home instead.</summary>
    public bool TryBackTo<TForm>() where TForm : UIBase
    {
        MoveOnUntil(() => Faces<TForm>() || Faces<HomePage>());
        return Front is TForm;
    }

    /// <summary>Does what the tutorial asks, if anything; true when this form is in front after that.</summary>
    public bool FollowTo<TForm>() where TForm : UIBase
    {
        MoveOnUntil(() => true);
        return Faces<TForm>();
    }

    /// <summary>Leafs through a list from its beginning until a cell that fits is there.</summary>
    public T Find<T>(ScrollView list, Func<T, bool> fits) where T : Component
    {
        for (var leaves = 0; leaves < MostMoves; leaves++)
        {
            var cells = Scenes.FindAll<T>().Where(cell => cell.Object.GetInParents<ScrollView>() == list);
            if (cells.FirstOrDefault(fits) is { } found) return found;
            Scroll(list, leaves == 0 ? -WholeList : Leaf);
        }
        throw Failure($"{list.Name} does not show the {typeof(T).Name} that is wanted.");
    }

    public T Find<T>(LoopList list, int index) where T : Component => Find<T>(list, cell => cell.Object == list.RowAt(index));

    /// <summary>Presses the cell of a list that fits.</summary>
    public void Seek<T>(ScrollView list, Func<T, bool> fits) where T : Component => Do(Find(list, fits));

    /// <summary>Claims the tasks that are done in a form, and the chests that their points have reached.</summary>
    public void ClaimTasks<TForm>() where TForm : UIBase
    {
        while (Try("receiveBtn") || Try<PointChestCell>(chest => chest.boxCanClaim.Active))
        {
            Look();
            BackTo<TForm>();
        }
    }

    /// <summary>Goes into the next stage of the road.</summary>
    public void EnterStage() => Enter<MainBattleUI>(() =>
    {
        Do("fightBtn");
        // Late on the road a question takes the first press.
        if (Front is RateUsAsk && ComeHome() is { } home) Do(home.fightBtn);
    });

    /// <summary>Brings the strongest troops and hero onto the field of the battle that has been asked for.</summary>
    public void LineUp()
    {
        UntilArmies();
        MoveOnUntil(() => Faces<MainBattleUI>() || Front is ResultSheet);
        if (Front is MainBattleUI { SoldierLoadCompleted: true }) new Quartermaster(this).LineUp();
    }

    public HomePage ComeHome()
    {
        MoveOnUntil(() => IsAtHome && !IsAsked);
        return (HomePage)Front!;
    }

    /// <summary>Goes through a door from the home page. Where the tutorial leads elsewhere, it follows and comes again.</summary>
    public TForm Enter<TForm>(Action door) where TForm : UIBase
    {
        for (var tries = 0; tries < MostPulls; tries++)
        {
            ComeHome();
            try
            {
                door();
                Until(() => Shows<TForm>() || IsLed);
            }
            catch (PlaythroughException) when (IsLed)
            {
                continue;
            }
            Look();
            MoveOnUntil(() => Faces<TForm>() || Faces<HomePage>());
            if (Front is TForm form) return form;
        }
        throw Failure($"{typeof(TForm).Name} does not stay open.");
    }

    public TForm Enter<TForm>(MainChromeTap tab) where TForm : UIBase => Enter<TForm>(() => Do($"buttonList{(int)tab}"));

    public TForm Enter<TForm>(VenturesBuilding building) where TForm : UIBase => Enter<TForm>(() =>
    {
        Do($"buttonList{(int)MainChromeTap.Venture}");
        Press<VenturesItem>(item => item.building == building);
    });

    /// <param name="type">One of <see cref="ChallengeEntry"/>.</param>
    public TForm EnterChallenge<TForm>(string type) where TForm : UIBase => Enter<TForm>(() => this.OpenChallenge(type));

    /// <param name="key">A function of the table "sidebar".</param>
    public TForm EnterSide<TForm>(string key) where TForm : UIBase => Enter<TForm>(() => Do(SideButton(key)!.itemBtn));

    /// <summary>The button of the home page; null while it is not there.</summary>
    public static HomeSidebarItem? SideButton(string key) =>
        Scenes.FindAll<HomeSidebarItem>().FirstOrDefault(item => item.FuncKey == key);

    /// <summary>Lines up for the battle that has been asked for, and fights it. Its result stays on the screen.</summary>
    /// <returns>Whether the result is a good one.</returns>
    public bool Fight()
    {
        LineUp();
        if (Front is MainBattleUI { SoldierLoadCompleted: true } screen)
            Do(screen.fightBtn.Object.Active ? screen.fightBtn : screen.fightBtnInOneByOneMode);
        for (var seconds = 0; !Shows<ResultSheet>(); seconds++)
        {
            if (seconds == LongestFight) throw Failure("The fight does not end.");
            // A contest that has ended meanwhile sends its fighters away.
            if (IsAsked || !LoadBattleSceneCommand.fighting) return false;
            if (IsLed) new Newcomer(this).Move();
            else if (Front is MainBattleUI fight) Command(fight);
            After("fights", seconds: 1);
        }
        Look();
        return Scenes.Find<ResultSheet>()!.wonRibbon.Active;
    }

    // Skills and reinforcements are left to the switch as soon as there is one.
    static void Command(MainBattleUI fight)
    {
        if (!fight.autoReinforceBtn.Object.Active) Hands.Press("heroAblityIdleEffectObj");
        else if (!fight.autoReinforceBtn.IsOn) Hands.Press(fight.autoReinforceBtn.Transform);
    }

    void SeeWhatComesOf(string pressed)
    {
        // A screen may go on offering what the server refuses.
        if (++mPresses > MostPresses) throw Failure($"There is no end to pressing {pressed}.");
        After(pressed, SecondsToLook);
    }

    void MoveOnUntil(Func<bool> isThere)
    {
        for (var moves = 0; IsLed || !isThere(); moves++)
        {
            if (moves == MostMoves) throw Failure("No way leads on.");
            After(MoveOn(), SecondsToLook);
        }
    }

    string MoveOn()
    {
        if (Front == null && !Shows<CartoonUI>()) return "waits";
        if (IsLed || Stage < FirstStageAtHome) new Newcomer(this).Move();
        else if (IsAsked) return Hands.Press("leftBtn") || Hands.Press("rightBtn") ? "declines" : "waits";
        else if (Front is HomePage or RewardedVideoUI) return "waits";
        else if (Front?.currentUIType.type == UIFormType.Fixed) Hands.Press("buttonList3");
        else if (Front is LuckyWheelUI && (Hands.Press("btnSpin") || Hands.Press("btnSpinRV"))) return "spins";
        else if (Front?.currentUIType.type == UIFormType.PopUp && sWaysOn.Any(name => Hands.Press(name))) return "closes";
        else if (Front is not MainBattleUI || !Hands.Press("backBtn")) Key("Escape");
        return "moves on";
    }

    static Vector2 PixelOf(Component thing) => Screen.WorldToScreen(thing.Object.Rect.Middle);

    void PullTowards(Component thing)
    {
        if (thing.Object.GetInParents<ScrollView>() is { } list)
        {
            var way = (PixelOf(thing) - PixelOf(list)) / Screen.Scale / ScrollView.WheelStep;
            Scroll(list, list.Vertical ? -way.Y : way.X);
        }
        Look();
    }

    // With the wheel: a list that was pulled runs on, and the next tap would only halt it.
    void Scroll(ScrollView list, float stepsOn)
    {
        Input.FeedMove(0, PixelOf(list));
        Input.FeedWheel(-stepsOn);
        After("scrolls", seconds: .1);
    }
}
