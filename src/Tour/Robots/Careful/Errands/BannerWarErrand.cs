namespace OrvTour;

/// <summary>Enrols the guild as soon as the robot is an officer, fights, and opens the boxes.</summary>
sealed class BannerWarErrand(CarefulRobot robot) : ContestErrand<GuildArenaPage>(robot, "guild")
{
    // The war may begin at any time of the day.
    public override bool IsDue => War.CheckGuildUnEnroll() || War.CheckHasLeftChallengeTimes() && War.ActivityInfo!.CanJoin;

    protected override int Chances => War.RemainingChance;

    protected override IEnumerable<int> Rivals => War.ChallengeTargets.Select(rival => rival.CombatEFT);

    static GuildArenaProxy War => GuildArenaProxy.Instance;

    protected override void Visit()
    {
        Robot.Enter<GuildPageUI>(VenturesBuilding.guild);
        Robot.Do("btnActivity");
        Robot.Do("btn");
        if (Robot.Try("btnConfirm")) return;
        RenewDefence();
        FightAll();
        Robot.ClaimTasks<GuildArenaPage>();
    }
}
