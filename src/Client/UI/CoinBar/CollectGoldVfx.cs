/*
 * Sends pieces from the pool of its object to a goal and reports their arrival. Fly switches the
 * component on and gives each piece two tweens, a spring outwards and then the flight. A finished
 * flight only raises mArrived; OnLateUpdate compares it with mTold and makes the callbacks. Once
 * the count reaches the quantity, onFinished runs and the object is destroyed, so an instance
 * serves a single Fly.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Pieces on their way: they spring apart and go to their goal on an arc, one after the other.</summary>
public sealed class CollectGoldVfx : Component
{
    const float SpringSeconds = 0.2f, FlySeconds = 0.6f, PieceSeconds = 0.03f, SoundSeconds = 0.1f;
    const float Spread = 1.4f, Bow = 1.6f, SeedAngle = 2.4f;

    CollectGoldObject mCollected = null!;
    int mArrived, mTold;
    double mNextSound;

    public void Fly(CollectGoldObject collected)
    {
        (mCollected, Enabled) = (collected, true);
        for (var i = 0; i < collected.quantity; i++) FlyPiece(i);
    }

    protected override void OnCreated() => Enabled = false;

    // However many arrive in one frame, it is told once.
    protected override void OnLateUpdate()
    {
        if (mArrived > mTold)
        {
            mTold = mArrived;
            if (Time.Now >= mNextSound)
            {
                mNextSound = Time.Now + SoundSeconds;
                mCollected.collectOneFirstCallback?.Invoke();
            }
            mCollected.collectEveryOneCallback?.Invoke();
        }
        // With a quantity of 0 this holds at once, so onFinished still comes, in the first late
        // update.
        if (mArrived < mCollected.quantity) return;
        Enabled = false;
        mCollected.onFinished?.Invoke();
        Object.Destroy();
    }

    void FlyPiece(int index)
    {
        var piece = GetComponent<ListPoolComponent>()!.GetNewSceneObject();
        // Spread like the seeds of a sunflower.
        var angle = index * SeedAngle;
        // The root spreads the pieces evenly over the disc: 4 pieces lie at 0.7, 0.99, 1.21 and
        // 1.4 from the start.
        var distance = Spread * MathF.Sqrt((index + 1f) / mCollected.quantity);
        var from = mCollected.startPos + new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * distance;
        var to = mCollected.endPos;
        var middle = Vector3.Lerp(from, to, 0.4f) + new Vector3(MathF.Sign(from.X) * Bow, 0, 0);
        piece.Transform.LocalScale = Vector3.Zero;
        Tweens.Run(SpringSeconds, share =>
        {
            piece.Transform.Position = Vector3.Lerp(mCollected.startPos, from, share);
            piece.Transform.LocalScale = new(share);
        }, Ease.OutBack, piece);
        var flight = Tweens.Run(FlySeconds, share =>
            piece.Transform.Position = Vector3.Lerp(Vector3.Lerp(from, middle, share), Vector3.Lerp(middle, to, share), share),
            Ease.InOutSine, piece);
        // The flight must wait for the spring, since both tweens set the position. Of 20 pieces
        // the last leaves after 0.2 + 19 * 0.03 = 0.77 seconds.
        flight.Delay = SpringSeconds + index * PieceSeconds;
        flight.Completed = () =>
        {
            mArrived++;
            piece.Active = false;
        };
    }
}
