namespace OrvTour;

/// <summary>Binds a practice network and the wallet, and fetches the free hero who opens the Triad Ring.</summary>
sealed class WalletErrand(CarefulRobot robot) : Errand
{
    public override bool IsDue => UnlockSystemHelper.IsNFTArenaUnlock() && !ArenaNFTProxy.IsNFTHeroCountEnough;

    public override void Run()
    {
        if (PlayerProxy.Instance.WallectAddress == "") Bind();
        robot.EnterChallenge<ArenaNFTAdmissibilityTips>(ChallengeEntry.NFTARENA);
        robot.Do("btnGo");
        robot.Choose(1);
        robot.Do("closeBtn");
    }

    void Bind()
    {
        robot.EnterSide<SettingUI>("setting");
        robot.Do("AccountBtn");
        robot.SignInAs("Wren", "network2BindBtn");
        robot.Do("rightBtn");
        robot.BackTo<AccountBindUI>();
        robot.OpenWallet();
        robot.Do("choice1");
        robot.Do("btnOk");
    }
}
