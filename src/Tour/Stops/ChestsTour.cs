/*
 * Opens cards in battle and chests on the home page, up to the screens that introduce what was
 * inside. Draw counts, items and a table row are set beforehand where the wanted screen would
 * otherwise depend on chance or on earlier play.
 */
namespace OrvTour;

sealed class ChestsTour : Tour
{
    const int NewcomerDraws = 30;

    public void Card()
    {
        AtHome(clearedLevels: 20, player =>
        {
            player.Draws.Times = NewcomerDraws;
            // This changes the table's row and not the player, so it holds for whatever reads row
            // 2001 afterwards.
            TableManager.GetSoldierDrawCardByID(2001)!.LuckyCrit = "[[3,1]]"; // seldom, were it left to chance
        });
        EnterBattle();
        Press("cardBtn");
        See<OpenCardBattleUI>();
        Press("selectBtnImage");
        See<OpenCardEffectBattleUI>(after: 3);
    }

    public void LuckyTime()
    {
        AtHome(clearedLevels: 10, (Fortune, 100));
        EnterBattle();
        Press("cardBtn");
        See<LuckyTimeBattleUI>(after: 2);
        Press("cardScriptList1");
        // The number of introductions needn't be known: MeetAll presses on until none is showing.
        this.MeetAll();
        See<LuckyTimeBattleUI>("prices");
    }

    public void Chest()
    {
        AtHome(clearedLevels: 8);
        Press("soilderButton");
        See<GetNewSoldierUI>(after: 2);
        Press("claimBtn");
        See<OpenBoxUI>();
        Press("confirmBtnImage");
        Press("soilderButton");
        See<DisplayBoxDetailUI>();
        Press("accHelpBtn");
        See<DisplayBoxDetailUI>("Hurry");
        Press("helpBtn");
        See<DisplayBoxDetailUI>("Help");
        Press("rvBtnImage");
        See<RewardedVideoUI>();
    }

    public void GoldChest()
    {
        AtHome(clearedLevels: 20);
        // Opens the box screen directly with one Wolf as its content, so no chest has to be earned
        // or waited for.
        Open<OpenBoxUI>(new BoxOpenData(UIBoxType.Soilder, new() { TempID = Wolf, Count = 1 }));
        See<OpenBoxUI>(after: 1.7);
        See<GetNewSoldierUI>(after: 2);
    }

    // The first chest holds Grusk, who is there already.
    public void HeroChest()
    {
        AtHome(clearedLevels: 10, (Grusk, 1));
        Press("heroButton");
        See<OpenBoxUI>("Card", after: 1.7);
        See<OpenBoxUI>("Hero", after: 2);
    }
}
