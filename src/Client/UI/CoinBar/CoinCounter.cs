namespace OrvGame;

/// <summary>A currency of the coin bar: the notifications that its counter hears, and what flies and sounds for it.</summary>
/// <param name="Changed">It is to show what is held.</param>
/// <param name="Step">An amount is counted without flying in.</param>
/// <param name="Arrives">An amount flies in, or all that waits.</param>
public sealed record CoinCounter(
    int Id, string Changed, string Step, string Arrives, CollectGoldObject.Token Token, string Sound, string EndSound)
{
    /// <summary>In the order of the bar.</summary>
    public static IReadOnlyList<CoinCounter> All { get; } =
    [
        new(GameConstant.ITEM_TYPE_DIAMOND, ApplicationFacade.HOME_UPDATE_DIA_NUM, ApplicationFacade.HOME_UPDATE_DIA_NUM_STEP,
            ApplicationFacade.HOME_UPDATE_DIA_ANI, CollectGoldObject.Token.Diamond, Res.SFX_UI_MONEY_APPEAR_01,
            Res.SFX_UI_MONEY_APPEAR_END_02),
        new(GameConstant.ITEM_TYPE_COIN, ApplicationFacade.HOME_UPDATE_COIN_NUM, ApplicationFacade.HOME_UPDATE_COIN_NUM_STEP,
            ApplicationFacade.HOME_UPDATE_COIN_ANI, CollectGoldObject.Token.Gold, Res.SFX_UI_MONEY_APPEAR_01,
            Res.SFX_UI_MONEY_APPEAR_END_01),
        new(GameConstant.ITEM_TYPE_TARNSTONE, ApplicationFacade.HOME_UPDATE_TARNSTONE_NUM,
            ApplicationFacade.HOME_UPDATE_TARNSTONE_NUM_STEP, ApplicationFacade.HOME_UPDATE_TARNSTONE_ANI,
            CollectGoldObject.Token.Tarnstone, Res.SFX_UI_MONEY_APPEAR_STONE, Res.SFX_UI_MONEY_APPEAR_END_STONE),
    ];

    /// <summary>None for an item that is no such currency.</summary>
    public static CoinCounter? Of(int item) => All.FirstOrDefault(counter => counter.Id == item);

    /// <summary>Shows what is held, without anything flying.</summary>
    public static void SettleAll()
    {
        PlayerProxy.Instance.ResetCurrencyForAnimationData();
        foreach (var counter in All) Notify(counter.Changed);
    }

    /// <summary>Lets every currency that waits fly to its counter.</summary>
    public static void FlyAll()
    {
        foreach (var counter in All) Notify(counter.Arrives);
    }
}
