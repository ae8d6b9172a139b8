using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Dice were won on the square that shows at this place of the interface.</summary>
public readonly record struct DiceAnimParam(int count, Vector3 startPos);

/// <summary>The board's world. It replays a throw that is already booked, and takes no input meanwhile.</summary>
public sealed class CheckerboardMain : Component
{
    // In units of the world: how much of it the width of the reference canvas shows, and where the player's picture floats.
    const float FramedWidth = 24, AvatarHeight = 4.2f;

    public Transform checkerContainer, startPoint, endPoint;
    public Camera checkerCamera, diceCamera;
    public CheckerItem checkerItem;
    public DiceCtrl diceCtrl;
    public List<Ferry> ferries;

    readonly ActionManager mActionManager = new(sequence: true);
    List<CheckerboardItem> mCheckerboardItemList = [];
    Action? mMoved;

    public DiceAnimParamConfig AnimParam { get; } = DiceAnimParamConfig.Load();

    public BoardLabels Labels { get; set; } = null!;

    /// <summary>The square on which the piece stands, or is about to land.</summary>
    public CheckerboardItem? Occupied { get; private set; }

    public bool IsMoving => mMoved != null;

    public CheckerboardItem GetPlaceById(int placeId) => mCheckerboardItemList.First(square => square.placeId == placeId);

    /// <summary>Gives both cameras a picture as large as the window, which shows more of the world where it has room.</summary>
    public void SetCameraSize()
    {
        if (checkerCamera.Target is { Released: false } picture && picture.Size == Screen.Size) return;
        ReleasePictures();
        foreach (var camera in new[] { checkerCamera, diceCamera })
        {
            camera.Target = new((int)Screen.Size.X, (int)Screen.Size.Y);
            camera.OrthographicSize = FramedWidth / 2 * Screen.Size.Y / Screen.Scale / Screen.Reference.X;
        }
    }

    /// <summary>Builds all squares anew, and puts the piece on one.</summary>
    public void Init(int placeId)
    {
        Labels.Begin(checkerCamera);
        foreach (var square in mCheckerboardItemList) square.InitCheckBoard(Labels);
        Labels.Add<Component>("avatar", checkerItem.Transform, AvatarHeight).Object.GetInChildren<CommonAvatar>()!.ShowOwn();
        Occupied = GetPlaceById(placeId);
        Occupied.HideItemReward();
        checkerItem.InitChecker(Occupied);
    }

    /// <summary>Throws the die, walks the steps, and calls back when input has returned.</summary>
    public void Play(S2C_ActivityDiceRandom reply, Action moved)
    {
        mMoved = moved;
        UIManager.Instance.CloseUIInput(this);
        diceCtrl.StartDrop(reply.DiceNum, startPoint.Position, endPoint.Position, AnimParam, landed: () =>
        {
            foreach (var (index, step) in reply.Steps.Index())
            {
                var isLast = index == reply.Steps.Count - 1;
                mActionManager.PushAction(
                    step.IsTransfer ? new TransferAction(step, this, isLast) : new DiceJumpAction(step, this, isLast));
            }
            Tweens.Sequence(this).Pause(AnimParam.jumpDuration).Then(() => Notify(ApplicationFacade.CHECKERBOARD_HIDE_DICE));
            if (reply.Steps.Count == 0) EndMove()?.Invoke();
        });
    }

    /// <summary>The square that the piece leaves shows its reward again, and this one hides its own.</summary>
    public void MakeRoomOn(CheckerboardItem square)
    {
        Occupied?.DisplayItemReward(true);
        square.DisplayItemReward(false);
        Occupied = square;
    }

    /// <summary>Does what the square does on which the piece has stopped.</summary>
    public void HandlePlace()
    {
        var row = Occupied!.tableDice;
        checkerItem.Rest(cheers: row.Kind() == CheckerboardType.Reward);
        if (row.Kind() == CheckerboardType.Bank) UIManager.Instance.ShowUI<DiceBoardBankPanel>(row.Id);
        else if (row.Kind() == CheckerboardType.Wheel) UIManager.Instance.ShowUI<StoneWheelUI>(row.Id);
        else if (row.Kind() == CheckerboardType.Reward)
        {
            BoardSounds.Reward.Play();
            if (ItemHelper.ParseItemStrToIntList(row.ItemReward) is [[GameConstant.ITEM_TYPE_DICE, var count], ..])
                Notify(ApplicationFacade.DICE_BOARD_UPDATE_DICE_ANIM, new DiceAnimParam(count, Labels.PlaceOf(Occupied.Top)));
        }
    }

    public void HideCheckerboard() => Object.Active = false;

    protected override void OnCreated()
    {
        mCheckerboardItemList = [.. checkerContainer.Object.GetAllInChildren<CheckerboardItem>()];
        diceCamera.Subject = diceCtrl.Object;
    }

    protected override void OnUpdate()
    {
        if (mActionManager.Count == 0) return;
        mActionManager.Update(Time.Delta);
        if (mActionManager.Count == 0) EndMove()?.Invoke();
    }

    // A move that nobody sees is dropped: all that it would show is booked.
    protected override void OnDisabled()
    {
        Tweens.Kill(this);
        mActionManager.Clear();
        ReleasePictures();
        if (IsMoving && !UIManager.IsNull()) EndMove();
    }

    Action? EndMove()
    {
        UIManager.Instance.OpenUIInput(this);
        var moved = mMoved;
        mMoved = null;
        return moved;
    }

    void ReleasePictures()
    {
        checkerCamera.Target?.Dispose();
        diceCamera.Target?.Dispose();
    }
}
