using OrvEngine;
using OrvSDK;
using R3;

namespace OrvTour;

/// <summary>Draws cards, lines the army up and fights stage after stage, until one holds it up.</summary>
sealed class RoadErrand(CarefulRobot robot) : Errand
{
    // A new stage is tried more often than one that has beaten the army before.
    const int TriesAtNewStage = 3, TriesAtWall = 2;

    // The dearest cards of which so many can be bought: ten draws a day fill an order.
    const int DrawsInSitting = 3;

    const int Tiers = 4, SecondsToDeal = 2;

    public override bool IsDue => !robot.HasArrived;

    static DrawCardDataManager Draws => DrawCardDataManager.Instance;

    public override void Run()
    {
        var spends = true;
        while (IsDue && Conquer(CarefulRobot.Stage, spends))
        {
            spends = false;
            robot.AttendQuickOnes();
        }
    }

    static int PriceOf(int tier) => ItemHelper.ParseItemStrToDict(
        TableManager.GetSoldierDrawCardByID(GameConstant.CARD_BAG_BEGIN_INDEX + tier)!.Price)[Coins];

    bool Conquer(int stage, bool spends)
    {
        var diary = robot.Diary;
        var tries = diary.Armies.ContainsKey(stage) ? TriesAtWall : TriesAtNewStage;
        for (var tried = 0; tried < tries; tried++)
        {
            robot.EnterStage();
            // The tutorial has fought it on the way.
            if (CarefulRobot.Stage > stage) return true;
            Draw(isNeeded: spends || tried > 0);
            robot.LineUp();
            var isFirst = diary.Armies.TryAdd(stage, Warband.Now());
            // The battle's own clock goes on while the winners cheer.
            var seconds = 0f;
            using var end = EventManager.GetEvent<GameEvents.BattleOver>().Subscribe(_ => seconds = Battle.Instance.Timer);
            var won = robot.Fight();
            var attempt = Diary.Attempt.Now(robot.Sitting, stage, isFirst, won, seconds);
            diary.Attempts.Add(attempt);
            robot.ComeHome();
            robot.Book(Name);
            if (won) return true;
            robot.Heed(attempt.Advice);
        }
        return false;
    }

    // A newcomer's cards are always worth their price; later the money waits for dearer ones while the army wins.
    void Draw(bool isNeeded)
    {
        var tier = Enumerable.Range(0, Tiers).LastOrDefault(tier => CarefulRobot.Affords(Coins, DrawsInSitting * PriceOf(tier)));
        while (robot.FollowTo<MainBattleUI>() && Wants())
        {
            robot.Do("cardBtn");
            if (Scenes.Find<OpenCardBattleUI>() is { } choice) Choose(choice, tier);
            else if (Scenes.Find<LuckyTimeBattleUI>() is { } lucky) PickBest(lucky);
            robot.BackTo<MainBattleUI>();
        }
        robot.Book("Draws");

        bool Wants() => Draws.IsLucky
            || (Draws.IsNewcomer ? Draws.CheckRedPoint() : isNeeded && CarefulRobot.Affords(Coins, PriceOf(tier)));
    }

    // Only the cards beside the front one can be tapped.
    void Choose(OpenCardBattleUI choice, int tier)
    {
        for (var turns = 0; turns < Tiers; turns++)
        {
            var front = choice.cardList.FindIndex(card => card.select.Active);
            if (front == tier) break;
            Hands.TapPixel(Screen.WorldToScreen(choice.cardList[front + Math.Sign(tier - front)].touchArea.Rect.Middle));
            robot.Look();
        }
        robot.Do(choice.selectBtnImage);
    }

    void PickBest(LuckyTimeBattleUI lucky)
    {
        var best = lucky.cardScriptList.MaxBy(card => RankIds.PowerOf(card.GetTemplateID()))!;
        robot.Look(SecondsToDeal);
        robot.Do(best.cardTouchImage);
        robot.Until(() => lucky.closeTipObject.Active);
    }
}
