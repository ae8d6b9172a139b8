/*
 * Holds the widgets of the hero screen and the drawing steps that need no knowledge of the player.
 * The mediator decides what is shown and calls in: ShowWho when the hero changes, UpdateProperty
 * and ShowProgress when his level or the stock changes, CelebrateLevel after a level-up. The
 * mediator also sets many of the widgets directly, so a field without a use here may well be in
 * use there.
 */
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>One hero in full: figure, values, skills, and the way to the next level.</summary>
public sealed class HeroDetailUI : UIPopup
{
    public HeroStage stage;
    public Text nameText, raceText, professionText, qualityText, nftItemIdText, storyText;
    public Image raceImage, professionImage, qualityImage, raceTouchImage, professionTouchImage, qualityTouchImage;
    public Text hpText, defText, attText;
    public Image hpTouchImage, defTouchImage, atkTouchImage;
    public List<HeroDetailSkillItem> Skills;

    /// <summary>The values of all levels; a touch anywhere closes it.</summary>
    public SceneObject attributesPanel;
    public Text atkLevelText, defLevelText, hpLevelText;
    public Image touchAreaImage;

    public SceneObject levelGameObj, upArrowAnimator, maxLevelObj, upParticle;
    public Text levelText, progressText, inCoolDownTxt;
    public Slider progressImage, progressMaxImage;
    public Image fragProgressImage;
    public PriceBtnItem upBtnScript;
    public Button levelUpBtn, upBtn, sourceBtn, helpBtn, leftBtn, rightBtn, backBtn, downPlatform, inCoolDownBtn;

    /// <summary>
    /// Sets only what stays the same at all levels; the values that grow are left to
    /// UpdateProperty.
    /// </summary>
    public void ShowWho(Tab_Soldiers unit)
    {
        nameText.Value = StringHelper.GetHeroName(unit);
        storyText.Value = I18N.T(unit.Desc);
        ViewHelper.ChangeSpriteTexture(raceImage, ViewHelper.GetRaceIconPath(unit.Species));
        ViewHelper.ChangeSpriteTexture(professionImage, ViewHelper.GetProfessionPath(unit.Profession));
        ViewHelper.ChangeSpriteTexture(qualityImage, ViewHelper.GetQualityPath(unit.Color));
        raceText.Value = ViewHelper.GetRaceText(unit.Species);
        professionText.Value = ViewHelper.GetProfessionText(unit.Profession);
        qualityText.Value = ViewHelper.GetQualityText(unit.Color);
        qualityText.Colour = CardParticleItem.ColourOf(unit.Color);
    }

    public void UpdateProperty(Tab_RankData rank) =>
        (hpText.Value, defText.Value, attText.Value) = ($"{rank.Hp}", $"{rank.Def}", $"{rank.Atk}");

    /// <summary>Where nothing more is needed, the bar is full and only counts what is held.</summary>
    public void ShowProgress(Tab_Item material, long held, int? needed)
    {
        var isFragment = material.ItemType == ItemHelper.ITEM_TYPE_HERO_FRAGMENT;
        ViewHelper.ChangeSpriteTexture(fragProgressImage,
            isFragment ? ViewHelper.GetFragProgressImg(material.Color) : material.Icon);
        progressText.Value = needed == null ? $"{held}" : $"{held}/{needed}";
        // The cast comes before the division, as whole numbers would give 0 for a part: 5 held of
        // 20 needed gives 0.25. A need of null or 0 skips the division and fills the bar.
        progressImage.Value = needed > 0 ? (float)held / needed.Value : 1;
        // A comparison with null is false, so arrow and full bar stay hidden when nothing more is
        // needed. With 20 needed, 20 held shows them and 19 does not.
        upArrowAnimator.Active = progressMaxImage.Object.Active = held >= needed;
    }

    public void CelebrateLevel()
    {
        // Switching it off first restarts the effect when two level-ups follow each other closely
        // and it is still active.
        upParticle.Active = false;
        upParticle.Active = true;
        GetComponent<Animator>()!.Play("level_up");
        stage.Parade();
        foreach (var slot in Skills) slot.LevelUp();
    }

    protected override void OnDisabled() => upParticle.Active = false;
}
