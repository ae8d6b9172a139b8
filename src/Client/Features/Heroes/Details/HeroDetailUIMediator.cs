/*
 * Each button and notification is wired once in OnRegister, and the handlers read the current hero
 * at the moment they run. OnOpened and Page choose a hero through Show, which draws what is fixed
 * about him and then calls Refresh for what depends on level, stock and cooldown. Training only
 * asks for the level-up; the screen changes when HERO_UI_LEVEL_UP arrives. A tick each second
 * keeps a visible cooldown running.
 */
using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Pages through heroes, trains them, and recalls them from the field.</summary>
public sealed class HeroDetailUIMediator : UIBaseMediator<HeroDetailUI, HeroDetailShowParam>
{
    const int Coin = GameConstant.ITEM_TYPE_COIN;

    /// <summary>
    /// Set by Show before anything else is drawn. Read Hero instead where the level matters, since
    /// this may be an older object than the one in the bag.
    /// </summary>
    Item mHeroData = null!;
    int mCurIndex;

    static PlayerProxy Player => PlayerProxy.Instance;

    static int MaxLevel => TableManager.GetConfig().HeroMaxLevel;

    // Each login brings a new bag.
    Item Hero => Player.GetItemById(mHeroData.ID) ?? mHeroData;

    Tab_Soldiers Unit => TableManager.GetSoldiersByID(Hero.SoldierId())!;

    bool IsOwned => Player.GetItemCountById(Hero.ID) > 0;

    /// <summary>
    /// The price of the step up from the present level, as item id and amount. It is parsed again
    /// at each read, so it follows the level by itself.
    /// </summary>
    Dictionary<int, int> Cost => ItemHelper.ParseItemStrToDict(RankAt(Hero.Level).UpgradeConsume);

    /// <summary>
    /// Two separate conditions: CanLevelUp, and enough of each part of the price. Train tells them
    /// apart to choose what to offer when one fails.
    /// </summary>
    bool CanTrain => Hero.CanLevelUp() && Cost.All(part => Purchases.CanPay(part.Key, part.Value));

