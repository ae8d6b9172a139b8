using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

// How the player fights: by hand or not, at which speed, with how many more soldiers.
public sealed partial class MainBattleUIMediator
{
    const float UsualSpeed = 1, SameSpeed = 1e-6f;

    static readonly Colour sOff = new(0.5f, 0.5f, 0.5f);

    static ReinforcementManager Reinforcements => ReinforcementManager.Instance;

    static bool HasSpeedUp => MathF.Abs(VipProxy.Instance.GetBattleSpeedUp() - UsualSpeed) > SameSpeed;

    void RegisterControls()
    {
        MainBattle.reinforceBtn.OnClickWithSound(() => Reinforcements.StartDeliverReinforce());
        MainBattle.autoReinforceBtn.Changed.Subscribe(UpdateAutoDeliver).AddTo(MainBattle);
        MainBattle.vipAutoBattleSwitchBtn.Changed.Subscribe(on => battleInfo.InterruptAutoWhenFinishLevel = !on).AddTo(MainBattle);
        MainBattle.btnSpeedUpX1.OnClickWithSound(() =>
        {
            if (HasSpeedUp) SaveSpeed(isRaised: true);
            else UIManager.Instance.EnqueueMsg(I18N.T("battle_rate_tips"));
        });
        MainBattle.btnSpeedUpX2.OnClickWithSound(() => SaveSpeed(isRaised: false));
        MainBattle.reinforceStars.Active = false;
        foreach (var bonus in new[] { MainBattle.playerAttributeBufferItem, MainBattle.enemyAttributeBufferItem })
            bonus.attributeContainerBtn.OnClickWithSound(() =>
            {
                if (!Battle.Instance.IsOver) UIManager.Instance.ShowUI(typeof(BattleAttributeAdditionUI).FullName!, battleInfo);
            });
    }

    // The player's last choice holds, as long as he may choose.
    void AutoReinforceSetting()
    {
        var auto = UnlockSystemHelper.IsAutoBattleUnlock() && Reinforcements.LoadAutoReinforceState();
        MainBattle.autoReinforceBtn.SetWithoutNotice(auto);
        Reinforcements.AutoDeliver = auto;
        UpdateAutoBtnState();
    }

    void UpdateAutoDeliver(bool isAuto)
    {
        foreach (var hero in MainBattle.HeroButtons) hero.UpdateHeroAbilityState(isAuto);
        if (Battle.Instance.Running) Reinforcements.AutoDeliver = isAuto;
        UpdateAutoBtnState();
    }

    void UpdateAutoBtnState()
    {
        var auto = MainBattle.autoReinforceBtn.IsOn;
        MainBattle.autoText.Colour = auto ? Colour.White : sOff;
        var arrows = MainBattle.autoRotateTran.GetComponent<ClipPlayer>()!;
        if (auto && arrows.Current == null) arrows.Play("auto");
        arrows.Paused = !auto;
    }

    // When the fight begins. Without the privilege an old choice is forgotten.
    void SetSpeed()
    {
        var canChange = UnlockSystemHelper.IsBattleSpeedUpUnlock() && BattleKind.Of(battleInfo.battleType).HasSpeedUp;
        if (canChange) SaveSpeed(isRaised: HasSpeedUp && Reinforcements.LoadDoubleSpeedUp());
        else MainBattle.ShowSpeed(canChange: false, isRaised: false);
    }

    void SaveSpeed(bool isRaised)
    {
        Time.Scale = isRaised ? VipProxy.Instance.GetBattleSpeedUp() : UsualSpeed;
        Reinforcements.SaveDoubleSpeedUp(isRaised);
        MainBattle.speedText.Value = $"x{Time.Scale:0.#}";
        MainBattle.ShowSpeed(canChange: true, isRaised);
    }

    void UpdateReinforceNumText(int reinforceNum)
    {
        MainBattle.reinforceBlueBg.SetGrey(reinforceNum < 1);
        MainBattle.reinforceCountText.Value = $"{reinforceNum}";
    }

    void UpdateReinforceAnimState(bool isStart)
    {
        if (isStart) MainBattle.ReinforceFillAnim(() =>
        {
            Reinforcements.IncreaseReinforcement();
            UpdateReinforceAnimState(Reinforcements.HasDeliverReinforce);
        });
        else MainBattle.ClearReinforceAnim();
    }
}
