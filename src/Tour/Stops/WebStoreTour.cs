/*
 * Buys Prisms in the website channel: the first try leads to the login form, and the second, after
 * signing up and signing in, to a payment page and the reward.
 */
namespace OrvTour;

sealed class WebStoreTour : Tour
{
    public void SignUpAndBuy()
    {
        // This comes before AtHome, which starts the client, so the game has its channel from the
        // start.
        Channel = GameVersion.CHANNEL_WEBSITE;
        AtHome(clearedLevels: 18);
        Play(1);
        BuyPrisms();
        See<WebStoreLoginPanel>();
        Press("btnSignUp");
        FillIn();
        See<WebStoreSignUpPanel>();
        Press("btnSignUp");
        Press("btnNamePasswordSignIn");
        FillIn();
        Press("ShowPasswordToggle");
        See<WebStoreNamePasswordLoginPanel>(after: 3);
        Press("btnSignIn");
        Until(() => StoreManager.Instance.IsInitialized);
        BuyPrisms();
        See<PracticePageUI>("Payment");
        Press("choice1");
        Until<CommonRewardUI>();
    }

    static void BuyPrisms() => ShopDataManager.Instance.Purchase(ShopDataManager.Instance.ShopTabBaseDic["dia_2"]);

    void FillIn()
    {
        TypeInto("inputFieldPassword", "black lake"); // with a name, this would sign in
        TypeInto("inputFieldUserName", "Osric");
    }
}
