/*
 * Fills the skill popup on opening and folds its preview of all levels in or out. The choice is
 * kept in the player's settings, so the next skill opens in the same state. The view does the
 * measuring and resizing.
 */
namespace OrvGame;

/// <summary>Words a skill, and remembers whether the player wants to see all its levels.</summary>
public sealed class HeroSkillDetailUIMediator : UIBaseMediator<HeroSkillDetailUI, SkillDetaiUIData>
{
    const float FoldSeconds = .2f;

    static SettingData Settings => UserDataManager.Instance.SettingData;

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.showMoreBtn.OnClickWithSound(SetShowOrNotByClick);
        View.hideMoreBtn.OnClickWithSound(SetShowOrNotByClick);
    }

    protected override void OnOpened()
    {
        var skill = new SkillWords(Data.skillId);
        ViewHelper.ChangeSpriteTexture(View.skillIcon, skill.Icon);
        View.skillNameText.Value = skill.Name;
        View.skillTypeText.Value = skill.Kind;
        View.skillLevelText.Value = I18N.T("ui_hero_level", "num", Data.level);
        View.skillDesText.Value = skill.Description(Data.level);
        View.skillConditionText.Value = skill.Condition(Data.level);
        // This takes the hero's own level, not the one shown. A hero with level 0 is described at
        // level 1, yet no level stands out in his preview.
        View.skillPreviewText.Value = skill.Preview(Data.item.Level);
        // Must follow the texts, since the height is measured from the preview. Zero seconds sets
        // it at once, without a tween.
        View.DoShowLevelUpPreview(Settings.ShowHeroSkillMoreInfo, seconds: 0);
    }

    void SetShowOrNotByClick()
    {
        Settings.ShowHeroSkillMoreInfo = !Settings.ShowHeroSkillMoreInfo;
        UserDataManager.Instance.SaveSettingDataToLocal();
        View.DoShowLevelUpPreview(Settings.ShowHeroSkillMoreInfo, FoldSeconds);
    }
}
