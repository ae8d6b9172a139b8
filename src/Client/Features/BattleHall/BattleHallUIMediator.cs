/*
 * Connects the hall's page to BattleHallProxy, which holds the flags, morale and remaining
 * inspirations. A tap on the button or the drum enters OnInspire, which either explains a refusal,
 * asks for payment or calls Inspire; the reply then goes to View.morale, which animates it.
 * Notifications from the proxy and the flag popup redraw the page, and CheckGuide offers at most
 * one tutorial step at a time.
 */
namespace OrvGame;

/// <summary>Shows the hall, sells inspirations when the free ones are gone, and offers the hall's tutorial steps.</summary>
public sealed class BattleHallUIMediator : UIBaseMediator<BattleHallUI>
{
    static BattleHallProxy Hall => BattleHallProxy.Instance;

    public override void OnRegister()
    {
        View.backBtn.OnClickWithSound(View.CloseToMain);
        View.blueFlagBtn.OnClickWithSound(() => Choose(HallRules.BlueSlot));
        View.redFlagBtn.OnClickWithSound(() => Choose(HallRules.RedSlot));
        View.tipsBtn.OnClickWithSound(() => CommonTips.Explain(View.tipsBtn, "ui_war_hall_tips", below: true));
        View.inspireBtn.OnClickWithSound(OnInspire);
        View.morale.drumImg.OnClickWithSound(OnInspire);
        View.morale.Played += () =>
        {
            if (!Guide.IsCompleted(GuideStep.HallMorale)) Guide.Fire(GuideStep.HallMorale, View);
        };
        On(ApplicationFacade.BATTLE_HALL_FLAG_UPDATE, ShowFlags);
        On(ApplicationFacade.BATTLE_HALL_ADDITION_UPDATE, Refresh);
        On(ApplicationFacade.GUIDE_END_TRIGGER_CONTINUE, () => CheckGuide(isOpened: false));
    }

    protected override void OnOpened() => CheckGuide(isOpened: true);

    static void Choose(int slot)
    {
        Guide.CheckPoint(GuideStep.HallSetFlag);
        UIManager.Instance.ShowUI<BattleHallChooseUI>(slot);
    }

    protected override void Refresh()
    {
        View.morale.Refresh();
        ShowLeftTimes();
        ShowFlags();
    }

    // After a lost answer the number is not known for a moment.
    void ShowLeftTimes()
    {
        // The proxy marks an unknown number with -1, so the old text stays until an answer
        // arrives.
        if (Hall.IsNeedRequest) return;
        View.leftInspireTimesTxt.Value = I18N.T("ui_fast_idle_reward_lab_03", "num", Hall.LeftInspireTimes);
    }

    void ShowFlags()
    {
        // A flag that hangs here counts as seen, so its red dot is cleared.
        foreach (var flag in Hall.battleHallBase.FlagItems) BattleHallProxy.NewFlagRedDotClear(flag.ID);
        View.blueFlag.Show(Hall.FlagIn(HallRules.BlueSlot));
        View.redFlag.Show(Hall.FlagIn(HallRules.RedSlot));
    }

    void OnInspire()
    {
        // The cases are checked in order: unknown numbers are fetched first, then full attributes
        // refuse even a free inspiration, and a price is asked only when no free one is left. With
        // 0 free and 2 to buy, the dialog opens; with 0 and 0, the toast says so. The price is
        // compared again with the one shown, because the hall's data can change while the dialog
        // is open.
        Guide.CheckAndContinue(GuideStep.HallInspire);
        if (Hall.IsNeedRequest) Hall.C2S_BattleHallInfo(CatchUpAndInspire, Sending.Covered);
        else if (Hall.IsAttributeAdditionMax()) Toast("ui_war_hall_inspire_limit");
        else if (Hall.LeftInspireTimes > 0) Inspire();
        else if (Hall.GetInspireConsume() is not { } price) Toast("ui_war_hall_inspire_insufficient_times");
        else Purchases.Ask(I18N.T("ui_war_hall_inspire_insufficient_buy", "num", Purchases.Write([price])), [price],
            "notEnoughArena", () => Hall.GetInspireConsume()?.SequenceEqual(price) == true, Inspire);
    }

    void CatchUpAndInspire()
    {
        // Redraws the page with the fetched numbers before the tap is handled again from the
        // start.
        Notify(ApplicationFacade.BATTLE_HALL_ADDITION_UPDATE);
        OnInspire();
    }

    void Inspire() => Hall.C2S_Inspire(gain =>
    {
        // The number changes at once, while the attribute totals wait for the animation.
        ShowLeftTimes();
        View.morale.Play(gain, holdInput: Guide.IsDue(GuideStep.HallMorale));
    });

    void CheckGuide(bool isOpened)
    {
        // The first step that is due wins. Between HallInspire and HallMorale nothing is fired
        // here, since the end of the animation does that. The flag step needs an owned flag, and
        // comes on opening or once HallMoraleNext is done.
        var knowsMorale = Guide.IsCompleted(GuideStep.HallMoraleNext);
        var hasFlag = PlayerProxy.Instance.GetItemCountByItemType(ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG) > 0;
        if (!Guide.IsCompleted(GuideStep.HallWelcome)) Guide.Fire(GuideStep.HallWelcome, View);
        else if (!Guide.IsCompleted(GuideStep.HallInspire)) Guide.Fire(GuideStep.HallInspire, View);
        else if (Guide.IsCompleted(GuideStep.HallMorale) && !knowsMorale) Guide.Fire(GuideStep.HallMoraleNext, View);
        else if ((isOpened || knowsMorale) && hasFlag && !Guide.IsCompleted(GuideStep.HallFlagChooseDes))
            Guide.Fire(GuideStep.HallSetFlag, View);
    }
}
