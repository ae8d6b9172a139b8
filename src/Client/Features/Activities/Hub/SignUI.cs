using OrvEngine;

namespace OrvGame;

/// <summary>The sign-in calendar, a week at a time.</summary>
public sealed class SignUI : UISubPage
{
    public List<SignItem> signItems;
    public RectTransform dayPanel;
    public Text dayText;
}
