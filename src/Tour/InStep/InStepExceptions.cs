/*
 * Decides whether a finding about a reopened screen, or about Escape, is one of the known and
 * accepted ones. A finding is a line of text, and the table pairs a fragment of such a line with
 * the reason it is accepted. Include compares only the fragments, so their spelling, spaces and
 * punctuation must follow the wording of the findings, part of which Snapshot.DifferencesFrom
 * builds.
 */
namespace OrvTour;

/// <summary>Where an open screen may differ from one that is opened anew, or Escape need not lead back, and why.</summary>
static class InStepExceptions
{
    /// <summary>
    /// OpenForms.Now and ScreenVisit.Forget both pass over MainBattleUI, so the battle is not made
    /// anew and runs on between two snapshots.
    /// </summary>
    const string GoesOn = "the fight goes on meanwhile";
    const string OpensAtUnread = "the news open at the first that is unread, which is read by that";
    /// <summary>
    /// The colon and space before ArenaChallengePanel keep its entry from covering
    /// GuildArenaChallengePanel too, which therefore has its own.
    /// </summary>
    const string BringsOthers = "each look at the rivals on offer brings others";
    /// <summary>
    /// Way repeats its touches as they were stored: a Press with skip 1 takes whatever stands
    /// second now.
    /// </summary>
    const string PicksAnother = "the way there picks by place, and the order has changed";
    const string PutsAway = "the press puts away what the way there opens again";
    const string AsksFirst = "asks before the piece moves on, and Escape says no to a question";

    // Each is a part of the line that would tell of it.
    static readonly (string Finding, string Reason)[] sAll =
    [
        ("ago\", anew \"", "an age is that of the moment at which the list was opened"),
        (": MainBattleUI ", GoesOn),
        (": MainBattleWaveTipsUI ", GoesOn),
        (": SandboxWarrarePanel ", "enemies walk about by chance in this trial for developers"),
        (": ShopCardListUI ", "opened again, it turns the cards again that have come"),
        (": TestDownload ", "opened again, it begins the download anew that has ended or failed"),
        (": TarnstoneShopUI welcomeTxt ", "the keeper greets in other words each time"),
        (": ArenaChallengePanel ", BringsOthers),
        (": ArenaNFTChallengePanel ", BringsOthers),
        (": GuildArenaChallengePanel ", BringsOthers),
        (": GuildPageUI imageRedDot ", "the dot goes out in the guild's shop, where the way there passes"),
        (": GuildUsersUI userEditorTrans/editorNameTxt ", PicksAnother),
        ("lost answer: LuckyWheelUI ", "the wheel stands where it has stopped"),
        ("Activities.Wheel.once_more, lost answer: ", "opened again, the wheel asks for a token that is spent"),
        ("BattleHall.Flags.BattleHallChooseUI, lost answer: ", PicksAnother),
        ("Board.Bank.Deposit, lost connection: ", "the way there asks for the most that the player has, which is more now"),
        ("Guild.Lead.Jobs, lost answer: GuildUsersUI ", PutsAway),
        ("Heroes.Altar.Locked, ", "the altar stays at the colour that the player has left, and the way there turns on from it"),
        ("Heroes.Altar.SmelCommonTipUI, lost answer: ", PicksAnother),
        ("News.LastWeekOfSeason.the board, ", OpensAtUnread),
        ("News.Read.unread 1, ", OpensAtUnread),
        ("Orders.Condition.NTFRewardTips, lost answer: TaskUI ", PutsAway),
        ("Start.Maintenance.", "the server lets nobody in"),
        ("Triad.FirstFight.ArenaNFTHeroBonusPanel", "the way there puts heroes on the field, or takes them off again"),
        ("circles at DiceBoardBankPanel", AsksFirst),
        ("circles at StoneWheelUI", AsksFirst),
        ("nothing on CommonLoadingUI", "it goes by itself"),
        ("nothing on LuckyTimeBattleUI", "nobody leaves before taking the free card"),
        ("nothing on PrivatePolicyPanel", "nobody plays without having agreed"),
    ];

    /// <summary>
    /// One matching fragment is enough, and case counts. A line ending in: shows "5 min ago", anew
    /// "6 min ago" is let through by the first entry. A shorter fragment excuses more, and an empty
    /// one would excuse every finding.
    /// </summary>
    public static bool Include(string finding) => sAll.Any(exception => finding.Contains(exception.Finding));
}
