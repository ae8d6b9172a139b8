using OrvEngine;

namespace OrvGame;

/// <summary>The last row of a paged list, which tells what a pull will do.</summary>
public sealed class ArenaLoadingMore : Component
{
    public SceneObject loadMore;
    public Text loadingTxt;

    public static SceneObject NewRow(LoopList list, PullToLoad pull)
    {
        var row = list.NewRow("loadMore");
        row.Rect.Height = pull.RowHeight;
        row.GetComponent<ArenaLoadingMore>()!.Show(pull.State);
        return row;
    }

    public void Show(PullState state)
    {
        loadMore.Active = state != PullState.None;
        loadingTxt.Value = state == PullState.WaitLoad ? I18N.T("ui_common_desc_05") + "..." : I18N.T("ui_common_desc_06");
    }
}
