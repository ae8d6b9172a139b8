using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A skill of a hero, and the level that it is shown at.</summary>
public sealed record SkillDetaiUIData(Item item, int skillId, int level);

/// <summary>What a skill does, and on request what it does at every level.</summary>
public sealed class HeroSkillDetailUI : UIPopup
{
    const float PreviewMargin = 40;

    public Button showMoreBtn, hideMoreBtn, closeBtn;
    public Image skillIcon;
    public Text skillLevelText, skillNameText, skillTypeText, skillDesText, skillConditionText, skillPreviewText;
    public RectTransform contentRoot;

    float mShortHeight;

    /// <summary>The popup grows to uncover the preview, or shrinks over it. An empty one has no buttons.</summary>
    public void DoShowLevelUpPreview(bool show, float seconds)
    {
        var hasPreview = skillPreviewText.Value != "";
        showMoreBtn.Object.Active = hasPreview && !show;
        hideMoreBtn.Object.Active = hasPreview && show;
        skillPreviewText.Rect.Height = skillPreviewText.SizeWithin(skillPreviewText.Rect.Size.X).Y;
        var height = mShortHeight + (hasPreview && show ? skillPreviewText.Rect.Height + PreviewMargin : 0);
        Tweens.Kill(contentRoot);
        if (seconds == 0) contentRoot.Height = height;
        else contentRoot.TweenSize(contentRoot.Size with { Y = height }, seconds, owner: contentRoot);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        mShortHeight = contentRoot.Height;
    }
}
