/*
 * Sends both kinds of turn and books their prizes before the caller hears of them.
 * LuckyWheelUIMediator starts turns from the screen, which OfferWheel opens when a PVE battle is
 * made ready. SpendToken starts them without a screen after a finished level. Refusals for a
 * missing token or for too many turns end in Leave.
 */
using System.Collections;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Turns the Festival Wheel: once for a token, then for videos. A prize is booked before the wheel shows it.</summary>
[RegisteredProxy(20)]
public sealed class LuckyWheelProxy : Proxy<LuckyWheelProxy>
{
    static PlayerProxy Player => PlayerProxy.Instance;

    public override void OnRegister()
    {
        Request.OnRefusal("lucky_wheel", ErrorCode.LuckyWheelNoSuchItem, () => Leave("ui_luckywheel_no_token"));
        Request.OnRefusal("lucky_wheel_rv", ErrorCode.LuckyWheelUpToMaxCount, () => Leave("ui_luckywheel_no_spins"));
    }

    /// <summary>A token of the bag, if it holds one.</summary>
    public Item? GetTurntableItem() => Player.GetItemListByType(GameConstant.ITEM_TYPE_LUCKYWHEEL).Find(item => item.Count >= 1);

    public void C2SLuckyWheel(ulong itemId, Action<S2C_LuckyWheel>? callback, Action<ErrorCode>? onFail = null) =>
        Request.Send<S2C_LuckyWheel>(new C2S_LuckyWheel { ItemId = itemId }, "lucky_wheel", reply =>
        {
            // Booked ahead of the callback, so the bag is right while the wheel still turns, or if
            // the screen was closed meanwhile.
            Player.Gain(reply.RewardItems);
            Player.ConsumeBags(reply.ConsumeItems);
            callback?.Invoke(reply);
            Notify(ApplicationFacade.BAG_UI_REFLUSH);
        }, Sending.Insistent with { ShowLoading = false }, onFail);

    /// <summary>Names the token that was just spent.</summary>
    public void C2SLuckyWheelRV(ulong itemId, Action<S2C_LuckyWheelRV>? callback, Action<ErrorCode>? onFail = null) =>
        Request.Send<S2C_LuckyWheelRV>(new C2S_LuckyWheelRV { ItemId = itemId }, "lucky_wheel_rv", reply =>
        {
            // Nothing is consumed here: the ID only names a token that an earlier turn has spent.
            Player.Gain(reply.RewardItems);
            callback?.Invoke(reply);
        }, Sending.AfterVideo, onFail);

    [ExtendsBattle(BattleType.PVE)]
    static BattleKind Extend(BattleKind kind) => kind with { Ready = kind.Ready + OfferWheel };

    // Once for a stage, and not over a saved line-up.
    static void OfferWheel(LoadBattleInfo battle)
    {
        var camp = CampManager.Instance;
        if (!battle.NeedShowLuckyWheel || !camp.IsCurrentFormationEqualDefault) return;
        if (Instance.GetTurntableItem() is not { } token) return;
        // Lowered only when the wheel is really shown: without a token both flags stay as they
        // were. Afterwards the first check above turns the same battle away.
        battle.NeedShowLuckyWheel = battle.ShowFormationEditor = false;
        Notify(ApplicationFacade.FORMATION_EDITOR_UI_SORTING_LOWER);
        UIManager.Instance.ShowUI<LuckyWheelUI>(token);
    }

    [AfterFinishedLevel]
    static IEnumerator SpendToken()
    {
        const float SecondsBetweenSpins = 0.6f;
        if (Instance.GetTurntableItem() is not { } token) yield break;
        Instance.C2SLuckyWheel(token.ID, callback: null);
        yield return Wait.Seconds(SecondsBetweenSpins);
        // The ID was kept from before the first turn, since the bag may no longer hold the token
        // by now.
        Instance.C2SLuckyWheelRV(token.ID, callback: null);
    }

    static void Leave(string reason)
    {
        NetworkConnectionErrorCodeHandler.BackHome(typeof(LuckyWheelUI).FullName!);
        Toast(reason);
    }
}
