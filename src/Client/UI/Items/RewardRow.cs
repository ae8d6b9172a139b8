using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>
/// Items side by side, in one line or several. A few stand in the middle of their room. More are shown smaller, and scroll where
/// that is not enough.
/// </summary>
public sealed class RewardRow : Component
{
    const int Samples = 3;
    const float GapShare = 0.11f;

    // Smaller than this nobody reads their numbers.
    const float LeastSize = 84, ScaleStep = 0.02f;

    // Of the first item that has no room so much shows, so that one sees how they go on.
    const float CutShare = 0.5f;

    const float SecondsToLand = 0.25f, MostSecondsApart = 0.1f, MostSecondsInAll = 1.5f;

    public LoopGrid cells;

    /// <summary>Where the items stand while they leave room.</summary>
    public enum Side { Left = -1, Middle, Right }

    public Side side { get; set; } = Side.Middle;

    public float cellSize { get; set; }

    /// <summary>The name that taps on its items are tracked by.</summary>
    public string clickLog { get; set; } = "";

    /// <summary>How much of its width the items leave free.</summary>
    public float Spare => Object.Rect.Width - (cells.Count == 0 ? 0 : cells.Object.Rect.Width * cells.Transform.LocalScale.X);

    /// <summary>The items that can be seen, in order.</summary>
    public IEnumerable<CommonItemUI1> Shown => cells.Shown.Select(shown => shown.Row.GetComponent<CommonItemUI2>()!.cell);

    /// <summary>Shows a reward as tables write it: "[[item,count],…]".</summary>
    public void Show(string reward, bool ticked = false) => Show(ItemHelper.ParseItemStrToListItem(reward), ticked);

    /// <summary>Ticked items have been taken already.</summary>
    public void Show(IReadOnlyList<Item> items, bool ticked = false, bool showStar = true)
    {
        Tweens.Kill(this);
        Arrange(items.Count);
        cells.Fill(items, (CommonItemUI2 tickable, Item item) =>
        {
            tickable.Transform.LocalScale = Vector3.One;
            tickable.cell.clickLog = clickLog;
            tickable.cell.UpdateData(item, showStar);
            tickable.tickedObj.Active = ticked;
        });
    }

    /// <summary>Lets the items that show land one after the other.</summary>
    public void Land(float delay, Action? landed = null)
    {
        Tweens.Kill(this);
        var shown = cells.Shown.Select(cell => cell.Row.Transform).ToArray();
        var sequence = Tweens.Sequence(this).Pause(delay);
        foreach (var cell in shown)
        {
            cell.LocalScale = Vector3.Zero;
            sequence.Then(() =>
            {
                cell.TweenScale(Vector3.One, SecondsToLand, Ease.OutBack, owner: this);
                new SoundVO(Res.SFX_UI_COMMON_ITEM_01).Play();
            }).Pause(Math.Min(MostSecondsApart, MostSecondsInAll / shown.Length));
        }
        if (landed != null) sequence.Pause(SecondsToLand).Then(landed);
    }

    protected override void OnCreated()
    {
        if (!Templates.ShowSamples) return;
        Arrange(Samples);
        cells.Init(Samples, (list, _) => list.NewRow());
    }

    void Arrange(int count)
    {
        cells.Gap = cells.GapAcross = MathF.Floor(cellSize * GapShare);
        var (room, scale) = (Object.Rect.Size, 1f);
        var needed = Divide(count, room);
        while (IsLarger(needed, room / scale) && cellSize * scale > LeastSize)
        {
            scale -= ScaleStep;
            needed = Divide(count, room / scale);
        }
        if (IsLarger(needed, room / scale))
        {
            var (length, step) = (cells.Horizontal ? room.X : room.Y, cellSize + cells.Gap);
            scale = MathF.Min(1, length / ((MathF.Max(1, MathF.Floor((length + cells.Gap) / step)) + CutShare) * step));
            needed = Divide(count, room / scale);
        }
        // What fits is not cut at its edges, and leaves the finger to the list around it.
        cells.Enabled = cells.GetComponent<Mask>()!.Enabled = IsLarger(needed, room / scale);
        var size = Vector2.Min(needed, room / scale);
        cells.Transform.LocalScale = new(scale);
        cells.Object.Rect.Size = scale < 1 ? size : size with { Y = room.Y };
        cells.Object.Rect.AnchoredPosition = new((int)side * (room.X - size.X * scale) / 2, 0);
    }

    // Into the columns that this room has; answers how much of it they take. In the middle, lines are about equally long.
    Vector2 Divide(int count, Vector2 room)
    {
        var step = cellSize + cells.Gap;
        var columns = Math.Max(1, cells.Horizontal ? count : Math.Min(count, (int)((room.X + cells.Gap) / step)));
        var lines = Math.Max(1, (count + columns - 1) / columns);
        if (side == Side.Middle) columns = Math.Max(1, (count + lines - 1) / lines);
        cells.Columns = cells.Horizontal ? 1 : columns;
        return new Vector2(columns, lines) * step - new Vector2(cells.Gap);
    }

    static bool IsLarger(Vector2 needed, Vector2 room) => needed.X > room.X || needed.Y > room.Y;
}
