/*
 * Draws soldiers and heroes in the muster hall and the vault, from the turning cards to the list
 * of what was won. The bags hold set amounts, so that a scenario can pay with what it has and also
 * run short. Whoever is introduced on the way has to be greeted with MeetAll before the list can
 * be used.
 */
namespace OrvTour;

sealed class DrawsTour : Tour
{
    public void Hall()
    {
        AtHome(clearedLevels: 40, player =>
        {
            player.Bag.Add([(RecruitsWrit, 11), (Prisms, 1600), (Laurel, 56)], 0);
            (player.ClaimedRecruitBoxes, player.RecruitMisses[2]) = ([1], 14);
        });
        this.OpenMusterHall();
        See<LotteryUI>("soldiers");
        // The first button draws one card and the second draws ten.
        Press("drawBtn", skip: 1);
        See<ShopCardListUI>("turning", after: 2.2);
        // MeetAll waits one second and returns if nobody is introduced by then, so the cards get
        // time to finish turning first.
        Play(4);
        this.MeetAll();
        See<ShopCardListUI>("ten");
        Press("okBtn");
        Press("btnRight");
        See<LotteryUI>("heroes");
        Press("btnTips");
        See<LotteryUI>("odds");
        Press("drawBtn", skip: 1);
        See<OpenBoxUI>("hero");
        this.MeetAll();
        See<ShopCardListUI>("ten_heroes");
        Press("okBtn");
        Press("drawBtn");
        See<ShopCardListUI>("one", after: 4.2);
    }

    public void Legend()
    {
        AtHome(clearedLevels: 60);
        Play(1); // the home page has its own first frames
        // Plays the reveal of three chosen cards directly, without a draw or anything paid for it.
        RewardReveals.Instance.GeneratorCardAnimation(
            [.. new[] { 111150103, 111240103, 111380103 }.Select(card => new Logic.Item { TempID = card, Count = 1 })], 0);
        See<ShopCardListUI>(after: 1.5);
    }

    public void InShop()
    {
        AtHome(clearedLevels: 20);
        Press(MainChromeTap.Shop);
        Press("lotteryBtn");
        See<ShopPage>();
    }

    public void Vault()
    {
        AtHome(clearedLevels: 50, player =>
        {
            player.Bag.Add([(VaultKey, 3), (Prisms, 1000)], 0);
            player.Vault = new() { Points = 130, ClaimedBoxes = [1], Misses = 37 };
        });
        this.OpenVault();
        See<HeroDrawPanelUI>(after: 2);
        Press("lotteryTipBtn");
        See<HeroDrawPanelUI>("odds");
        Press("changeHeroBtn");
        Press("cardTouchImage", skip: 1);
        See<HeroDrawChooseUI>();
        Press("confirmBtn");
        Press("openOneBtn");
        See<HeroDrawRewardUI>("key", after: 0.9);
        See<HeroDrawRewardUI>("prize", after: 2.5);
        Press("continueBtn");
        See<HeroDrawRewardUI>("one");
        Press("okBtn");
        Press("addKeyBtn");
        See<HeroDrawBuyKeyUI>(after: 2);
        Key("Escape");
        // Of the three keys one went on the single draw, and the panel for buying more was closed
        // again. The two that remain are too few, so a question comes up.
        Press("openFiveBtn");
        See<ConfirmationUI>("keys_lack");
        Press("rightBtn");
        See<HeroDrawRewardUI>("first_of_ten", after: 3.2);
        this.MeetAll();
        Press("jumpBtn");
        See<HeroDrawRewardUI>("ten", after: 2);
        Press("okBtn");
        See<HeroDrawPanelUI>("after", after: 3);
    }
}
