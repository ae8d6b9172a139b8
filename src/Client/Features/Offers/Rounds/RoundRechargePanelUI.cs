using OrvEngine;

namespace OrvGame;

/// <summary>The page of the value packs.</summary>
public sealed class RoundRechargePanelUI : UISubPage
{
    public Button tipsBtn, rewardBtn;
    public SceneObject rewardOpenObj;
    public LoopList packageListView;
}
