using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A box that asks for more than points, and the place of its bubble.</summary>
public sealed record NTFRewardTipsVO(string taskPointId, Vector3 position);

/// <summary>Says what a box of the orders holds, and what it takes besides points. A touch beside it sends it away.</summary>
public sealed class NTFRewardTips : Component
{
    const float Margin = 0.24f;

    public CommonItemUI1 itemUI;
    public Text txtTile;
    public ListPoolComponent txtConditionRoot;

    public void Show(NTFRewardTipsVO tip)
    {
        var box = TableManager.GetTaskPointByID(tip.taskPointId)!;
        var needed = ItemHelper.ParseItemStrToDict(box.OpenCondition);
        Object.Active = true;
        itemUI.UpdateData(ItemHelper.ParseItemStrToListItem(box.Reward, merged: true)[0]);
        txtTile.Value = box.ConditionExplain is [var title, ..] ? I18N.T(title) : "";
        txtConditionRoot.InitPool();
        foreach (var (line, key) in box.ConditionExplain.Index().Skip(1))
            txtConditionRoot.GetNewSceneObject().GetInChildren<Text>()!.Value =
                I18N.T(key, ("num1", line), ("num2", needed.GetValueOrDefault(line)));

        // Above the outer boxes it moves inwards, to stay on the screen.
        var room = (UIManager.WIDTH - Object.Rect.Width / Screen.UnitsPerWorld) / 2 - Margin;
        Transform.Position = tip.position with { X = Math.Clamp(tip.position.X, -room, room) };
    }

    protected override void OnCreated() => Object.AddComponent<EscapeButton>().Pressed = () => Object.Active = false;

    protected override void OnUpdate()
    {
        for (var i = 0; i < Input.Touches.Count; i++)
            if (Input.Touches[i] is { Phase: TouchPhase.Began } touch
                && !Object.Rect.Contains(Screen.ScreenToWorld(touch.Position)))
                Object.Active = false;
    }
}
