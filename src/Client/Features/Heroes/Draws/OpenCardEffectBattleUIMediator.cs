using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Lets the player see the card, puts it on the field, and offers the next one.</summary>
public sealed class OpenCardEffectBattleUIMediator : UIBaseMediator<OpenCardEffectBattleUI, S2C_DrawCard>
{
    const string Enter = "anim_drawcard_enter", Critical = "anim_drawcard_crit", Exit = "wcard_drawcard_exit",
        ExitFly = "wcard_drawcard_exit_fly";

    const float SecondsToCount = 0.5f;

    // None once another card is asked for.
    S2C_DrawCard? mData;
    long preLuckNum;
    bool isClosing, mHasCounted;

    static DrawCardDataManager Draws => DrawCardDataManager.Instance;

    Item Card => mData!.RewardItems[0];

    public override void OnRegister()
    {
        View.CriticalDisplay += OnEntryEnd;
        View.NewSoldierCheck += CheckIsNewSoldierGot;
        View.confirmBtnImage.OnClickWithSound(() =>
        {
            TrackingManager.Instance.TrackingGuide(Funnel.DrawnCardTaken);
            PutSoldierToFormationOrCamp(View.CloseUI);
        });
        View.luckyBtnImage.OnClickWithSound(() => PutSoldierToFormationOrCamp(() =>
        {
            View.CloseUI();
            DrawCardDataProxy.Instance.LuckyDrawCard();
        }), "draw_lucky");
        View.nextBtnImage.OnClickWithSound(DrawAgain);
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, Refresh);
    }

    // A tutorial looks at the battle screen below, not at this one.
    protected override void OnOpened()
    {
        mData = Data;
        preLuckNum = Draws.GetPreLuckyNum();
        CoinCounter.SettleAll();
        isClosing = mHasCounted = false;
        View.criticalObject.Active = false;
        View.prizeNumText.Value = $"X{mData.Critical}";
        ShowLucky(preLuckNum);
        ShowButtons();
        View.ShowCard(Card);
        if (View.Animator.Play(Enter)) return;
        CheckIsNewSoldierGot();
        OnEntryEnd();
    }

    // A newcomer's price is never the same twice, so the next card is drawn from the battle screen.
    void ShowButtons()
    {
        var wasNewcomer = Draws.GetDarwCardTimes() <= Draws.GetNewerDrawCardLimit();
        View.luckyBtnObject.Active = Draws.IsLucky;
        View.nextBtnImage.Object.Active = !Draws.IsLucky && !wasNewcomer && Draws.CurrentTabData != null;
    }

    protected override void Refresh()
    {
        if (Draws.CurrentTabData is { } row) DrawPrice.Show(View.cardPriceText, row);
        if (mHasCounted) ShowLucky(Draws.GetLuckyNum());
    }

    void ShowLucky(float count)
    {
        var limit = Draws.GetLuckyLimit();
        View.progressImage.Value = count / limit;
        View.luckyNumText.Value = $"{(int)count}/{limit}";
    }

    void OnEntryEnd()
    {
        if (mData == null || isClosing) return;
        var (from, to) = (preLuckNum, Draws.GetLuckyNum());
        Tweens.Run(SecondsToCount, share => ShowLucky(float.Lerp(from, to, share)), Ease.OutCubic, View).Completed =
            () => mHasCounted = true;
        View.cardScript.CardEffectVisible();
        if (mData.Critical <= 1) return;
        View.criticalObject.Active = true;
        View.Animator.Play(Critical);
    }

    void CheckIsNewSoldierGot()
    {
        if (mData != null) NewSoldiers.ShowIfNew(Card);
    }

    // Every way on begins with the card on its way to its place.
    void PutSoldierToFormationOrCamp(Action? leaves = null, Action? landed = null)
    {
        if (isClosing || mData == null) return;
        isClosing = true;
        var (items, cell) = (new List<Item>(mData.RewardItems), NewCards.PlaceOf(Card));
        View.Animator.PlayToEnd(cell == null ? Exit : ExitFly, () =>
        {
            isClosing = false;
            NewCards.Place(View.cardScript.Transform, cell, items, () =>
            {
                Notify(ApplicationFacade.BATTLE_PANEL_CHECK_GUIDE_6);
                landed?.Invoke();
            });
            leaves?.Invoke();
        });
    }

    // The next card comes when this one has landed, or the field would show both at once.
    void DrawAgain()
    {
        if (mData == null || Draws.CurrentTabData is not { } row) return;
        TrackingManager.Instance.TrackingClick($"draw_next_{DrawPrice.CoinsOf(row)}");
        if (!DrawPrice.Check(row)) return;
        PutSoldierToFormationOrCamp(leaves: () => mData = null,
            landed: () => DrawCardDataProxy.Instance.DrawCard(row.CardId, isHideLoadingBg: true, _ => View.CloseUI()));
    }
}
