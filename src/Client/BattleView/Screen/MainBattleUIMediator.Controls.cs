/*
 * Ties the fight controls to the managers behind them. RegisterControls joins buttons and commands
 * to their handlers; the reinforcement buttons just send commands, so another sender reaches the
 * same code. AutoReinforceSetting restores the automatic switch when the screen opens, and
 * SetVipSettings restores the speed when the fight starts. Both choices are stored through
 * ReinforcementManager.
 */
using OrvEngine;
using R3;

namespace OrvGame;

// How the player fights: by hand or not, at which speed, with how many more soldiers.
public sealed partial class MainBattleUIMediator
{
    const float UsualSpeed = 1, SameSpeed = 1e-6f;

    static readonly Colour sOff = new(0.5f, 0.5f, 0.5f);

    static ReinforcementManager Reinforcements => ReinforcementManager.Instance;

    static FirstTimeData Firsts => UserDataManager.Instance.UserData.FirstTimeData;

    /// <summary>
    /// The privilege gives a factor, not a yes or no: 1 means no speed-up, 1.5 or 2 means there is
    /// one. The tolerance keeps a rounding error from counting as a privilege.
    /// </summary>
    static bool HasSpeedUp => MathF.Abs(VipProxy.Instance.GetBattleSpeedUp() - UsualSpeed) > SameSpeed;

    void RegisterControls()
    {
        On(Commands.DELIVER_REINFORCE, () => Reinforcements.StartDeliverReinforce());
        On(Commands.UPDATE_REINFORCE_NUM, () => Reinforcements.IncreaseReinforcement());
        On<bool>(Commands.UPDATE_AUTO_DELIVER, UpdateAutoDeliver);
        On(Commands.UPDATE_MAIN_BATTLE_AUTO_BUBBLE, UpdateAutoBattleBubble);
        View.reinforceBtn.OnClickWithSound(() => Notify(Commands.DELIVER_REINFORCE), "reinforce_card");
        View.autoReinforceBtn.Changed.Subscribe(isAuto => Notify(Commands.UPDATE_AUTO_DELIVER, isAuto)).AddTo(View);
        View.vipAutoBattleSwitchBtn.Changed.Subscribe(on =>
        {
            // The switch says "go on", the field says "stop after this level", hence the negation.
            battleInfo.InterruptAutoWhenFinishLevel = !on;
            if (on) View.PlayAutoBattleAnimation();
            else View.StopAutoBattleAnimation();
        }).AddTo(View);
        View.btnSpeedUpX1.OnClickWithSound(() =>
        {
            if (HasSpeedUp) SaveSpeed(isRaised: true);
            else VipProxy.TellWhereSold("battle_rate_tips");
        });
        View.btnSpeedUpX2.OnClickWithSound(() => SaveSpeed(isRaised: false));
        View.normalSpeedText.Value = $"x{UsualSpeed}";
        View.reinforceStars.Active = false;
        View.btnArenaEditorSave.OnClickWithSound(SaveFormation);
        foreach (var bonus in new[] { View.playerAttributeBufferItem, View.enemyAttributeBufferItem })
            bonus.attributeContainerBtn.OnClickWithSound(OpenAttributePopup);
    }

    void OpenAttributePopup()
    {
        if (!Battle.Instance.IsOver) UIManager.Instance.ShowUI<BattleAttributeAdditionUI>(battleInfo);
    }

    // The player's last choice holds, as long as he may choose.
    void AutoReinforceSetting()
    {
        var auto = UnlockSystemHelper.IsAutoBattleUnlock() && Reinforcements.LoadAutoReinforceState();
        // A notice from the switch would run UpdateAutoDeliver, which logs a click and ends the
        // hint bubble although the player has touched nothing.
        View.autoReinforceBtn.SetWithoutNotice(auto);
        // The setter also writes the save, so a locked switch stores false.
        Reinforcements.AutoDeliver = auto;
        UpdateAutoBtnState();
    }

