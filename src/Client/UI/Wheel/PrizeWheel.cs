using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A wheel of prizes. It turns until it is told where to stop; from then on a tap on it shows the end.</summary>
public sealed class PrizeWheel : Component
{
    const float Round = 360, DegreesPerSecond = 900, RoundsToStop = 2;
    const float PrizeRadius = 300, PointerSwing = 14;

    // A sixth of the disc has room for a whole prize; narrower sectors shrink theirs.
    const float RoomySectors = 6.5f;

    public Image disc;
    public RectTransform pointer;
    public ListPoolComponent sectors;

    readonly List<PrizeSector> mPrizes = [];
    (int Sector, Action Stopped)? mGoal;

    /// <summary>How many sectors the disc is drawn with.</summary>
    public int sectorCount { get; set; }

    /// <summary>Degrees against the clock. The pointer marks a sector when this is its index times its width.</summary>
    public float Angle { get; private set; }

    public bool IsTurning { get; private set; }

    /// <summary>The wheel begins to slow down.</summary>
    public event Action? Braking;

    float SectorWidth => Round / sectorCount;

    /// <summary>One prize for each sector, clockwise from the pointer. The disc keeps its angle.</summary>
    public void Show(IReadOnlyList<Item> prizes, string countPrefix = "")
    {
        mPrizes.Clear();
        sectors.Fill(prizes.Take(sectorCount), (PrizeSector sector, Item prize) =>
        {
            sector.Show(prize, countPrefix);
            Place(sector.Transform, mPrizes.Count);
            mPrizes.Add(sector);
        });
    }

    /// <summary>Begins to turn, while the server has not yet said what is won.</summary>
    public void Spin()
    {
        if (IsTurning) return;
        IsTurning = true;
        foreach (var prize in mPrizes) prize.ShowWon(false);
        // This ease ends at twice its mean speed.
        TurnBy(Round, 2 * Round / DegreesPerSecond, Ease.InQuad, GoOn);
    }

    /// <summary>Comes to rest on a sector and lights it; a wheel that stands begins to turn first.</summary>
    public void StopAt(int sector, Action stopped)
    {
        Spin();
        mGoal = (sector, stopped);
    }

    /// <summary>Stands at once, without a prize and without telling anybody.</summary>
    public void Halt()
    {
        Tweens.Kill(this);
        (IsTurning, mGoal) = (false, null);
        TurnTo(Angle % Round);
    }

    /// <summary>Stands with its first sector under the pointer.</summary>
    public void Rewind()
    {
        Halt();
        TurnTo(0);
    }

    protected override void OnCreated()
    {
        disc.OnClickWithSound(Arrive);
        if (!Templates.ShowSamples) return;
        while (sectors.Transform.Children.Count < sectorCount) sectors.GetNewSceneObject();
        foreach (var (index, sample) in sectors.Transform.Children.Index()) Place(sample, index);
    }

    protected override void OnDisabled() => Halt();

    void Place(Transform prize, int index)
    {
        prize.LocalRotation = Turn(-index * SectorWidth);
        prize.LocalPosition = Vector3.Transform(Vector3.UnitY * PrizeRadius, prize.LocalRotation);
        prize.LocalScale = new(MathF.Min(1, MathF.Sqrt(RoomySectors / sectorCount)));
    }

    void GoOn()
    {
        if (mGoal is not { } goal)
        {
            TurnBy(Round, Round / DegreesPerSecond, Ease.Linear, GoOn);
            return;
        }
        var way = (RoundsToStop + 1) * Round + (Angle - goal.Sector * SectorWidth) % Round;
        // This ease begins at three times its mean speed.
        TurnBy(way, 3 * way / DegreesPerSecond, Ease.OutCubic, Arrive);
        Braking?.Invoke();
    }

    void Arrive()
    {
        if (mGoal is not { } goal) return;
        Halt();
        TurnTo(goal.Sector * SectorWidth);
        mPrizes.ElementAtOrDefault(goal.Sector)?.ShowWon(true);
        goal.Stopped();
    }

    void TurnBy(float degrees, float seconds, Easing ease, Action then)
    {
        var from = Angle % Round;
        Tweens.Run(seconds, share => TurnTo(from - degrees * share), ease, owner: this).Completed = then;
    }

    // The pointer gives way to each peg between two sectors.
    void TurnTo(float angle)
    {
        Angle = angle;
        disc.Transform.LocalRotation = Turn(angle);
        var nearPeg = MathF.Pow(MathF.Sin(MathF.PI * angle / SectorWidth), 8);
        pointer.LocalRotation = Turn(IsTurning ? nearPeg * PointerSwing : 0);
    }

    static Quaternion Turn(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees));
}

/// <summary>The prize of one sector.</summary>
public sealed class PrizeSector : Component
{
    public CommonItemUI1 item;
    public Text countText;
    public SceneObject wonGlow;

    public void Show(Item prize, string countPrefix)
    {
        item.UpdateData(prize);
        item.countText.Value = "";
        item.frameBg.TakesTouch = false;
        countText.Value = countPrefix + StringUtils.ToShort(prize.Count);
        ShowWon(false);
    }

    public void ShowWon(bool won)
    {
        wonGlow.Active = won;
        if (won) item.Transform.Jump();
    }
}
