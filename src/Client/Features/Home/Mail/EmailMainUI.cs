using OrvEngine;

namespace OrvGame;

/// <summary>The letterbox.</summary>
public sealed class EmailMainUI : UIBase
{
    public LoopList loopList;
    public SceneObject btnObj, emptyBoxObj, scrollContent;
    public Button deleteBtnImage, collectBtnImage, closeBtnImage;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
