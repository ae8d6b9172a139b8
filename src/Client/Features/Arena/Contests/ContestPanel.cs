using OrvEngine;

namespace OrvGame;

/// <summary>A popup of a contest from which fights begin.</summary>
public abstract class ContestPanel : UIBase
{
    public Button btnClose;
    public ChancesBar chances;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
