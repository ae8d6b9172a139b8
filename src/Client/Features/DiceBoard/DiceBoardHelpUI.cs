using OrvEngine;

namespace OrvGame;

/// <summary>The rules of the board.</summary>
public sealed class DiceBoardHelpUI : UIPopup
{
    public Button btnClose;
}

/// <summary>One rule, whose text may show the drawings of the currencies and of the die as "[pic=coin]".</summary>
public sealed class DiceBoardHelpItem : Component
{
    static readonly int[] sIconIds =
    [
        GameConstant.ITEM_TYPE_COIN, GameConstant.ITEM_TYPE_DIAMOND, GameConstant.ITEM_TYPE_TARNSTONE,
        GameConstant.ITEM_TYPE_DICE,
    ];

    public RichText tipsTxt;

    protected override void OnCreated() => tipsTxt.Icons = [.. sIconIds.Select(PictureOf)];

    /// <summary>A tag, since the bare names of these drawings are ordinary words.</summary>
    public static string PictureOf(int item) => $"[pic={ViewHelper.GetItemIcon(item)}]";
}

/// <summary>Only closes it: the rules stand in its template.</summary>
public sealed class DiceBoardHelpUIMediator : BoardPopupMediator<DiceBoardHelpUI>
{
    public override void OnRegister()
    {
        base.OnRegister();
        View.btnClose.OnClickWithSound(View.CloseUI);
    }
}
