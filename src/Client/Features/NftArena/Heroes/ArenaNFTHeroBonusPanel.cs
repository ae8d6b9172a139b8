using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>What an army gains by the levels of its heroes from a wallet.</summary>
public sealed class ArenaNFTHeroBonusPanel : UIPopup
{
    public Button btnClose;
    public LoopList listView;
}

/// <summary>Lists the tiers, and brings the one that is reached into view.</summary>
public sealed class ArenaNFTHeroBonusPanelMediator : UIBaseMediator<ArenaNFTHeroBonusPanel>
{
    // So many tiers stay in view above the reached one.
    const int TiersAbove = 2;

    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void OnOpened()
    {
        var levels = CampManager.Instance.GetCurNftHeroLevelTotal();
        var tiers = TableManager.GetArena3v3Buff().Values.ToList();
        var reached = tiers.FindIndex(tier => tier == TriadRules.BonusAt(levels));
        View.listView.Fill<ArenaNFTHeroBonusListitem>(tiers.Count, (row, i) => row.UpdateState(tiers[i], levels, i == reached));
        View.listView.MoveTo(Math.Max(0, reached - TiersAbove));
    }
}

/// <summary>A tier of the bonus: the levels that it needs, and what it adds. All but the reached one are dull.</summary>
public sealed class ArenaNFTHeroBonusListitem : Component
{
    static readonly Colour sDullLevel = Colour.Parse("A4B4C5"), sDullGrade = Colour.Parse("687889");
    static readonly Colour sReachedBack = Colour.Parse("135C99"), sDullBack = Colour.Parse("224C79");

    public SceneObject frameBgImg, levelBgEffect;
    public Image bufferBGImg;
    public Text levelTxt, overAllTxt;
    public List<Image> bufferUIImg;
    public List<Text> bufferTxt;

    public void UpdateState(Tab_Arena3v3Buff tier, int allHeroLevel, bool isReached)
    {
        frameBgImg.Active = isReached;
        bufferBGImg.Colour = isReached ? sReachedBack : sDullBack;
        levelBgEffect.SetGrey(!isReached);
        levelTxt.Value = $"{tier.NeedHeroLevel}";
        overAllTxt.Value = I18N.T("arena_3v3_buff_totallevel") + allHeroLevel;
        levelTxt.Colour = overAllTxt.Colour = isReached ? Colour.White : sDullLevel;
        var buff = TableManager.GetAttributeBuffByID(tier.AddAttribute)!;
        foreach (var (i, (icon, value)) in bufferUIImg.Zip(bufferTxt).Index())
        {
            icon.Object.Active = value.Object.Active = i < buff.ModifyValue.Count;
            if (!icon.Object.Active) continue;
            ViewHelper.ChangeSpriteTexture(icon, ViewHelper.GetNFTBuffIconPath(buff.AttributeId[i]));
            icon.Object.SetGrey(!isReached);
            value.Value = ViewHelper.Percent(buff.ModifyValue[i]);
            value.Colour = isReached ? Colour.White : sDullGrade;
        }
    }
}