    public override void OnRegister()
    {
        View.backBtn.OnClickWithSound(View.CloseUI, "hero_back");
        View.leftBtn.OnClickWithSound(() => Page(-1), "hero_last");
        View.rightBtn.OnClickWithSound(() => Page(1), "hero_next");
        View.levelUpBtn.OnClickWithSound(Train);
        View.upBtn.OnClickWithSound(ShowSources, "hero_add");
        View.sourceBtn.OnClickWithSound(ShowSources, "hero_source");
        View.downPlatform.OnClickWithSound(Recall, "hero_recall");
        WireExplanations();
        On(ApplicationFacade.HERO_UI_LEVEL_UP, LevelUp);
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, Refresh);
        On(ApplicationFacade.CARD_PAGE_REFLASH_NFT_HEROLIST, Refresh);
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, () =>
        {
            // The run in which the cooldown ends hides the button, and later ticks then do
            // nothing. A cooldown that begins while the button is hidden is first seen at the next
            // Refresh.
            if (View.inCoolDownBtn.Object.Active) UpdateHeroUpOrDown();
        });
    }

    protected override void OnOpened()
    {
        // With an empty list the arrows are hidden, which also keeps Page from dividing by a count
        // of zero.
        View.leftBtn.Object.Active = View.rightBtn.Object.Active = Data.itemList.Count > 0;
        mCurIndex = Data.itemList.IndexOf(Data.item);
        Show(Data.item);
    }

    protected override void Refresh()
    {
        UpdateHeroUpOrDown();
        View.levelGameObj.Active = IsOwned;
        View.storyText.Object.Active = !IsOwned;
        View.sourceBtn.Object.Active = !IsOwned && !(Global.IsVerifiedVersion() && Hero.IsNFTHero());
        View.UpdateProperty(RankAt(Hero.Level));
        // Slots beyond the hero's number of skills are hidden here. The loop below pairs slots
        // with skills and stops at the shorter of the two, so it leaves the hidden ones alone.
        foreach (var (index, slot) in View.Skills.Index()) slot.Object.Active = index < Unit.Showskill.Count;
        foreach (var (slot, skill) in View.Skills.Zip(Unit.Showskill))
            slot.UpdateSkill(new(Hero, int.Parse(skill), Math.Max(1, Hero.Level)), canUp: IsOwned && Hero.CanLevelUp());
        // A hero who is not owned has no progress to show; levelGameObj was switched off for him
        // above.
        if (IsOwned) UpdateProgress();
        // An open table is written again, so that the coloured entry moves along to the new level.
        if (View.attributesPanel.Active) ShowAllLevels();
    }

    void WireExplanations()
    {
        // Icon and touch area share one action, and the tip is placed at the touch area for both.
        // Unit is read inside the handler, at the tap, so this wiring stays right after paging to
        // another hero.
        foreach (var part in new[] { View.raceImage, View.raceTouchImage })
            part.OnClickWithSound(() => CardDetails.ExplainSpecies(View.raceTouchImage, Unit.Species), "hero_race");
        foreach (var part in new[] { View.professionImage, View.professionTouchImage })
            part.OnClickWithSound(() => CommonTips.Explain(View.professionTouchImage,
                $"ui_hero_profession_desc_{Unit.Profession}", View.professionText.Value, below: true), "hero_profession");
        foreach (var part in new[] { View.qualityImage, View.qualityTouchImage })
            part.OnClickWithSound(() => CommonTips.Explain(View.qualityTouchImage,
                Unit.IsOfWallet ? "ui_hero_relic_desc" : "ui_hero_quality_desc", View.qualityText.Value, below: true),
                "hero_quality");
        ExplainValue(View.atkTouchImage, "ui_hero_attack", "hero_atk");
        ExplainValue(View.defTouchImage, "ui_hero_defence", "hero_def");
        ExplainValue(View.hpTouchImage, "ui_hero_health", "hero_hp");
        View.helpBtn.OnClickWithSound(ShowAllLevels, "hero_attribute");
        View.touchAreaImage.OnClickWithSound(HideAllLevels);
        View.attributesPanel.AddComponent<EscapeButton>().Pressed = HideAllLevels;
        View.inCoolDownBtn.OnClickWithSound(() => CommonTips.Explain(View.inCoolDownBtn, "nft_hero_frozen_introduce"));

        static void ExplainValue(Image plate, string key, string clickName) =>
            plate.OnClickWithSound(() => CommonTips.Explain(plate, key + "_desc", I18N.T(key)), clickName);
    }

    void Page(int step)
    {
        // Adding the count before the remainder keeps the index from going negative. With 5
        // heroes, a step of -1 from 0 gives 4, and a step of 1 from 4 gives 0.
        mCurIndex = (mCurIndex + step + Data.itemList.Count) % Data.itemList.Count;
        Show(Data.itemList[mCurIndex]);
    }

    void Show(Item hero)
    {
        // This must come first, because Unit, Hero and all that Refresh draws are derived from it.
        mHeroData = hero;
        View.stage.CreateHero(Unit);
        View.ShowWho(Unit);
        View.nftItemIdText.Object.Active = hero.IsNFTHero() && hero.ID != 0;
        View.nftItemIdText.Value = I18N.T("ui_card_bank_nftid", "num", hero.ID);
        // Closed before Refresh, which would otherwise fill the table for the new hero.
        HideAllLevels();
        Refresh();
    }

    void UpdateProgress()
    {
        var isAtTop = Hero.Level >= MaxLevel;
        View.levelText.Value = I18N.T("ui_hero_level", "num", Hero.Level);
        View.maxLevelObj.Active = isAtTop;
        View.levelUpBtn.Object.Active = !isAtTop;
        // Shown only below the top level and while the hero cannot level up; it leads to the
        // sources. The train button stays visible beside it, but grey.
        View.upBtn.Object.Active = !isAtTop && !Hero.CanLevelUp();
        View.levelUpBtn.Object.SetGrey(!Hero.CanLevelUp());
        if (Cost.TryGetValue(Coin, out var coins)) View.upBtnScript.UpdateData(Coin, coins);
        else View.upBtnScript.HideCoinShow();

        // At the top there is no next step, so the material is looked up as if for a hero of level
        // 1. The needed amount stays null in that case, and the bar only counts what is held. A
        // result that does not have exactly two entries leaves the bar as it was.
        var next = isAtTop ? null : PlayerProxy.GetNextLevelConumeItem(Hero);
        if ((next ?? PlayerProxy.GetNextLevelConumeItem(new() { TempID = Hero.TempID, Level = 1 })) is [var material, _])
            View.ShowProgress(TableManager.GetItemByID(material)!, Player.GetItemCountByTemplateId(material), next?[1]);
    }

    void UpdateHeroUpOrDown()
    {
        var cools = Hero.IsInCoolDown();
        // Recall is offered only for an owned hero who stands in the formation and is not cooling
        // down.
        View.downPlatform.Object.Active = IsOwned && !cools && CampManager.Instance.IsHeroInFormation(Hero.ID);
        View.inCoolDownBtn.Object.Active = cools;
        if (cools) View.inCoolDownTxt.Value = TimeUtils.SecToHmsFormat(Hero.CoolDownSeconds());
    }

    void ShowAllLevels()
    {
        View.attributesPanel.Active = true;
        View.atkLevelText.Value = Through(rank => rank.Atk);
        View.defLevelText.Value = Through(rank => rank.Def);
        View.hpLevelText.Value = Through(rank => rank.Hp);

        // One value for each level from 1 to the highest, the hero's own in colour. With three
        // levels worth 10, 12 and 15 and a hero at level 2, this gives 10/12/15 with the 12
        // coloured.
        string Through(Func<Tab_RankData, int> value) => string.Join('/', Enumerable.Range(1, MaxLevel).Select(level =>
            level == Hero.Level ? StringHelper.ColorText($"{value(RankAt(level))}", "000000") : $"{value(RankAt(level))}"));
    }

    void HideAllLevels() => View.attributesPanel.Active = false;

    // Without fragments the button is grey, and says where they are found.
    void Train()
    {
        if (CanTrain)
        {
            TrackingManager.Instance.TrackingClick("hero_update");
            // Nothing is redrawn here. LevelUp does that on its notification, so a request without
            // one leaves the screen unchanged.
            CardPageDataProxy.LevelUp(Hero);
        }
        else if (!Hero.CanLevelUp())
        {
            TrackingManager.Instance.TrackingClick("hero_source");
            ShowSources();
        }
        else MissingMoney.Offer(Cost, "notEnoughLevelUp", "common_tips_02");
    }

    void LevelUp()
    {
        new SoundVO(Res.SFX_UI_UPLEVEL).Play();
        Notify(ApplicationFacade.CARD_PAGE_FLUSH);
        Notify(ApplicationFacade.MAIN_CHROME_UI_RED_POINT);
        // Refresh comes before the celebration, because a slot that receives a different skill
        // switches its effect off.
        Refresh();
        if (!CanTrain) PointerEvents.ForgetClicked(); // the button leads elsewhere now
        View.CelebrateLevel();
    }

    void Recall()
    {
        // The hero is taken down first, so that the count below tells whether others remain and
        // the button check sees him gone.
        CampManager.Instance.DownHero(Hero.ID);
        Toast(CampManager.Instance.PveHeroCellList.Count > 0 ? "ui_hero_recalled" : "ui_hero_recalled_last");
        UpdateHeroUpOrDown();
        Notify(ApplicationFacade.CARD_PAGE_DOWN_HERO, Hero.ID);
    }

    void ShowSources() => UIManager.Instance.ShowUI<SourceUI>(new HeroSourceData(Unit.Id, isGotted: IsOwned));

    Tab_RankData RankAt(int level) => BattleHelper.GetSoldierRankData(Unit.Id, level)!;
}
