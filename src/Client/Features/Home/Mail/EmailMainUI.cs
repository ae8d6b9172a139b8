/*
 * Holds the controls of the letterbox, which EmailMainUIMediator fills, switches and wires to
 * their actions.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The letterbox.</summary>
public sealed class EmailMainUI : UIPopup
{
    public LoopList loopList;
    public SceneObject btnObj, emptyBoxObj, scrollContent;
    public Button deleteBtnImage, collectBtnImage, closeBtnImage;
}
