/*
 * Drives the exchange window. Two ExchangeSide objects hold the chosen Tarnstone and its quoted
 * tokens, while mBalance holds the player's tokens as the replies tell them. Opening asks for the
 * balance and resets both sides; the step buttons then ask for quotes, and an amount changes only
 * when its quote is accepted. Tarnstone is exchanged by one request after confirmation, whereas
 * tokens are paid through a link and claimed when the player comes back.
 */
using OrvTable;

namespace OrvGame;

/// <summary>Has every amount quoted before it shows, and exchanges what the player confirms.</summary>
public sealed class AccountWalletExchangeMediator : UIBaseMediator<AccountWalletExchange>
{
    ExchangeSide mS2T, mT2S;
    /// <summary>
    /// Set by each balance reply and corrected after each successful exchange, so the checks below
    /// need no request of their own.
    /// </summary>
    decimal mBalance;

    static WalletExchangeProxy Exchange => WalletExchangeProxy.Instance;

    static Tab_Item Stone => TableManager.GetItemByID(GameConstant.ITEM_TYPE_TARNSTONE)!;

    static Tab_Item Token => TableManager.GetItemByID(GameConstant.ITEM_TYPE_TARNTOKEN)!;

    static long Held => PlayerProxy.Instance.TarnstoneCount;

    public override void OnRegister()
    {
        mS2T = new(ExchangeScale.Given, WalletExchangeProxy.QueryS2TTokenNum, View.S2T);
        mT2S = new(ExchangeScale.Received, WalletExchangeProxy.QueryT2STokenNum, View.T2S);
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.refleshBtn.OnClickWithSound(AskForBalance);
        View.tipsBtn.OnClickWithSound(() => UIManager.Instance.Show1ButtonTips(I18N.T("ui_token_exchange_title"),
            I18N.T("ui_token_exchange_help"), onOK: null, isCloseBg: true));
        View.identityBtn.OnClickWithSound(() => IfVerified(() => Toast("ui_identity_verify_tip")));
        View.addS2TBtn.OnClickWithSound(GiveMore);
        View.subS2TBtn.OnClickWithSound(() => Lessen(mS2T));
        View.maxS2TBtn.OnClickWithSound(() => ChooseMost(mS2T, Held));
        View.exchangeS2TBtn.OnClickWithSound(GiveStones);
        // The limit here is in tokens, and the price of the larger amount is known only from its
        // quote. So the check runs on the answer, and a refusal leaves the old amount standing.
        View.addT2SBtn.OnClickWithSound(() => mT2S.Choose(mT2S.Stones + mT2S.Scale.Step, CanPayOrTell));
        // Even the smaller amount may cost more than the balance. Its quote is then turned down
        // without a message.
        View.subT2SBtn.OnClickWithSound(() => Lessen(mT2S, tokens => tokens <= mBalance));
        // Estimates the most from the present price: with 50 tokens, and 100 Tarnstone quoted at
        // 20, it is 50 * 100 / 20 = 250. Without a price it is 0, which avoids a division by zero.
        // The price may differ for the larger amount, so its own quote is still held against the
        // balance.
        View.maxT2SBtn.OnClickWithSound(() =>
            ChooseMost(mT2S, mT2S.Tokens > 0 ? mBalance * mT2S.Stones / mT2S.Tokens : 0, CanPayOrTell));
        View.exchangeT2SBtn.OnClickWithSound(GiveTokens);
        On(ApplicationFacade.IDENTITY_VERIFY_SUCCESS, () =>
        {
            Refresh();
            Notify(ApplicationFacade.SHOW_CONFIRMATION_DEQUEUE);
        });
    }

    protected override void OnOpened()
    {
        AskForBalance();
        mS2T.Reset();
        mT2S.Reset();
        Notify(ApplicationFacade.SHOW_CONFIRMATION_DEQUEUE);
    }

    protected override void Refresh()
    {
        View.walletTRTCountText.Value = WalletTexts.Fixed(mBalance);
        View.tarnstoneCountText.Value = $"{Held}";
        View.walletAddressText.Value = WalletTexts.Short(PlayerProxy.Instance.WallectAddress);
        View.identityBtn.Object.Active = TableManager.GetConfig().IdentityIdUse == 1;
        View.identityVerifyTick.Active = Exchange.IdentityID != "";
    }

