using System.Numerics;
using Logic;
using OrvEngine;
using OrvSDK;
using OrvTable;
using R3;

namespace OrvGame;

/// <summary>The drawings and numbers that lie over the picture of the board, each pinned to a thing in its world.</summary>
public sealed class BoardLabels : Component
{
    public ListPoolComponent pinned, pops;

    Camera mCamera = null!;

    /// <summary>Takes all of them away, for a board that is built anew.</summary>
    public void Begin(Camera camera)
    {
        mCamera = camera;
        pinned.InitPool();
        pops.InitPool();
    }

    /// <summary>A cell of this name, so high above the thing.</summary>
    public T Add<T>(string cell, Transform thing, float height) where T : Component =>
        Pin(pinned.GetNewSceneObject(cell), thing, height).GetComponent<T>()!;

    /// <summary>Lets a reward spring out of a square.</summary>
    public void Pop(Item reward, Transform square)
    {
        if (!pops.Shown.Any(pop => pop.Active)) pops.InitPool();
        Pin(pops.GetNewSceneObject(Res.PREFAB_REWARD_ORE), square, 0).GetComponent<CheckerboardAwardOre>()!.InitAward(reward);
    }

    /// <summary>Where a place of the board's world shows in the world of the interface.</summary>
    public Vector3 PlaceOf(Vector3 place) => Screen.ScreenToWorld(mCamera.WorldToScreen(place) ?? default);

    SceneObject Pin(SceneObject cell, Transform thing, float height)
    {
        var pin = cell.GetOrAddComponent<WorldPin>();
        pin.Offset = Vector3.UnitY * height;
        pin.Follow(mCamera, thing);
        return cell;
    }
}

/// <summary>What a square shows: its sign, or its reward, which floats.</summary>
public sealed class BoardMark : Component
{
    const float Seconds = .2f, RestHeight = 26, Swing = 7, SwingsPerSecond = .45f;

    public Transform body;
    public Image icon;
    public Text count;

    int? mPhase;

    public void ShowSign(string drawing) => Show(drawing, "", phase: null);

    /// <param name="phase">Neighbours with different ones do not rise and sink in step.</param>
    public void ShowReward(Item reward, int phase) => Show(
        TableManager.GetItemByID(reward.TempID)?.Icon ?? "", reward.Count > 1 ? StringUtils.ToShort(reward.Count) : "", phase);

    public void Display(bool shown)
    {
        Tweens.Kill(body);
        body.TweenScale(shown ? 1 : 0, Seconds, shown ? Ease.OutBack : Ease.OutQuad);
    }

    protected override void OnUpdate() => icon.Rect.AnchoredPosition =
        new(0, RestHeight + (mPhase is { } phase ? Swing * (float)Math.Sin(Time.Now * SwingsPerSecond * Math.Tau + phase) : 0));

    void Show(string drawing, string amount, int? phase)
    {
        Tweens.Kill(body);
        (body.LocalScale, count.Value, mPhase) = (Vector3.One, amount, phase);
        ViewHelper.ChangeSpriteTexture(icon, drawing);
    }
}

/// <summary>A reward that springs out of its square, and is gone at the end of its clip.</summary>
public sealed class CheckerboardAwardOre : Component
{
    public Image rewardRenderer;
    public Text rewardCountText;

    public void InitAward(Item item)
    {
        ViewHelper.ChangeSpriteTexture(rewardRenderer, TableManager.GetItemByID(item.TempID)?.Icon ?? "");
        rewardCountText.Value = $"+{item.Count}";
    }

    public void Recycle() => Object.Active = false;
}

/// <summary>The savings at a bank have changed, or are about to be seen changing.</summary>
public readonly record struct DiceBoardBankDepositUpdate(int PlaceId, long Count)
{
    public static void Publish(Tab_ActivityDice bank) => EventManager.Publish(new DiceBoardBankDepositUpdate(
        bank.Id, DiceBoardProxy.Instance.GetStonesInBankByPlaceId(bank.Terms().Currency, bank.Id)));
}

/// <summary>Says what a bank holds, and by how much that grows.</summary>
public sealed class CheckerboardBankDeposit : Component
{
    public Image iconRenderer;
    public Text countText, addText;

    int mPlaceId;
    long mPreCount;

    public void Begin(Tab_ActivityDice bank)
    {
        var currency = bank.Terms().Currency;
        (mPlaceId, addText.Value) = (bank.Id, "");
        mPreCount = DiceBoardProxy.Instance.GetStonesInBankByPlaceId(currency, bank.Id);
        ViewHelper.ChangeSpriteTexture(iconRenderer, TableManager.GetItemByID(currency)?.Icon ?? "");
        UpdateDepositShow(mPreCount);
    }

    protected override void OnCreated() => EventManager.GetEvent<DiceBoardBankDepositUpdate>()
        .Where(update => update.PlaceId == mPlaceId).Subscribe(update => UpdateDepositShow(update.Count)).AddTo(this);

    void UpdateDepositShow(long count)
    {
        countText.Value = StringUtils.ToShort(count);
        if (count > mPreCount)
        {
            addText.Value = $"+{count - mPreCount}";
            BoardSounds.Interest.Play();
            GetComponent<ClipPlayer>()!.Play("grow");
        }
        mPreCount = count;
    }
}