    void UpdateAutoDeliver(bool isAuto)
    {
        TrackingManager.Instance.TrackingClick("auto_battle");
        DestroyAutoBattleBubble();
        foreach (var hero in View.HeroButtons) hero.UpdateHeroAbilityState(isAuto);
        if (isAuto) Guide.Clear(GuideStep.Reinforce);
        if (Battle.Instance.Running) Reinforcements.AutoDeliver = isAuto;
        UpdateAutoBtnState();
    }

    void UpdateAutoBattleBubble() => View.autoBubble.Active = NeedShowAutoBattleBubble();

    // Whoever has used the switch needs no more telling.
    void DestroyAutoBattleBubble()
    {
        // Clearing the flag together with the bubble makes NeedShowAutoBattleBubble false from
        // then on. A bubble that was not showing leaves the flag as it is.
        if (View.autoBubble.Active) Firsts.IsFirstAutoBattle = View.autoBubble.Active = false;
    }

    // Told in the first fights that have the switch, until it is used.
    static bool NeedShowAutoBattleBubble() => Firsts.IsFirstAutoBattle
        && PlayerProxy.Instance.CurrentLevel.Value == UnlockSystemHelper.GetFunctionUnlockLevel("auto") + 1;

    void UpdateAutoBtnState()
    {
        var auto = View.autoReinforceBtn.IsOn;
        View.autoText.Colour = auto ? Colour.White : sOff;
        var arrows = View.autoRotateTran.GetComponent<ClipPlayer>()!;
        // The clip is started once and afterwards paused or resumed, so the arrows go on from
        // where they stopped.
        if (auto && arrows.Current == null) arrows.Play("auto");
        arrows.Paused = !auto;
    }

    // When the fight begins. Without the privilege an old choice is forgotten.
    void SetVipSettings()
    {
        var canChange = UnlockSystemHelper.IsFunctionUnlock("battle_speedup") && mKind.HasSpeedUp;
        if (canChange) SaveSpeed(isRaised: HasSpeedUp && Reinforcements.LoadDoubleSpeedUp());
        else View.ShowSpeed(canChange: false, isRaised: false);
    }

    /// <summary>
    /// Applies, stores and shows the speed in one go. Time.Scale has to be set first, because the
    /// text is made from it: 1.5 gives "x1.5", 2 gives "x2".
    /// </summary>
    void SaveSpeed(bool isRaised)
    {
        Time.Scale = isRaised ? VipProxy.Instance.GetBattleSpeedUp() : UsualSpeed;
        Reinforcements.SaveDoubleSpeedUp(isRaised);
        View.speedText.Value = $"x{Time.Scale.ToString("0.#", I18N.Numbers)}";
        View.ShowSpeed(canChange: true, isRaised);
    }

    // An army that others will meet. The server has it before the player leaves.
    void SaveFormation()
    {
        // Each check ends with its own message. The way back is handed over as a callback to the
        // request, not taken here.
        if (!HasEnoughHeroes()) return;
        if (CampManager.Instance.IsCurrentFormationEmpty) Toast("arena_defense_null_tips");
        else if (NetworkConnectionManager.Instance.LoggingIn) Toast("ui_common_desc_02");
        else CampManager.Instance.SendCombineRequest(() => BattleWays.OnBack("ui_arena_tips_26"), showLoading: true,
            needSync: true);
    }

    void UpdateReinforceNumText(int reinforceNum)
    {
        View.reinforceBlueBg.SetGrey(reinforceNum < 1);
        View.reinforceCountText.Value = $"{reinforceNum}";
    }

    /// <summary>
    /// One filling of the bar brings one soldier. Its end sends UPDATE_REINFORCE_NUM, which raises
    /// the count, and then calls this method again. HasDeliverReinforce is read anew each time, so
    /// the circle ends once StopDeliverReinforce has cleared it.
    /// </summary>
    void UpdateReinforceAnimState(bool isStart)
    {
        if (isStart) View.ReinforceFillAnim(() =>
        {
            Notify(Commands.UPDATE_REINFORCE_NUM);
            UpdateReinforceAnimState(Reinforcements.HasDeliverReinforce);
        });
        else View.ClearReinforceAnim();
    }
}
