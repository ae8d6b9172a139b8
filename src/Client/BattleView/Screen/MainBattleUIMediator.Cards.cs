using OrvEngine;

namespace OrvGame;

// The card button: what it costs, and how near the lucky cards are.
public sealed partial class MainBattleUIMediator
{
    static DrawCardDataManager Draws => DrawCardDataManager.Instance;

    void UpdateCardBtn()
    {
        UpdateNewPlayer();
        UpdateLuckyProgress();
        UpdateLuckyAni();
    }

    void UpdateLuckyProgress()
    {
        var (lucky, limit) = (Draws.GetLuckyNum(), Draws.GetLuckyLimit());
        View.luckyNumText.Value = $"{lucky}/{limit}";
        View.progressImage.Value = (float)lucky / limit;
    }

    // When the bar is full, the button shines instead.
    void UpdateLuckyAni()
    {
        View.luckyAniObj.Active = Draws.IsLucky;
        View.progressObj.Active = View.purseObj.Active = !Draws.IsLucky;
    }

    // Newcomers see the price here; later there are several to choose from.
    void UpdateNewPlayer()
    {
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_BattleCard);
        var row = Draws is { IsNewcomer: true, IsLucky: false } ? Draws.NewcomerRow : null;
        // What a wheel or a gift brings counts when it has been shown.
        View.purseText.Value = StringUtils.ToShort(PlayerProxy.Instance.CoinCount - PlayerProxy.Instance.CoinCountAdded);
        View.cardBtnPriceObject.Active = row != null;
        if (row != null) DrawPrice.Show(View.priceText, row);
    }

    string? DrawClickName => battleInfo.battleType switch
    {
        BattleType.PVE => "compaign_draw",
        BattleType.PVP => "pvp_draw",
        BattleType.Tower => "tower_draw",
        _ => null,
    };

    void DrawCard()
    {
        if (!View.SoldierLoadCompleted) return;
        ShowFormationEditor(false);
        if (DrawClickName is { } click) TrackingManager.Instance.TrackingClick(click);
        if (PlayerProxy.Instance.CurrentLevel.Value == GameConstant.FIRST_GAME_BACK_HOME_LEVEL)
            TrackingManager.Instance.TrackingGuide(Funnel.DrawPressed);
        Guide.CheckPoint();
        if (Draws.IsLucky)
        {
            TrackingManager.Instance.TrackingClick("draw_lucky");
            DrawCardDataProxy.Instance.LuckyDrawCard();
        }
        else if (Draws is not { IsNewcomer: true, NewcomerRow: { } row })
            UIManager.Instance.ShowUI<OpenCardBattleUI>();
        else if (!DrawPrice.Check(row)) return;
        else DrawCardDataProxy.Instance.DrawCard(row.CardId, isHideLoadingBg: false);
        GuideManager.Instance.CountDraw();
    }
}
