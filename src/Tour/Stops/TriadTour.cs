/*
 * Walks the Triad Ring as a player who has not joined it, as a newcomer in a first fight, as a
 * veteran with wins and logs, and just after a season's end. The walks start the game with AtHome,
 * so the record and the clock have to be ready by then. Most go on through the challenge entry;
 * OnlyOneHero enters its battle directly.
 */
using OrvServer;

namespace OrvTour;

/// <summary>The Triad Ring.</summary>
sealed class TriadTour : Tour
{
    /// <summary>
    /// The won stages of the players here. OnlyOneHero also adds it to LEVEL_MAIN_ID_START to get
    /// the id of the level that it enters.
    /// </summary>
    const int Stage = 70;

    public void WithoutWalletHero()
    {
        AtHome(Stage);
        this.OpenChallenge(ChallengeEntry.NFTARENA);
        See<ArenaNFTAdmissibilityTips>();
    }

    public void FirstFight()
    {
        AtHome(Stage, player => player.JoinTriad());
        this.OpenChallenge(ChallengeEntry.NFTARENA);
        See<ArenaNFTPage>();
        Press("btnIns");
        See<CommonTips>();
        CloseBubble();
        Press("btnBattleLog");
        See<ArenaNFTBattleLogPanel>("NoLogs");
        Press("btnClose");
        Press("btnChallenge");
        See<ArenaNFTChallengePanel>();
        this.MeetTriadRival();
        See<MainBattleUI>("FreePlatforms");
        this.PickHeroes(3);
        See<ArenaNFTHeroCardUI>();
        Press("confirmBtn");
        See<MainBattleUI>("ThreeHeroes");
        Press("nftHeroBuffBtn");
        See<ArenaNFTHeroBonusPanel>();
        Press("btnClose");
        Press("fightBtn");
        See<BattleResultUI>(after: 2);
        Press("battleDetailsBtn");
        See<BattleReportPvpUI>();
    }

    public void Veteran()
    {
        AtHome(Stage, player => Climbed(player, Clock.Now.ToUnixTimeMilliseconds()));
        this.OpenChallenge(ChallengeEntry.NFTARENA);
        See<ArenaNFTPage>();
        Press("btnBattleLog");
        See<ArenaNFTBattleLogPanel>();
        Press("btnClose");
        Press("btnPreRank");
        See<ArenaNFTRankPanel>();
        Press("btnClose");
        Press("btnReward");
        See<ArenaNFTRewardPanel>("Goals");
        Press("tabs4");
        See<ArenaNFTRewardPanel>("Season");
        Press("btnClose");
        Press("btnFormatioEditor");
        UntilArmies();
        See<MainBattleUI>("Defence");
    }

    public void OnlyOneHero()
    {
        AtHome(Stage);
        this.Enter(new(GameConstant.LEVEL_MAIN_ID_START + Stage, BattleType.NTFDefense));
        this.PickHeroes(1);
        Press("heroChooseBtn", skip: 1);
        See<ArenaNFTHeroCardUI>();
    }

    public void BetweenRounds()
    {
        // The clock is set before AtHome, so the game already starts five minutes after the
        // season's end and does not live through the change.
        Clock.Now = PreparedRing.SeasonEnd.AddMinutes(5);
        AtHome(Stage, player => player.JoinTriad());
        this.OpenChallenge(ChallengeEntry.NFTARENA);
        See<ArenaNFTPage>();
    }

    static void Climbed(Player player, long now)
    {
        player.JoinTriad();
        // Counted back from the season's start and not from now, so the player is a day older than
        // the season wherever the clock stands in it.
        player.CreateTime = Period.Season.StartAt(now) - GameDay.Day;
        // This replaces any record under the key. The logs run from the newest to the oldest, five
        // minutes, three hours and one day before now: one lost defence, one won attack and one
        // won defence.
        player.Contests[ArenaNFTProxy.UnlockKey] = new()
        {
            Place = 3, Week = { Wins = 7 },
            Logs =
            [
                new("4", now - 5 * GameDay.Minute, 4, 31200, IsAttack: false, IsWon: false, -1, 0),
                new("3", now - 3 * GameDay.Hour, 2, 33900, IsAttack: true, IsWon: true, 7, 0),
                new("2", now - GameDay.Day, 12, 29400, IsAttack: false, IsWon: true, 0, 0),
            ],
        };
    }
}
