using Logic;

namespace OrvGame;

/// <summary>Buys soldier cards from the server while a battle is prepared, and asks for the lucky ones.</summary>
[RegisteredProxy(3)]
public sealed class DrawCardDataProxy : Proxy<DrawCardDataProxy>
{
    static DrawCardDataManager Draws => DrawCardDataManager.Instance;

    public override void OnRegister() => PlayerProxy.Instance.ReadLogin(login => Draws.SetServerData(login.UserData.DrawCard));

    /// <summary>The id is that of a price row; on request the cover over the screen stays clear.</summary>
    public void DrawCard(int id, bool isHideLoadingBg, Action<ErrorCode>? failedCallBack = null)
    {
        Cover(isHideLoadingBg);
        Request.Send<S2C_DrawCard>(new C2S_DrawCard { TemID = id }, "draw_card", Draws.DrawCard, Sending.Uncovered, code =>
        {
            Uncover();
            failedCallBack?.Invoke(code);
        });
    }

    public void LuckyDrawCard() =>
        Request.Send<S2C_LuckyDrawCard>(new C2S_LuckyDrawCard(), "lucky_draw_card", Draws.LuckyDrawCard, Sending.Uncovered);

    public void LuckyPickCard(int tempId, Action? failed = null)
    {
        Cover(isHideLoadingBg: false);
        Request.Send<S2C_LuckyPickCard>(new C2S_LuckyPickCard { TempID = tempId }, "lucky_pick_card",
            reply => Draws.LuckyPickCard(reply, tempId), Sending.Uncovered, onFail: _ =>
            {
                Uncover();
                failed?.Invoke();
            });
    }

    internal static void Uncover() => Notify(ApplicationFacade.HIDE_SCREEN_LOADING);

    static void Cover(bool isHideLoadingBg) =>
        Notify(ApplicationFacade.SHOW_SCREEN_LOADING, isHideLoadingBg);
}
