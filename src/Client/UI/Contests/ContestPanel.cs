using OrvEngine;

namespace OrvGame;

/// <summary>A popup of a contest from which fights begin.</summary>
public abstract class ContestPanel : UIPopup
{
    public Button btnClose;
    public ChancesBar chances;
}
