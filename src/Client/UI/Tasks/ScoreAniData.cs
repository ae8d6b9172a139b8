using System.Numerics;

namespace OrvGame;

/// <summary>Points that were just won, and the place from which they fly.</summary>
public sealed record ScoreAniData(int Score, Vector3 StartPos, CollectGoldObject.Token Token = CollectGoldObject.Token.Seven)
{
    /// <summary>Lets so many pieces fly to a bar; no points, no flight.</summary>
    public void FlyTo(PointBar bar, int pieces, Action? arrived = null, Action? finished = null, float aboveIcon = 0)
    {
        if (Score == 0) return;
        var end = bar.iconImage.Transform.Position + Vector3.UnitY * aboveIcon;
        Notify(Commands.PLAY_COLLECT_GOLD, new CollectGoldObject(Token, StartPos, end, pieces)
        {
            collectEveryOneCallback = bar.Pulse,
            collectOneFirstCallback = () =>
            {
                arrived?.Invoke();
                new SoundVO(Res.SFX_UI_MONEY_APPEAR_END_03).Play();
            },
            onFinished = finished,
        });
    }
}
