namespace OrvTour;

/// <summary>The ways through the account panel and the wallet.</summary>
static class AccountSteps
{
    public static void OpenAccount(this Playthrough game)
    {
        UIManager.Instance.ShowUI<SettingUI>();
        game.Press("AccountBtn");
        game.Until<AccountBindUI>();
    }

    /// <summary>Presses a network's button and signs in there; the game then asks its next question.</summary>
    public static void SignInAs(this Playthrough game, string name, string button = "network1BindBtn")
    {
        game.Press(button);
        game.Until<PracticePageUI>();
        game.Type(name);
        game.Until<ConfirmationUI>();
    }

    public static void OpenWallet(this Playthrough game)
    {
        game.Until(() => WalletConnection.Instance.IsReady);
        game.Press("walletBtn");
        game.Until<PracticePageUI>();
    }

    /// <summary>Presses a button of the practice page, and waits for the server if that is asked.</summary>
    public static void Choose(this Playthrough game, int choice)
    {
        game.Press($"choice{choice}");
        game.Until(() => !PracticeService.Instance.IsBusy);
    }

    /// <summary>Waits until the game has begun anew and is at home again, or at the comic, or in its first battles.</summary>
    public static void UntilRestarted(this Playthrough game, AccountManager before) => game.Until(() =>
        AccountManager.Instance != before && (game.Shows<HomePage>() || game.Shows<CartoonUI>() || game.Shows<MainBattleUI>()),
        seconds: 60);
}
