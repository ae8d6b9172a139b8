/*
 * Plays one booked step: the piece travels to its square, then the rewards pop out at intervals.
 * Start begins the travel, and the subclass calls PlayRewardAnim on arrival, which fills the
 * queue. Update waits for that queue and sets Finished when it is empty, so the step lasts until
 * its last reward is out.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>One step of a move: the piece gets to a square, whose rewards then pop out one by one.</summary>
public abstract class DiceBaseAction(ActivityDiceStep step, CheckerboardMain board, bool isLast) : BaseAction
{
    /// <summary>
    /// Null means the piece is still on its way. An empty queue means it has arrived with nothing
    /// to show, and the next Update finishes the step.
    /// </summary>
    Queue<Item>? mRewards;
    float mInterval;

    protected CheckerboardMain Board => board;
    protected CheckerboardItem Target { get; } = board.GetPlaceById(step.PlaceId);

    protected override void Start()
    {
        if (Target.tableDice.Kind() == CheckerboardType.Bank) DiceBoardBankDepositUpdate.Publish(Target.tableDice);
    }

    protected override void Update(float elapsed)
    {
        // The interval starts at 0 and is not counted down before arrival, so the first reward
        // pops at once. With .25 s between them, three rewards come at about 0, .25 and .5 s, and
        // the step finishes with the third.
        if (mRewards == null || (mInterval -= elapsed) > 0) return;
        if (mRewards.TryDequeue(out var reward)) PlayCollectOneItemAnim(reward);
        mInterval = board.AnimParam.intervalJumpItemOnPlatform;
        Finished = mRewards.Count == 0;
    }

    /// <summary>The piece has arrived.</summary>
    protected void PlayRewardAnim() => mRewards = new(step.StepRewards);

    void PlayCollectOneItemAnim(Item reward)
    {
        board.Labels.Pop(reward, Target.Transform);
        Effects.Show("board_reward", Target.Top);
        // On the last step a square other than Reward settles all counters, while a Reward square
        // only notifies that the item's counter arrives. Earlier steps pass on the amount of the
        // single reward. An item without a counter just pops.
        if (isLast && Target.tableDice.Kind() != CheckerboardType.Reward) CoinCounter.SettleAll();
        else if (CoinCounter.Of(reward.TempID) is not { } counter) return;
        else if (isLast) Notify(counter.Arrives);
        else Notify(counter.Step, reward.Count);
    }
}

/// <summary>The piece hops to the next square.</summary>
public sealed class DiceJumpAction(ActivityDiceStep step, CheckerboardMain board, bool isLast)
    : DiceBaseAction(step, board, isLast)
{
    protected override void Start()
    {
        base.Start();
        // Room is made at take-off, so the target is already clear when the piece lands.
        Board.MakeRoomOn(Target);
        Board.checkerItem.PlayJumpAnimation(Target.Top, Board.AnimParam, landed: () =>
        {
            PlayRewardAnim();
            Target.PlayAnimation();
        });
    }
}

/// <summary>A ferry carries the piece to a square. It goes by the clock alone, so no effect can hold it up.</summary>
public sealed class TransferAction(ActivityDiceStep step, CheckerboardMain board, bool isLast)
    : DiceBaseAction(step, board, isLast)
{
    protected override void Start()
    {
        base.Start();
        var (piece, seconds) = (Board.checkerItem, Board.AnimParam.stayDurationOnTransfer);
        BoardSounds.Ferry.Play();
        Effects.Show("vfx_dice_board_transfer_collect", piece.Transform.Position);
        piece.PlayStartTransformAnimation(Target.Top, seconds);
        // Occupied is still the square of departure here, because MakeRoomOn waits for Arrive;
        // that is how the right ferry is found.
        Board.ferries.Find(ferry => ferry.placeId == Board.Occupied?.placeId)?.Cross(seconds);
        // The second pause lasts as long as the piece takes to grow back, so rewards pop only once
        // it stands there in full.
        Tweens.Sequence(Board).Pause(seconds).Then(Arrive).Pause(CheckerItem.VanishSeconds).Then(PlayRewardAnim);
    }

    void Arrive()
    {
        Effects.Show("vfx_dice_board_transfer_arrive", Target.Top);
        Board.MakeRoomOn(Target);
        Board.checkerItem.PlayEndTransformAnimation(Target);
    }
}
