using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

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
        ViewHelper.GetItemIcon(reward.TempID), reward.Count > 1 ? StringUtils.ToShort(reward.Count) : "", phase);

    public void Display(bool shown)
    {
        Tweens.Kill(body);
        body.TweenScale(shown ? 1 : 0, Seconds, shown ? Ease.OutBack : Ease.OutQuad);
    }

    /// <summary>It has made room before anybody looked.</summary>
    public void Hide() => body.LocalScale = Vector3.Zero;

    protected override void OnUpdate() => icon.Rect.AnchoredPosition =
        new(0, RestHeight + (mPhase is { } phase ? Swing * (float)Math.Sin(Time.Now * SwingsPerSecond * Math.Tau + phase) : 0));

    void Show(string drawing, string amount, int? phase)
    {
        Tweens.Kill(body);
        (body.LocalScale, count.Value, mPhase) = (Vector3.One, amount, phase);
        ViewHelper.ChangeSpriteTexture(icon, drawing);
    }
}
