/*
 * Visits the Hall of Banners with two players: one who has no flags and builds up morale by
 * inspiring, and one who arrives with flags, morale and additions. The second goes on into a
 * battle and opens the panel of attribute additions there.
 */
namespace OrvTour;

/// <summary>The Hall of Banners.</summary>
sealed class BattleHallTour : Tour
{
    public void FirstVisit()
    {
        AtHome(clearedLevels: 46);
        this.OpenHall();
        See<BattleHallUI>();
        Press("tipsBtn");
        See<CommonTips>();
        CloseBubble();
        Press("blueFlagBtn");
        See<BattleHallChooseUI>("NoFlags");
        Press("btnConfirm");
        Press("inspireBtn");
        Play(1);
        Press("inspireBtn");
        See<BattleHallUI>("Inspired", after: .4);
        Press("inspireBtn");
        See<BattleHallUI>("Increase", after: 1.6);
        Play(1);
        // This is the fourth press on inspireBtn in this visit, and the one that is followed by a
        // question.
        Press("inspireBtn");
        See<ConfirmationUI>();
    }

    public void Flags()
    {
        AtHome(clearedLevels: 60, player =>
        {
            // Flags 3100001 to 3100006, two of each. The three additions make 400 + 300 + 300 =
            // 1000.
            player.Bag.Add(Enumerable.Range(3100001, 6).Select(flag => (flag, 2L)), now: 0);
            (player.HallMorale, player.HallAdditions) = (7, new() { [10001] = 400, [10002] = 300, [10003] = 300 });
        });
        this.OpenHall();
        Press("blueFlagBtn");
        Press("btnConfirm");
        Press("redFlagBtn");
        Press("btnConfirm");
        See<BattleHallUI>();
        Press("redFlagBtn");
        Press("donateBtn", skip: 2);
        See<BattleHallChooseUI>();
        Press("btnConfirm");
        Press("backBtn");
        Press(MainChromeTap.Home);
        EnterBattle();
        Press("attributeContainerBtn");
        See<BattleAttributeAdditionUI>();
        Press("attributeImg", skip: 4);
        See<CommonTips>();
    }
}
