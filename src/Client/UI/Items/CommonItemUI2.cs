using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>An item that can be marked as already taken.</summary>
public sealed class CommonItemUI2 : Component
{
    const float TickScale = 0.7f;

    public CommonItemUI1 cell;
    public SceneObject tickedObj, tickObj;

    /// <summary>These cells also say that there is nothing.</summary>
    public void UpdateData(Item logicItem, bool showTicked)
    {
        cell.showZero = true;
        cell.UpdateData(logicItem);
        tickedObj.Active = showTicked;
        SetTickScale(TickScale);
    }

    public void UpdateData(int templateId, long count, bool showTicked, string clickLog = "")
    {
        cell.clickLog = clickLog;
        UpdateData(new Item { TempID = templateId, Count = count }, showTicked);
    }

    public void SetTickScale(float scale) => tickObj.Transform.LocalScale = new(scale);

    public void TickCheck() => tickedObj.Active = true;
}
