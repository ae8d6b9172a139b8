using OrvEngine;

namespace OrvGame;

/// <summary>The page of a daily mode: its levels, and the chances that are left today.</summary>
public abstract class DungeonPage : UIBase
{
    public LoopList listView;
    public Button tipsBtn, addTimesBtn, backBtn;
    public Text remainTimesText;

    protected override void OnCreated() => currentUIType.lucenyType = UIFormLucenyType.ImPenetrable;
}
