namespace OrvGame;

/// <summary>The steps before anything is bought with items. A price is a list of pairs of item and count.</summary>
public static class Purchases
{
    public static bool CanPay(int item, long count) => PlayerProxy.Instance.GetItemCountByTemplateId(item) >= count;

    /// <summary>Whether the player can pay; if not, the first thing that lacks is offered for sale or named.</summary>
    /// <param name="source">Tells the shop what has led there.</param>
    public static bool Check(List<List<int>> price, string source) =>
        price.All(part => PlayerProxy.Instance.CheckItemCountEnough(part[0], part[1], showNoEnoughTipsIf: true, source));

    /// <summary>The price for a question: the name of each currency's drawing, followed by its amount.</summary>
    public static string Write(List<List<int>> price) =>
        string.Concat(price.Select(part => ViewHelper.GetItemIcon(part[0]) + part[1]));

    /// <summary>Asks a question that holds the written price, and maybe goods. A yes buys, if the player can pay.</summary>
    /// <param name="stillStands">The price and the reason to pay it are the same. The question also ends with its page.</param>
    public static void Ask(string question, List<List<int>> price, string source, Func<bool> stillStands, Action buy,
        string yesKey = "ui_arena_btn_21", string noKey = "ui_arena_btn_22", List<List<int>>? goods = null)
    {
        var page = UIManager.Instance.CurrentStackTop.Form;
        var confirmation =
            new ConfirmationVO(question, "", ConfirmationVO.ButtonMask.Both, null, Pay, I18N.T(noKey), I18N.T(yesKey))
            {
                StillStands = StillStands,
            };
        var icons = price.Concat(goods ?? []).Select(part => ViewHelper.GetItemIcon(part[0]));
        confirmation.SetPicPathList([.. icons.Where(icon => icon != "").Distinct()]);
        Notify(ApplicationFacade.SHOW_CONFIRMATION, confirmation);

        bool StillStands() => page is not { Object.Active: false } && stillStands();

        void Pay()
        {
            if (StillStands() && Check(price, source)) buy();
        }
    }
}
