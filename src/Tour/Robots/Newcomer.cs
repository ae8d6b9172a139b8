using OrvEngine;

namespace OrvTour;

/// <summary>
/// Plays as a new player does: follows the hand, and advice after a defeat, and otherwise buys cards, merges and fights. After
/// some defeats the night is over, and the War Chest full.
/// </summary>
sealed class Newcomer(Playthrough game)
{
    // Between two moves. A step that cannot be done is given up sooner.
    const double SecondsToLook = 1.3, HoursOfNight = 10;

    const int MostMovesForStage = 300, DefeatsADay = 3;

    // What leads on from a popup or a result; the first that is within reach is pressed, and Escape where none is.
    static readonly string[] sWaysOn =
        ["okBtn", "getBtn", "claimBtn", "confirmBtnImage", "nextBtn", "retryBtn", "goBtn", "btnSpin", "btnNext"];

    int mDefeats;
    bool mWasAway;

    /// <summary>The steps that have been seen, in their order; one that comes again at once counts once.</summary>
    public List<int> Seen { get; } = [];

    /// <summary>Before each move.</summary>
    public Action? Looks { get; set; }

    /// <summary>Fights are won at once, unless the tutorial has still to show the hero's skill.</summary>
    public bool Hurries { get; init; }

    static bool IsAtRest => Front is HomePage && Guide.Running is null or GuideStep.HomeHint or GuideStep.HomeBattle;

    /// <summary>Plays until this stage is next and nothing more is asked on the home page.</summary>
    public void PlayTo(int stage) => PlayUntil(() => PlayerProxy.Instance.CurrentLevel.Value >= stage && IsAtRest);

    public void PlayUntil(Func<bool> isDone)
    {
        var (reached, moves) = (0, 0);
        while (true)
        {
            game.Play(SecondsToLook);
            Looks?.Invoke();
            if (Guide.Running is { } step && Seen.LastOrDefault() != step) Seen.Add(step);
            if (isDone()) return;
            var next = PlayerProxy.Instance.CurrentLevel.Value;
            (reached, moves) = next > reached ? (next, 0) : (reached, moves + 1);
            game.Until(() => moves < MostMovesForStage, seconds: 0); // fails with what is on the screen
            Move();
        }
    }

    public void Move()
    {
        if (Scenes.Find<ConfirmationUI>() != null) Hands.Press("rightBtn");
        else if (Scenes.Find<CartoonUI>() != null) Hands.Press("blackImg");
        else if (Hands.Press("guideTriggerBtn")) return;
        else if (Scenes.Find<GuideTips>() is { content.Active: true } tips) Follow(tips);
        else if (Front is MainBattleUI screen) Fight(screen);
        else if (Front is BattleLoseUI) Recover();
        else if (Front is LuckyTimeBattleUI lucky) Hands.Press(lucky.closeTipObject.Active ? "closeTipObject" : "cardTouchImage");
        else if (Front is CampUI && CampManager.Instance.CanFieldWaitingCard()) game.Press<SoldierCardUI>();
        else if (Front is HomePageGoldCollect && mWasAway) mWasAway = !Hands.Press("collectButton");
        else if (Front is HomePage && mWasAway && Hands.Press("boxButton")) return;
        else if (Front is HomePage) Hands.Press("fightBtn");
        else if (Front?.currentUIType.type == UIFormType.Fixed) Hands.Press("buttonList3");
        else if (!sWaysOn.Any(name => Hands.Press(name))) game.Key("Escape");
    }

    void Follow(GuideTips tips)
    {
        var step = Guide.Running;
        Hands.TapPixel(Screen.WorldToScreen(tips.spot.Position));
        game.Play(SecondsToLook / 2);
        // The chest may have nothing to collect yet.
        if (step == GuideStep.CollectGold && Guide.Running == step) game.Key("Escape");
    }

    // Takes another piece of advice each time.
    void Recover()
    {
        var advice = Scenes.FindAll<BattleLoseItem>().ToList();
        mWasAway = ++mDefeats % DefeatsADay == 0;
        if (mWasAway) game.StartAgain(later: TimeSpan.FromHours(HoursOfNight));
        else if (advice.Count == 0 || !Hands.Press(advice[mDefeats % advice.Count].adviceBtn.Transform)) Hands.Press("nextBtn");
    }

    void Fight(MainBattleUI screen)
    {
        if (screen.SoldierLoadCompleted) LineUp();
        else if (Battle.Instance is not { Running: true, IsOver: false }) return;
        else if (Hurries && Guide.IsCompleted(GuideStep.FirstSkill))
            game.EndFight(won: true);
        else if (!Guide.IsCompleted(GuideStep.FirstSkill) || !Hands.Press("heroAblityIdleEffectObj")) Hands.Press("reinforceBtn");
    }

    static void LineUp()
    {
        var draws = DrawCardDataManager.Instance;
        var mergeable = CampManager.Instance.GetAllCanMergeFormationCells().ToList();
        if (Guide.IsCompleted(GuideStep.FirstMerge) && mergeable is [var one, var equal, ..])
            Hands.Drag(one.Pixel(), equal.Pixel());
        else if (draws.IsNewcomer && draws.CheckRedPoint()) Hands.Press("cardBtn");
        else if (!Hands.Press("fightBtn")) Hands.Press("fightBtnInOneByOneMode");
    }
}