    protected override void Ask() => AskForBalance(Sending.Background);

    void AskForBalance() => AskForBalance(Sending.Insistent);

    void AskForBalance(Sending how) => WalletExchangeProxy.QueryWallet(reply =>
    {
        mBalance = WalletTexts.Parse(reply.Balance);
        Refresh();
    }, how);

    void GiveMore()
    {
        var target = mS2T.Stones + mS2T.Scale.Step;
        // What is given here is Tarnstone, so the limit can be tested before a quote is asked for.
        if (mS2T.Scale.Reachable(Held) < target) MissingMoney.Name(GameConstant.ITEM_TYPE_TARNSTONE);
        else mS2T.Choose(target);
    }

    bool CanPayOrTell(decimal tokens)
    {
        if (tokens > mBalance) MissingMoney.Name(GameConstant.ITEM_TYPE_TARNTOKEN);
        return tokens <= mBalance;
    }

    static void Lessen(ExchangeSide side, Func<decimal, bool>? accepts = null)
    {
        var target = side.Stones - side.Scale.Step;
        if (target < side.Scale.Least) Toast("ui_token_exchange_sub_limit", "num", $" {side.Scale.Least} {I18N.T(Stone.Name)}");
        else side.Choose(target, accepts);
    }

    static void ChooseMost(ExchangeSide side, decimal stones, Func<decimal, bool>? accepts = null)
    {
        var most = side.Scale.Reachable(stones);
        // An amount that is chosen already isn't quoted again; the player hears that it is the
        // most.
        if (stones >= side.Scale.Least && most != side.Stones) side.Choose(most, accepts);
        else Toast("ui_token_exchange_add_max");
    }

    void GiveStones()
    {
        // Copied now, so that the popup's callback withdraws the amount it showed, even if the
        // side changes in the meantime.
        var stones = mS2T.Stones;
        if (Held < stones) Toast("ui_token_exchange_lack_tips");
        else Confirm(new(() => Withdraw(stones), Stone.Icon, $"{stones}", Token.Icon, WalletTexts.Fixed(mS2T.Tokens)));
    }

    void GiveTokens()
    {
        var tokens = mT2S.Tokens;
        if (mBalance < tokens) Toast("ui_token_exchange_lack_tips_2");
        else Confirm(new(() => OpenExchangeURL(tokens), Token.Icon, WalletTexts.Fixed(tokens), Stone.Icon, $"{mT2S.Stones}"));
    }

    static void Confirm(ExchangeTipsParam deal) => IfVerified(() => UIManager.Instance.ShowUI<AccountWalletExchangeTips>(deal));

    static void IfVerified(Action goOn)
    {
        // The action is dropped, not kept for later: after the identity check the player has to
        // press the button again.
        if (Exchange.NeedCheck) UIManager.Instance.ShowUI<AccountIdentityEmailTips>();
        else goOn();
    }

    void Withdraw(int stones) => WalletExchangeProxy.ExchangeS2T(stones, reply =>
    {
        if (reply.IsSuccess)
        {
            mBalance += WalletTexts.Parse(reply.DrawCount);
            Toast("ui_token_exchange_success");
        }
        // Runs after a refusal too; the amounts then show as they were.
        Refresh();
    });

    void OpenExchangeURL(decimal need)
    {
        // Set before the link opens, because opening it may pause the game, and OnPause looks for
        // the callback on the way back.
        View.onResumeCallback = OnResume;
        NativeManager.OpenURL(WalletTexts.PaymentLink(need));
    }

    // The game can't know whether the player has sent the tokens, so it asks in any case.
    void OnResume() => WalletExchangeProxy.ExchangeT2S(
        Sending.Covered with { Policy = SendMessageWhenSocketDisconnected.ShowRetryPopupDialogAndCanClose }, reply =>
        {
            // The balance may have been asked for since the payment and be lower already. With 30
            // on the screen and 50 reported as taken, this gives 0 rather than -20 until the new
            // answer arrives.
            if (reply.IsSuccess) mBalance = Math.Max(0, mBalance - WalletTexts.Parse(reply.ReducedTokens));
            WalletExchangeProxy.ShowClaimed(reply);
            Refresh();
            // The claim may cover an earlier payment too, which the balance on the screen has lost already.
            AskForBalance();
        });
}
