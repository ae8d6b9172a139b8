/*
 * Show takes a mark from the pool and SetCoinNum starts it afresh. One tween then drives both the
 * height, which Place reads through mRisen, and the alpha; when it completes, the mark returns to
 * its pool.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The coins that a fallen enemy leaves: they rise from where it lies.</summary>
public sealed class Coin3DText : FieldMark
{
    const int Kept = 30;
    const float Wait = 0.65f, Seconds = 0.6f, Height = 1.2f, Rise = 1.4f;

    public Text numText;

    Vector3 mFrom;
    float mRisen;

    protected override Vector3 Place => mFrom + new Vector3(0, Height + Rise * mRisen, 0);

    public static void Show(Vector3 place, int coins) =>
        Show<Coin3DText>(Res.PREFAB_SOLDIER_COINS_TEXT, Kept)?.SetCoinNum(coins, place);

    void SetCoinNum(int coins, Vector3 place)
    {
        (mFrom, mRisen) = (place, 0);
        numText.Value = $"+{coins}";
        var group = Object.GetOrAddComponent<CanvasGroup>();
        group.Alpha = 0;
        var rising = Tweens.Run(Seconds, share =>
        {
            mRisen = share;
            // The cube holds the fading back: at share 0.5 alpha is still 0.875.
            group.Alpha = 1 - share * share * share;
        }, Ease.OutCubic, this);
        rising.Delay = Wait;
        rising.Completed = Recycle;
    }
}
