/*
 * Fills a fixed set of rows from the list that the popup is opened with, in that list's order, and
 * shows the empty sign when it holds nothing.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Who has passed a floor first, and when.</summary>
public sealed class TowerLevelPassUI : UIPopup
{
    public Button btnClose;
    public List<RankRow> towerLevelPassItems;
    public SceneObject emptyObj;

    public static string TimeOf(TowerOtherUserInfo record) => TimeUtils.Write(record.Timestamp, "yyyy/MM/dd HH:mm");
}

/// <summary>Shows as many of the passers as there are rows.</summary>
public sealed class TowerLevelPassUIMediator : UIBaseMediator<TowerLevelPassUI, IList<TowerOtherUserInfo>>
{
    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void OnOpened()
    {
        View.emptyObj.Active = Data.Count == 0;
        foreach (var (i, row) in View.towerLevelPassItems.Index())
        {
            // Rows beyond the data are hidden: with three rows and two records, the third goes.
            // Records beyond the rows are left out.
            row.Object.Active = i < Data.Count;
            if (i < Data.Count)
                row.Show(new(Data[i].Rank + 1, Data[i].Base, Score: "") { Note = TowerLevelPassUI.TimeOf(Data[i]) });
        }
    }
}
