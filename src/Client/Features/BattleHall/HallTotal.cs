using OrvEngine;

namespace OrvGame;

/// <summary>What the hall adds to an attribute, and by how much that has just grown.</summary>
public sealed class HallTotal : Component
{
    public Text valueTxt, addTxt;
    public SceneObject addEffect;

    public void Show(int total)
    {
        valueTxt.Value = "+ " + ViewHelper.Percent(total);
        addEffect.Active = false;
    }

    public void ShowIncrease(int increase)
    {
        addTxt.Value = "+" + ViewHelper.Percent(increase);
        addEffect.Active = increase > 0;
    }
}
