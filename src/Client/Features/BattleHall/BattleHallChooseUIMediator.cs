/*
 * Runs the popup in which a flag is picked for one slot, whose number arrives as Data. Refresh
 * builds the list and hands a flag to Select, which keeps it in mSelected and redraws panel and
 * grid; a tap on a cell gets there through Choose. Nothing is sent before Confirm, which closes
 * the popup once the hall has stored the flag.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Lets the player choose the flag for the slot that it is opened with.</summary>
public sealed class BattleHallChooseUIMediator : UIBaseMediator<BattleHallChooseUI, int>
{
    List<Item> mFragItemList = [];
    Item? mSelected;

    static BattleHallProxy Hall => BattleHallProxy.Instance;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnConfirm.OnClickWithSound(Confirm);
        On(ApplicationFacade.GUIDE_END_TRIGGER_CONTINUE, CheckGuide);
    }

    public override void OnClose() => GuideManager.Instance.EndBattleHallFlagChooseGuide();

    protected override void OnOpened()
    {
        View.chooseTitleTxt.Value =
            I18N.T(Data == HallRules.BlueSlot ? "ui_war_hall_select_flag_blue_title" : "ui_war_hall_select_flag_red_title");
        mSelected = null;
    }

    protected override void Refresh()
    {
        mFragItemList = [.. Hall.GetBattleHallFragItems(Data).OrderByDescending(Worth)];
        // The query above leaves out the hanging flag, so putting it in front does not list it
        // twice.
        if (Hall.FlagIn(Data) is { } hanging) mFragItemList.Insert(0, hanging);
        View.noFragmentObj.Active = mFragItemList.Count == 0;
        View.curFlag.Show(Hall.FlagIn(Data));
        // The choice is found again by ID in the new list; failing that, the first flag is taken,
        // or null from an empty list.
        Select(mFragItemList.Find(flag => flag.ID == mSelected?.ID) ?? mFragItemList.FirstOrDefault(), IsOpening);
        if (IsOpening) CheckGuide();
    }

    /// <summary>
    /// Tuples compare from the left: colour 4 with strength 100 ranks above colour 3 with strength
    /// 900.
    /// </summary>
    static (int Colour, int Attribute, int Strength) Worth(Item flag)
    {
        var row = TableManager.GetItemByID(flag.TempID)!;
        return (row.Color, row.MappingId, flag.IParam);
    }

    void Select(Item? chosen, bool fromTop = false)
    {
        mSelected = chosen;
        // Done before the grid is filled, so that the chosen cell no longer shows its red mark.
        if (chosen != null) BattleHallProxy.NewFlagRedDotClear(chosen.ID);
        View.selectFlag.Show(chosen);
        View.loopGrid.Fill(mFragItemList,
            (BattleHallChooseItem cell, Item flag) => cell.SetData(flag, flag.ID == chosen?.ID, () => Choose(flag)), fromTop);
    }

    void Choose(Item flag)
    {
        PointerEvents.ForgetClicked(); // who clicks twice wants it, not its details
        Select(flag);
    }

    void Confirm()
    {
        Guide.CheckPoint();
        if (mSelected == null)
        {
            View.CloseUI();
            return;
        }
        Hall.C2S_SetFlag(Data, mSelected, () =>
        {
            View.CloseUI();
            Notify(ApplicationFacade.BATTLE_HALL_FLAG_UPDATE);
        });
    }

    void CheckGuide()
    {
        if (mFragItemList.Count == 0) return;
        if (!Guide.IsCompleted(GuideStep.HallFlagChooseDes)) Guide.Fire(GuideStep.HallFlagChooseDes, View);
        else if (!Guide.IsCompleted(GuideStep.HallFlagChoose)) Guide.Fire(GuideStep.HallFlagChoose, View);
    }
}
