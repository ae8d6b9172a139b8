namespace OrvTests;

/// <summary>What the journeys of the rings do alike.</summary>
static class ContestSteps
{
    /// <summary>Wins the stage that the player has come to, and stays on its field.</summary>
    public static void WinOpeningStage(this TestGame game)
    {
        game.EnterBattle();
        game.Press("fightBtnInOneByOneMode");
        game.Until(() => Battle.Instance.Timer > 1);
        game.EndFight(won: true);
    }

    /// <summary>Pulls at the end of a ranking's first page until more rows have come.</summary>
    public static void PullNextPage<TRow>(this TestGame game, PagedList rows, RankPages<TRow> pages)
    {
        game.Play(seconds: 20); // what is asked after the login would begin the list anew
        rows.list.MoveTo(RankPages.PageSize - 1);
        game.Play(seconds: 1);
        game.Drag("list", 0, 500, hold: .2f);
        game.Until(() => pages.Rows.Count > RankPages.PageSize);
    }

    /// <summary>Wins a duel whose challenge and report both reach the server, but have to be sent again.</summary>
    public static void WinWithLostAnswers(this TestGame game, string key)
    {
        game.LoseAnswerTo(key);
        game.Press("fightBtn");
        game.RetryUntil(() => Battle.Instance.Timer > 1);
        game.LoseAnswerTo($"{key}_end");
        game.EndFight(won: true);
        game.RetryUntil(game.Shows<BattleResultUI>);
    }
}
