using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>What a reward holds, as pairs of item and count. `pivotPosID` 1 leads the bubble left, -1 right.</summary>
public sealed class CommonRewardTipsVO(List<List<int>> itemList, RectTransform anchor, int pivotPosID = 0, float offsetY = 0)
{
    public List<List<int>> itemList { get; } = itemList;
    public Vector3 worldPos { get; } = anchor.Position + new Vector3(0, offsetY, 0);
    public int pivotPosID { get; } = pivotPosID;
}

/// <summary>A bubble with items; a touch beside it closes it.</summary>
public sealed class CommonRewardTips : TipUI
{
    public void SetData(CommonRewardTipsVO tip)
    {
        var cells = contentRoot.GetComponent<ListPoolComponent>()!;
        cells.InitPool();
        foreach (var pair in tip.itemList) cells.GetNewSceneObject().GetComponent<CommonItemUI1>()!.UpdateData(pair[0], pair[1]);
        PointAt(tip.worldPos, towardDown: false, tip.pivotPosID);
    }

    // An item of it may have opened its own popup.
    protected override void OnUpdate()
    {
        var isFront = UIManager.Instance.GetPopUpTopUIName() == GetClassName();
        if (isFront && Input.Touches is [{ Phase: TouchPhase.Began } touch, ..] && !IsInside(touch)) CloseUI();
    }
}

/// <summary>Hands the items to their bubble.</summary>
public sealed class CommonRewardTipsMediator : UIBaseMediator<CommonRewardTips, CommonRewardTipsVO>
{
    public override void OnRegister() => On(ApplicationFacade.GUILD_PLAYER_REMOVE_PANEL_CLOSE, View.CloseUI);

    protected override void OnOpened() => View.SetData(Data);
}
