using System.Numerics;
using OrvSDK;

namespace OrvGame;

/// <summary>The points of one list of tasks: their icon, the quality of its frame, and what flies when they are won.</summary>
public sealed record PointKind(string Icon, int Quality, CollectGoldObject.Token Token)
{
    public static PointKind Daily { get; } = new("icon_item_integral_daily", 2, CollectGoldObject.Token.Daily);

    public static PointKind Weekly { get; } = new("icon_item_integral_week", 3, CollectGoldObject.Token.Weekly);

    public static PointKind SevenDay { get; } = new("icon_item_integral_7day", 3, CollectGoldObject.Token.Seven);

    public static PointKind OfCycle(int type) => type == GameConstant.TASK_TYPE_DAILY ? Daily : Weekly;
}

/// <summary>Points that were just won, and the place from which they fly.</summary>
public sealed record ScoreAniData(int Score, Vector3 StartPos, CollectGoldObject.Token Token = CollectGoldObject.Token.Seven)
{
    /// <summary>Lets so many pieces fly to a bar; no points, no flight.</summary>
    public void FlyTo(PointBar bar, int pieces, Action? arrived = null, Action? finished = null)
    {
        if (Score == 0) return;
        Notify(Commands.PLAY_COLLECT_GOLD, new CollectGoldObject(Token, StartPos, bar.iconImage.Transform.Position, pieces)
        {
            collectEveryOneCallback = bar.Pulse,
            collectOneFirstCallback = () =>
            {
                arrived?.Invoke();
                new SoundVO(Res.SFX_UI_MONEY_APPEAR_END_03).Play();
            },
            onFinished = () =>
            {
                Notify(ApplicationFacade.STOP_SOUND, Res.SFX_UI_MONEY_APPEAR_END_03);
                finished?.Invoke();
            },
        });
    }
}
