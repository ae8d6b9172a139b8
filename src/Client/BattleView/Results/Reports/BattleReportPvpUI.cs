using OrvEngine;

namespace OrvGame;

/// <summary>Both sides of a duel: their sums, or their units one by one.</summary>
public sealed class BattleReportPvpUI : UIPopup
{
    public Button btnClose;
    public BattleSidesInfo blueSide, redSide;
    public Toggle overviewToggle, soldiersToggle;
    public SceneObject overview, soldiersReport;

    /// <summary>The overview's tab, chosen and not.</summary>
    public List<Text> txtDetails;

    /// <summary>The one hero of each side, or three smaller ones.</summary>
    public SceneObject otherHeroes, nftHeroes;
    public BattleReportPvpHero blueHero, redHero;
    public List<BattleReportPvpHero> blueHeroes, redHeroes;

    /// <summary>Damage dealt, taken and healed, and for soldiers whom they have killed.</summary>
    public List<BattleReportPvpOverviewAttriItem> heroAttriItems, soldierAttrItems;
    public List<Toggle> toggles;
    public LoopList blueListView, redListView;
}

/// <summary>One of the two players.</summary>
public sealed class BattleSidesInfo : Component
{
    public CommonAvatar avatar;
    public Text playerName, playerLv, fightPowerText, soldierNumText;
    public SceneObject winCup;

    public void Show(string name, int level, long power, int soldiers, bool won)
    {
        playerName.Value = name;
        playerLv.Value = $"{level}";
        fightPowerText.Value = $"{power}";
        soldierNumText.Value = $"{soldiers}";
        winCup.Active = won;
    }
}

/// <summary>The hero of a side, or an empty place.</summary>
public sealed class BattleReportPvpHero : Component
{
    public SceneObject card, stars;
    public RawImage heroImage;
    public Image heroImageBack, heroImageBg, heroTag, heroLvBg;
    public Text heroLv;

    public void Show(SoldierBattleLog? log)
    {
        card.Active = log != null;
        stars.Active = false;
        if (log == null || TableManager.GetSoldiersByID(log.templateId) is not { } hero) return;
        ViewHelper.ChangeSpriteTexture(heroImageBack, ViewHelper.GetCardBg(hero.Color));
        ViewHelper.ChangeSpriteTexture(heroImageBg, ViewHelper.GetCardFrame(hero.Color));
        ViewHelper.ChangeSpriteTexture(heroTag, ViewHelper.GetRaceIconPath(hero.Species));
        heroImage.Texture = UnitFigures.Portrait(hero.Id);
        heroLv.Value = $"{log.level}";
        heroLvBg.Colour = BattleReport.LevelColour(hero.Color);
    }
}

/// <summary>A sum on both sides, and who has more of it.</summary>
public sealed class BattleReportPvpOverviewAttriItem : Component
{
    public Text txtBlueValue, txtRedValue, txtAttrName;
    public Slider progress;

    public void Show(string name, float blue, float red)
    {
        txtAttrName.Value = name;
        txtBlueValue.Value = $"{(int)blue}";
        txtRedValue.Value = $"{(int)red}";
        progress.Value = blue + red > 0 ? blue / (blue + red) : 0.5f;
    }
}
