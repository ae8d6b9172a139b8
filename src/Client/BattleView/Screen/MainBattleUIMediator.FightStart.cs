/*
 * Checks whether a fight may begin, asks the battle kind to allow it, and then switches screen,
 * reinforcements and battle over to fighting. FightBtnClick reaches FightStart through the
 * callback of mKind.Challenge; a march from level to level calls FightStart directly from
 * FormationLoaded. SetHeroAbility fills mHeroButtons, through which later hero events find their
 * button.
 */
using OrvEngine;

namespace OrvGame;

// From the tap on the button to the running fight.
public sealed partial class MainBattleUIMediator
{
    /// <summary>
    /// Keyed by hero id and emptied in OnOpened. A hero without one of the three slots is missing
    /// here, so callers must expect null from the lookup.
    /// </summary>
    readonly Dictionary<int, MainBattleHeroAbilityUI> mHeroButtons = [];

    MainBattleHeroAbilityUI? GetHeroAbilityUIByHeroId(int heroId) => mHeroButtons.GetValueOrDefault(heroId);

    void FightBtnClick(bool marchOn)
    {
        if (Battle.Instance.GetMemberCount(EntityType.Blue) == 0)
        {
            Toast("ui_species_dungeon_tips_22");
            return;
        }
        if (!HasEnoughHeroes()) return;
        if (battleInfo.battleType == BattleType.PVE) battleInfo.UpdateBattleInfo();
        // The privilege may have ended while the buttons stood here.
        if (marchOn && VipProxy.Instance.GetMaxKeepOnBattleCount() > 0) battleInfo.SetToAutoOneByOne();
        else if (marchOn) VipProxy.TellWhereSold("vip_card_lock_tips");
        // OnOpened replaces the field, so the callback needs this local to tell whether the answer
        // still belongs to the battle on screen.
        var challenged = battleInfo;
        mKind.Challenge(() =>
        {
            // An answer may come twice, or when the player has left.
            if (battleInfo == challenged && View.SoldierLoadCompleted) FightStart();
        });
    }

    // Whoever lacks heroes from a wallet is told so.
    bool HasEnoughHeroes()
    {
        // With a minimum of 3, two heroes bring up the tip and false, three pass. Leaving and
        // saving a formation use the same check.
        var least = mKind.LeastHeroes();
        if (CampManager.Instance.GetCurNFTHeroCount() >= least) return true;
        var tip = mKind.IsOnlyArranged ? I18N.T("save_lineup_tips2", "num", least) : I18N.T("save_lineup_tips1", "num", least);
        UIManager.Instance.Show1ButtonTips("", tip, null, isCloseBg: true);
        return false;
    }

    void FightStart()
    {
        var battle = Battle.Instance;
        FlySoldiersToFormation.LandAll();
        CampManager.Instance.SendCombineRequest(needSync: true);
        mKind.Tracking.Started(battle);
        // Whoever fights on with the same hero has not learnt to change him.
        Guide.Clear(GuideStep.HeroExchange);
        Guide.CheckPoint();
        // These counts are what ShowCount divides by, so they are taken before the first soldier
        // can fall.
        mFightStartBlueNum = battle.GetMemberCount(EntityType.Blue);
        mFightStartRedNum = battle.GetMemberCount(EntityType.Red);
        View.InitUIWhenInBattle(battleInfo);
        SetVipSettings();
        Notify(Commands.UPDATE_MAIN_BATTLE_AUTO_BUBBLE);
        // OnOpened has set the count to 0, so this makes it 2. They cannot be sent before
        // StartSpawnReinforce has run and the battle is running.
        Reinforcements.SetInitReinforcement();
        Guide.Fire(GuideStep.Reinforce, View);
        ShowOwnHeroBars(true);
        new SoundVO(Res.SFX_BATTLE_START).Play();
        new SoundVO(Res.SFX_FIGHT_WALK_01, loop: true).Play();
        Notify(ApplicationFacade.MUTE_BGMUSIC, true);
        battle.Start();
        if (mKind.HasReinforcements) Reinforcements.StartSpawnReinforce();
        EventManager.Publish(new GameEvents.BattleStart(Wave: 1));
        EventManager.Publish(new GameEvents.BattleStartForFormation());
        EventManager.Publish(new AbilityEvents.TriggerBattleStart());
        SetHeroAbility();
        mKind.Started?.Invoke(View);
        if (ConfigParam.Instance.closeBattleUIWhenFighting) View.Object.Active = false;
    }

    void SetHeroAbility()
    {
        View.soldierImage.Texture = UnitFigures.Portrait(Reinforcements.ReinforceSoldierId);
        // Against another player's army the abilities are set to automatic, whatever the switch
        // says.
        var auto = View.autoReinforceBtn.IsOn || battleInfo.IsPvp();
        var heroes = Battle.Instance.BlueHeroes;
        for (var i = 0; i < heroes.Count; i++)
        {
            MainBattleHeroAbilityUI? button = heroes[i].Slot switch
            {
                HeroSlot.Left => View.leftAbilityUI,
                HeroSlot.Behind => View.middleAbilityUI,
                HeroSlot.Right => View.RightAbilityUI,
                _ => null,
            };
            if (button == null) continue;
            // "First" is the place in BlueHeroes, not the slot. If the hero at index 0 has no
            // button, no other takes over the mark.
            button.SetAbility(heroes[i], auto, isFirst: i == 0);
            mHeroButtons[heroes[i].Id] = button;
        }
    }
}
