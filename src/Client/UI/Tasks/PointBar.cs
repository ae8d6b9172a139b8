using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Points that fill a bar, and the chests that they open along it.</summary>
public class PointBar : Component
{
    const float FillSeconds = 0.5f;

    public Image iconImage;
    public Text scoreText;
    public Slider bar;
    public ListPoolComponent chestRoot;

    int[] mSteps = [];

    /// <summary>Chests stand equally far apart; else each stands where its points are.</summary>
    public bool evenSteps { get; set; }

    /// <summary>The share of the bar that a score fills, with chests at these points in rising order.</summary>
    public static float ShareOf(float score, IReadOnlyList<int> steps, bool evenSteps)
    {
        if (steps.Count == 0 || score <= 0) return 0;
        if (score >= steps[^1]) return 1;
        if (!evenSteps) return score / steps[^1];
        var passed = steps.Count(step => step <= score);
        var from = passed == 0 ? 0 : steps[passed - 1];
        return (passed + (score - from) / (steps[passed] - from)) / steps.Count;
    }

    /// <summary>Shows the chests, in rising order, and the score at once.</summary>
    public void Show(int score, IReadOnlyList<PointChest> chests)
    {
        mSteps = [.. chests.Select(chest => chest.Points)];
        chestRoot.Fill(chests.Index(), (PointChestCell cell, (int Index, PointChest Chest) at) =>
        {
            cell.Show(at.Chest, isLast: at.Index == chests.Count - 1);
            Place(cell.Object.Rect, ShareOf(at.Chest.Points, mSteps, evenSteps));
        });
        Tweens.Kill(bar);
        scoreText.Value = $"{score}";
        bar.Value = ShareOf(score, mSteps, evenSteps);
    }

    /// <summary>Lets the bar grow to a new score; the chests stay as they are.</summary>
    public void FillTo(int score)
    {
        Tweens.Kill(bar);
        scoreText.Value = $"{score}";
        bar.TweenValue(ShareOf(score, mSteps, evenSteps), score == 0 ? 0 : FillSeconds, Ease.OutCubic);
    }

    /// <summary>The icon jumps when points arrive at it.</summary>
    public void Pulse() => iconImage.Transform.Jump();

    protected override void OnCreated()
    {
        if (!Templates.ShowSamples) return;
        var samples = chestRoot.Transform.Children;
        foreach (var (i, sample) in samples.Index()) Place(sample.Object.Rect, (i + 1f) / samples.Count);
    }

    static void Place(RectTransform chest, float share)
    {
        chest.AnchorMin = chest.AnchorMax = new(share, 0.5f);
        chest.AnchoredPosition = Vector2.Zero;
    }
}
