using OrvEngine;

namespace OrvTour;

/// <summary>
/// Sees at a stop of the tour that an open screen keeps in step: whatever comes between, it shows the same as one that is opened
/// anew. And that Escape leads back.
/// </summary>
sealed class InStepCheck
{
    const string LostAnswer = "lost answer";

    // After a login and at a new day the features ask the server one after the other.
    const double SecondsToAskAll = 12;

    // A request that is tried again goes out after a pause.
    const double SecondsToRetry = 4;

    const double Forever = 1000; // for an answer
    const int MostRetries = 5, MostEscapes = 12, LinesTold = 8, FirstStageAtHome = 3;

    readonly PoorLine mLine = new();
    readonly Way mWay = new();
    readonly List<string> mFindings = [];
    readonly string mStop;
    Playthrough mGame = null!;
    ScreenVisit mVisit = null!;

    // A step of the tutorial comes once, and holds the player until it is done.
    static bool IsGuided => Guide.Running != null;

    InStepCheck(string stop) => mStop = stop;

    /// <summary>What is wrong at the stop of this full name, a line for each finding.</summary>
    public static List<string> Run(Walk walk, Venue venue, string stop) =>
    [
        .. new InStepCheck(stop).Look(walk, venue, check => check.DisturbAll()),
        .. new InStepCheck(stop).Look(walk, venue, check => check.GoBack()),
    ];

    List<string> Look(Walk walk, Venue venue, Action<InStepCheck> look)
    {
        try
        {
            walk.HandOver(venue with { AfterFrame = venue.AfterFrame + mLine.Pass, OnTouch = mWay.Add }, mStop, game =>
            {
                (mGame, mVisit) = (game, new(game, mWay));
                mWay.End(game);
                look(this);
            });
        }
        catch (Exception fault)
        {
            Tell($"broke off: {(fault is PlaythroughException ? fault.Message : fault)}");
        }
        return mFindings;
    }

    void Tell(string finding) => Tell([finding]);

    // Where much is wrong with one thing, a few lines show what it is about.
    void Tell(IEnumerable<string> findings)
    {
        var lines = findings.Select(finding => $"{mStop}, {finding.ReplaceLineEndings(" ")}")
            .Where(line => !InStepExceptions.Include(line)).ToList();
        mFindings.AddRange(lines.Take(LinesTold));
        if (lines.Count > LinesTold) mFindings.Add($"{mStop}, and {lines.Count - LinesTold} lines more");
    }

    void DisturbAll()
    {
        if (IsGuided) return;
        mVisit.ClearTheView(OpenForms.Now);
        mVisit.Wait(SecondsToAskAll);
        Check("opened twice", () =>
        {
            mVisit.OpenAgain();
            return true;
        });
        Check("lost connection", () => LoseConnection(meanwhile: GoOnWithout));
        Check(LostAnswer, LoseAnswer);
        Check("new day", () => TurnTo(Period.Day));
        Check("new week", () => TurnTo(Period.Week));
    }

    /// <param name="disturb">False when nothing has come between.</param>
    void Check(string name, Func<bool> disturb)
    {
        var forms = OpenForms.Now;
        if (!disturb()) return;
        mVisit.ClearTheView(forms);
        var open = mVisit.Settled();
        if (OpenForms.Now.Forms.Count > 0 && mVisit.OpenAnew())
            Tell(open.DifferencesFrom(mVisit.Settled()).Select(difference => $"{name}: {difference}"));
        if (!forms.AreShown) mVisit.Return(forms);
        // What is pressed again on the way may be refused, but not what is sent again.
        Tell(mGame.TakeProblems().Where(problem => name == LostAnswer || !problem.Contains(" failed with "))
            .Select(problem => $"{name}: {problem}"));
    }

    bool LoseConnection(Action? meanwhile = null)
    {
        mGame.LoseConnection();
        mGame.Until(() => !IsLoggedIn);
        meanwhile?.Invoke();
        mLine.Lag = 0;
        mGame.Until(() => IsLoggedIn, seconds: 30);
        mVisit.Wait(SecondsToAskAll);
        for (var retries = 0; retries < MostRetries && mGame.Shows<ConfirmationUI>() && Hands.Press("rightBtn"); retries++)
            mVisit.Wait(SecondsToRetry);
        return true;
    }

    // On the server an hour passes, and the player gets some of all money, tickets and chests.
    void GoOnWithout()
    {
        var goods = TableManager.GetItem().Values.Where(item => item.ItemType < ItemHelper.ITEM_TYPE_SOLDIER);
        mGame.Clock.Now += TimeSpan.FromHours(1);
        mGame.Change(player => player.Bag.Add(goods.Select(item => (item.Id, 3L)), mGame.Clock.Now.ToUnixTimeMilliseconds()));
    }

    bool LoseAnswer()
    {
        mLine.Lag = Forever;
        PressMainButton();
        mVisit.Wait(1);
        if (mGame.Shows<PracticePageUI>()) Hands.Press("choice1");
        mVisit.Wait(1);
        var isLost = mLine.IsBehind && LoseConnection();
        mLine.Lag = 0;
        if (!isLost) mVisit.OpenAgain();
        Tell(Bags.Differences(mGame.ServersBag()).Select(difference => $"{LostAnswer}: {difference}"));
        return isLost;
    }

    // The largest of those that are drawn like one.
    static void PressMainButton() => Front?.Object.GetAllInChildren<Button>(inactive: false)
        .Where(button => button is { Interactable: true, Locked: false, Role: "gold" or "green" or "blue" })
        .OrderBy(button => Array.IndexOf(["gold", "green", "blue"], button.Role))
        .ThenByDescending(button => button.Object.Rect.Width * button.Object.Rect.Height)
        .FirstOrDefault(button => Hands.Press(button.Transform));

    bool TurnTo(Period period)
    {
        var end = DateTimeOffset.FromUnixTimeMilliseconds(period.EndAt(mGame.Clock.Now.ToUnixTimeMilliseconds()));
        mGame.SkipTo(end.AddSeconds(15)); // clients learn of it a little late, so that not all ask at once
        mVisit.Wait(SecondsToAskAll);
        return true;
    }

    void GoBack()
    {
        for (var presses = 0; !IsBack(); presses++)
        {
            mVisit.Wait(3);
            var (front, reach, screen) = (Front?.GetType().Name, WithinReach(), new Snapshot());
            mGame.Key("Escape");
            mVisit.Wait(5); // what goes on by itself needs no press
            var isDead = WithinReach() == reach && new Snapshot().DifferencesFrom(screen).Count == 0;
            if (!isDead && presses < MostEscapes) continue;
            Tell($"way back: Escape {(isDead ? "does nothing on" : "leads in circles at")} {front}");
            return;
        }
    }

    // Home, or the pause of a running battle. A new player has no home yet.
    static bool IsBack() => Front is HomePage or BattlePauseUI
        || IsGuided || !IsLoggedIn || PlayerProxy.Instance.CurrentLevel.Value < FirstStageAtHome;

    static string WithinReach() => string.Join(' ',
        Scenes.FindAll<UIBase>().Select(form => form.Name).Concat(Hands.WithinReach()).Append($"{Input.TextTarget != null}"));
}
