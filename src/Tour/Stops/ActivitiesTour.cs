/*
 * Walks through the events behind the home page's side buttons, and the wheel that comes up on
 * entering a battle. Each scenario shapes its player in AtHome and then presses its way in. The
 * two sets of targets share OnThirdDay, which differs between them only in the set it starts.
 */
using OrvServer;

namespace OrvTour;

sealed class ActivitiesTour : Tour
{
    const string Events = "prefab_side_btn_activity";

    public void SignIn()
    {
        AtHome(clearedLevels: 20, player => player.SignedDays = 2);
        Press(Events);
        See<CommonRewardUI>("reward", after: 2);
        Key("Escape");
        See<SignUI>();
    }

    public void Targets()
    {
        AtHome(clearedLevels: 25, player => OnThirdDay(player, secondSet: false));
        Press(Events);
        See<ActivityMainUI>("first_day");
        Press("dayList3");
        See<SevenDayTaskUI>("third_day");
    }

    public void SecondTargets()
    {
        AtHome(clearedLevels: 80, player => OnThirdDay(player, secondSet: true));
        Press(Events);
        Press("btnBox", skip: 4);
        See<SevenDayTaskUI>();
    }

    public void Muster()
    {
        AtHome(clearedLevels: 32);
        Press("prefab_side_btn_web_activity");
        See<WebActivityTipsUI>();
        Press("goBtn");
        See<PracticePageUI>();
    }

    public void Wheel()
    {
        AtHome(clearedLevels: 22, (WheelToken, 1));
        EnterBattle();
        See<LuckyWheelUI>("ready");
        Press("btnSpin");
        See<LuckyWheelUI>("turning");
        See<CommonRewardUI>("prize");
        Key("Escape");
        See<LuckyWheelUI>("once_more");
    }

    /// <summary>
    /// Signs the player in for today and starts the targets two days before now. The starting day
    /// counts as the first, so a start on the 1st makes the 3rd day three. Both dates come from the
    /// game's clock, which the scenarios can move.
    /// </summary>
    void OnThirdDay(Player player, bool secondSet)
    {
        player.LastSignDay = GameDay.DayOf(Clock.Now.ToUnixTimeMilliseconds());
        player.Targets = new(secondSet, Clock.Now.AddDays(-2).ToUnixTimeMilliseconds());
        (player.Targets.Progress.Score, player.Targets.Progress.ClaimedBoxes) = (130, ["ps_1", "pn_1"]);
    }
}
