/*
 * Shows one skill and keeps its data, so that a later tap can open the skill's popup. The glow of
 * a level-up is started by LevelUp and survives a redraw of the same skill, but stops when another
 * skill moves in or the slot is disabled.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>One of a hero's skills; a tap tells all about it.</summary>
public sealed class HeroDetailSkillItem : Component
{
    public Button skillBtn;
    public Image iconImage;
    public Text nameText, typeText, levelText;
    public SceneObject upArrowGameObj, upEffectParticle;

    SkillDetaiUIData? mData;

    public void UpdateSkill(SkillDetaiUIData data, bool canUp)
    {
        // Drawn anew, it goes on celebrating.
        if (mData?.skillId != data.skillId) upEffectParticle.Active = false;
        mData = data;
        var skill = new SkillWords(data.skillId);
        ViewHelper.ChangeSpriteTexture(iconImage, skill.Icon);
        (nameText.Value, typeText.Value) = (skill.Name, skill.Kind);
        levelText.Value = I18N.T("ui_hero_level", "num", data.level);
        upArrowGameObj.Active = canUp;
    }

    /// <summary>
    /// False until UpdateSkill has run, as there is no skill to ask about.
    /// </summary>
    public bool ISPassive() => mData != null && new SkillWords(mData.skillId).IsPassive;

    public void LevelUp() => upEffectParticle.Active = true;

    /// <summary>
    /// Without this, a slot that is shown again would still have its effect switched on.
    /// </summary>
    protected override void OnDisabled() => upEffectParticle.Active = false;

    protected override void OnCreated() => skillBtn.OnClickWithSound(() =>
    {
        if (mData == null) return;
        TrackingManager.Instance.TrackingClick(ISPassive() ? "hero_passive_skill" : "hero_active_skill");
        UIManager.Instance.ShowUI<HeroSkillDetailUI>(mData);
    });
}
