using OrvEngine;

namespace OrvGame;

/// <summary>The guild's shop: the day's shelf in one tab, the rare goods in the other.</summary>
[GuildForm]
public sealed class GuildShopUI : UIPopup
{
    public Button btnClose, btnRecord, btnRefresh, btnTips;
    public ButtonList buttonList;
    public Text contributeCountTxt, stockConumeTxt;
    public Countdown refreshTimeTxt;
    public LoopGrid loopGrid, rareLoopGrid;

    /// <summary>All that only one of the tabs shows.</summary>
    public SceneObject normalObj, rareObj;
}
