using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Items side by side, in one line or several. A few stand in the middle of their room, more scroll.</summary>
public sealed class RewardRow : Component
{
    const int Samples = 3;
    const float GapShare = 0.11f;
    const float SecondsToLand = 0.25f, MostSecondsApart = 0.1f, MostSecondsInAll = 1.5f;

    public LoopGrid cells;

    /// <summary>Where the items stand while they leave room.</summary>
    public enum Side { Left = -1, Middle, Right }

    public Side side { get; set; } = Side.Middle;

    public float cellSize { get; set; }

    /// <summary>The name that taps on its items are tracked by.</summary>
    public string clickLog { get; set; } = "";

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
        var room = Object.Rect.Size;
        var gap = cells.Gap = cells.GapAcross = MathF.Floor(cellSize * GapShare);
        var fitting = Math.Max(1, (int)((room.X + gap) / (cellSize + gap)));
        var columns = Math.Max(1, cells.Horizontal ? count : Math.Min(count, fitting));
        var lines = (count + columns - 1) / columns;
        var needed = new Vector2(columns, lines) * (cellSize + gap) - new Vector2(gap);
        var width = MathF.Min(needed.X, room.X);
        cells.Columns = cells.Horizontal ? 1 : columns;
        cells.Object.Rect.Size = room with { X = width };
        cells.Object.Rect.AnchoredPosition = new((int)side * (room.X - width) / 2, 0);
        // What fits is not cut at its edges, and leaves the finger to the list around it.
        cells.Enabled = cells.GetComponent<Mask>()!.Enabled = needed.X > room.X || needed.Y > room.Y;
    }
}
