using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A level that is passed, the one to fight now, or one to come.</summary>
public enum UILevelItemType { Common, Gold, Gray }

/// <summary>One level of the home page's strip, and what it pays.</summary>
public sealed class HomeLevelItem : Component
{
    const float NowScale = 1.34f, BornScale = .75f, PopSeconds = .25f;

    // A tap lifts the amount off the icon that it covers.
    const float CountLift = 85, LiftSeconds = .25f;

    public Image rewardImage;
    public SceneObject grayImage, blueImage, yelloImage, bubbleIcon, particle;
    public Text grayText, blueText, yellowText, countText;
    public Button bubbleBtn;

    Vector2 mCountPlace;
    bool mIsCountLifted;

    /// <summary>The drawing of an item in a bubble; empty for none.</summary>
    public static string GetUIPath(int templateId) => ViewHelper.GetItemIcon(templateId);

    /// <summary>Shows a level; a reward of 0 is none.</summary>
    public void UpdateItem(UILevelItemType type, int level, int reward, long count)
    {
        Tweens.Kill(this);
        grayImage.Active = type == UILevelItemType.Gray;
        blueImage.Active = type == UILevelItemType.Common;
        yelloImage.Active = type == UILevelItemType.Gold;
        SetGold(1, 1);
        particle.Active = false;
        grayText.Value = blueText.Value = yellowText.Value = level.ToString();
        bubbleIcon.Active = type != UILevelItemType.Common && reward != 0;
        bubbleIcon.Transform.LocalScale = Vector3.One;
        ViewHelper.ChangeSpriteTexture(rewardImage, GetUIPath(reward));
        countText.Value = count > 1 ? StringUtils.ToShort(count) : "";
    }

    /// <summary>What waited here is taken.</summary>
    public void UpdateBubble()
    {
        if (!bubbleIcon.Active) return;
        bubbleIcon.Transform.TweenScale(Vector3.Zero, PopSeconds, Ease.InQuad, owner: this).Completed = () =>
            (bubbleIcon.Active, particle.Active) = (false, true);
    }

    /// <summary>The level is won: its gold goes.</summary>
    public void ShowBlue(float duration, float delay)
    {
        blueImage.Active = true;
        Tweens.Run(duration, share => SetGold(1 - share * (1 - BornScale), 1 - share), owner: this).Delay = delay;
    }

    /// <summary>The level is next: it turns to gold.</summary>
    public void ShowYellow(float duration, float delay) => Tweens.Run(duration, share =>
    {
        yelloImage.Active = true;
        SetGold(BornScale + (1 - BornScale) * share, MathF.Min(1, share));
    }, Ease.OutBack, owner: this).Delay = delay;

    protected override void OnCreated()
    {
        mCountPlace = countText.Rect.AnchoredPosition;
        bubbleBtn.OnClickWithSound(MoveCount);
    }

    // An effect plays whenever it comes into sight.
    protected override void OnDisabled() => particle.Active = false;

    void MoveCount()
    {
        mIsCountLifted ^= true;
        var (from, to) = (countText.Rect.AnchoredPosition, mCountPlace + new Vector2(0, mIsCountLifted ? CountLift : 0));
        Tweens.Kill(countText);
        Tweens.Run(LiftSeconds, share => countText.Rect.AnchoredPosition = Vector2.Lerp(from, to, share), owner: countText);
    }

    void SetGold(float scale, float alpha)
    {
        yelloImage.Transform.LocalScale = new(NowScale * scale);
        yelloImage.GetOrAddComponent<CanvasGroup>().Alpha = alpha;
    }
}
