/*
 * Leads the battle from one wave to the next. CheckResult calls EndRound when no enemy is left;
 * after the last wave that wins the battle, otherwise it sets up InitNextRound. Step then advances
 * this iterator once per step, so its waits follow the battle's own clock and not the frames. It
 * sends the army back to its places, loads the next enemies through LoadWave, lets them walk in
 * and starts the fight again.
 */
using System.Collections;
using System.Numerics;

namespace OrvGame;

// One wave of enemies after the other.
public sealed partial class Battle
{
    // Whoever has not found its place by then is not waited for.
    const float LongestWalk = 10;
    const float QuickerTurn = 6;

    /// <summary>
    /// Null when no wave is on its way. Setting it to null, as Init, Exit and HandleBattleResult
    /// do, abandons the change half way.
    /// </summary>
    IEnumerator? mNextRound;

    /// <summary>Waves that are won.</summary>
    public int Round { get; private set; }

    /// <summary>
    /// With three waves, the first win makes Round 1 and Wave 2, the second Round 2 and Wave 3, and
    /// the third wins the battle. A battle of one wave sends no wave reward.
    /// </summary>
    void EndRound()
    {
        Round++;
        if (Round < LoadBattleInfos.round)
        {
            LoadBattleInfos.Wave = Round + 1;
            // Keeps CheckResult from finding the red side still empty in the next step and
            // counting another win.
            FightState = FightingState.WaitNextRound;
            mNextRound = InitNextRound();
            Notify(ApplicationFacade.BATTLE_UPDATE_WAVE_ROUND);
            return;
        }
        if (Round > 1) Notify(ApplicationFacade.BATTLE_WAVE_REWARD_WIN, Round);
        HandleBattleResult(BattleResult.Win);
    }

    // Goes on by one part with each step of the battle.
    IEnumerator InitNextRound()
    {
        var param = ConfigParam.Instance.dailyMoney;
        World.ClearNotSides();
        // Each wave has its own time until weariness sets in.
        AbilityDelayHandler.Clear();
        World.Movement.SpeedUpTurnSpeed(QuickerTurn);
        Notify(ApplicationFacade.UPDATE_ABILITY_CD_SHOW);
        // Backwards, so that a unit leaving the list on the way doesn't make the loop skip
        // another.
        for (var i = World.BlueSides.Count - 1; i >= 0; i--) GoBack(World.BlueSides[i], param.duration);
        yield return null;

        EventManager.Publish(new GameEvents.CameraCutResetFightStart());
        Gold = new(LoadBattleInfos.CoinFactor);
        // Rounded down: a share of 0.8 of 9 units gives 7.
        var enough = (int)(param.reLineupPercent * World.BlueSides.Count);
        var told = false;
        for (var waited = 0f; waited < LongestWalk; waited += StepSeconds)
        {
            var settled = World.BlueSides.Count(member => member.Settled);
            if (!told && settled >= enough)
            {
                told = true;
                EventManager.Publish(new AbilityEvents.TriggerReLineUp());
            }
            if (settled == World.BlueSides.Count) break;
            yield return null;
        }
        foreach (var member in World.BlueSides) member.ResetMoveSpeed();
        for (var waited = 0f; waited < param.waitForNextWave; waited += StepSeconds) yield return null;

        // While models load, Step still moves the World on, but neither Movement nor CheckResult
        // runs.
        Running = false;
        // After the first win Round is 1, so index 0 holds the second wave.
        LoadWave(CurrentLevelConfig.LaterWaves[Round - 1], param.distanceZ);
        while (!LoadCompleted) yield return null;

        Notify(ApplicationFacade.BATTLE_UPDATE_ENEMY_TOTAL_COUNT);
        Notify(Commands.UPDATE_ENEMY_NUM);
        foreach (var member in World.RedSides.ToArray())
        {
            member.SetMoveSpeed(param.moveSpeed);
            member.SetWalkToPosition(member.Position - new Vector3(0, 0, param.distanceZ));
        }
        World.Movement.ResetTurnSpeed();
        Running = true;
        told = false;
        for (var waited = 0f; waited < LongestWalk && !World.RedSides.TrueForAll(member => member.Settled); waited += StepSeconds)
        {
            if (!told && World.RedSides.Exists(member => !member.Settled && member.GetWalkToPercent > param.percent))
            {
                told = true;
                Notify(ApplicationFacade.BATTLE_WAVE_TIPS_SHOW, Round + 1);
            }
            yield return null;
        }
        foreach (var member in World.RedSides) member.ResetMoveSpeed();
        foreach (var member in World.BlueSides) member.AbilityManager.Continue();
        // Sets FightState back to Fighting, so that CheckResult decides again. Here only the
        // enemies begin as if for the first time.
        StartSoldiers(first: false);
        EventManager.Publish(new GameEvents.BattleStart(Round + 1));
        EventManager.Publish(new AbilityEvents.TriggerBattleStart());
        EventManager.Publish(new GameEvents.BattleStartForFormation());
    }

    static void GoBack(Member member, float seconds)
    {
        if (member.IsDead || member.IsSummoned)
        {
            member.Blew();
            return;
        }
        // Fast enough to be back in time, but no slower than usual: 12 away with 3 seconds gives
        // 4, while a unit with speed 5 keeps 5. ResetMoveSpeed undoes it later.
        member.SetMoveSpeed(MathF.Max(member.MoveSpeed, Vector3.Distance(member.Position, member.OriginPos) / seconds));
        member.ChangeState(MemberStateType.GoBack);
    }
}
