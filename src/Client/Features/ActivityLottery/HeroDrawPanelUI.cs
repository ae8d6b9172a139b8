/*
 * Holds the widgets of the Vault's page and fills the two parts that depend on the chosen pool:
 * the hero on the stage with his name and icons, and the list of possible rewards. The mediator
 * decides when either is filled and writes the remaining widgets itself.
 */
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>The page of the special offers that shows the Vault of Heroes.</summary>
public sealed class HeroDrawPanelUI : UISubPage
{
    public HeroStage stage;
    public Text nameText, keyCountTxt, openContinuityCountTxt;
    public Image raceImage, professionImage, qualityImage;
    public Button tipsBtn, lotteryTipBtn, changeHeroBtn, addKeyBtn, openOneBtn, openFiveBtn;
    public Countdown resetTimeTxt, freeTimeCountdown;
    public PriceLabel openOnceTxt, openContinuityTxt;
    public SceneObject onceFreeObj, oncePriceObj;
    public ListPoolComponent rewardsContent;
    public HeroDrawProgress progress;
    public LotteryTips lotteryTipsObj;

    public void ShowHero(Tab_Soldiers hero)
    {
        stage.CreateHero(hero);
        nameText.Value = StringHelper.GetHeroName(hero);
        ViewHelper.ChangeSpriteTexture(raceImage, ViewHelper.GetRaceIconPath(hero.Species));
        ViewHelper.ChangeSpriteTexture(professionImage, ViewHelper.GetProfessionPath(hero.Profession));
        ViewHelper.ChangeSpriteTexture(qualityImage, ViewHelper.GetQualityPath(hero.Color));
    }

    /// <summary>
    /// Takes entries of [item, count]: "[[301,2]]" fills one cell with two of item 301. The effect
    /// is set for every cell, on for heroes and off for the others.
    /// </summary>
    public void ShowRewards(string rewards) =>
        rewardsContent.Fill(ItemHelper.ParseItemStrToIntList(rewards), (CommonItemUI1 cell, List<int> reward) =>
        {
            cell.UpdateData(reward[0], reward[1]);
            cell.DisplayEffect(ItemHelper.GetItemType(reward[0]) == ItemHelper.ITEM_TYPE_HERO);
        });
}
