using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Buttons of features at an edge of the home page. Folded, it keeps only those that always stay.</summary>
public sealed class HomePageSidebar : Component
{
    // So many buttons just fit. Of more, the last one in sight is cut in half, which shows that the column can be moved.
    const int MostWhole = 5;
    const float RowsWhole = 4.9f, RowsCut = 4.55f, RowsFolded = 4;

    // The buttons of one side are shown smaller than their templates.
    const int SmallLocation = 1;
    const float SmallScale = .85f;

    public ScrollView scrollVeiwRect;
    public Button hideBtn;
    public Image hideBtnImg;
    public SceneObject hideBtnRedDot, panel;

    readonly List<HomeSidebarItem> mHomeSidebarItemList = [];
    bool mIsShow = true;

    /// <summary>Which buttons of the table stand here.</summary>
    public int sideLocation { get; set; }

    /// <summary>Has a button that folds it.</summary>
    public bool canFold { get; set; }

    /// <summary>From button to button.</summary>
    public float sideItemsInterval { get; set; }

    public float sideItemTopPadding { get; set; }

    public float sideItemBottomPadding { get; set; }

    /// <summary>So many buttons stand in a column before the next one begins; 0: all.</summary>
    public int rowMaxCount { get; set; }

    /// <summary>How far it stands above its place in the template.</summary>
    public float Lift
    {
        get;
        set
        {
            Object.Rect.AnchoredPosition += new Vector2(0, value - field);
            field = value;
        }
    }

    /// <summary>Asks anew which features are open. Where none is, there is no sidebar.</summary>
    public void InitSidebarState(bool isShow)
    {
        if (mHomeSidebarItemList.Count == 0) LoadItems();
        foreach (var item in mHomeSidebarItemList) item.CheckItemOpen();
        Object.Active = mHomeSidebarItemList.Exists(item => item.IsOpen);
        if (Object.Active) UpdateSidebarShowOrHide(isShow, 0);
    }

    public void UpdateSidebarShowOrHide(bool isShow, float duration)
    {
        mIsShow = isShow;
        foreach (var item in mHomeSidebarItemList)
            if (!item.KeepShow) item.ItemDisplay(isShow, duration);
        ViewHelper.ChangeSpriteTexture(hideBtnImg, isShow ? "main_sidebar" : "main_sidebar2");
        hideBtn.Object.Active = canFold && mHomeSidebarItemList.Exists(item => item is { IsOpen: true, KeepShow: false });
        RefleshHideBtnRedDotShow();
        Tweens.Kill(this);
        CalculateItemLocalPos(duration);
        var shown = mHomeSidebarItemList.Count(item => item.IsShown);
        panel.Active = shown > 0; // a young account has no button that stays
        var (from, to) = (Object.Rect.Height, HeightFor(shown));
        Glide(duration, share => Object.Rect.Height = float.Lerp(from, to, share));
    }

    /// <summary>While it is folded, something new behind a hidden button shows here.</summary>
    public void RefleshHideBtnRedDotShow() => hideBtnRedDot.Active =
        !mIsShow && mHomeSidebarItemList.Exists(item => item is { IsOpen: true, KeepShow: false, HasNews: true });

    void LoadItems()
    {
        foreach (var row in TableManager.GetSidebar().Values.Where(row => row.Location == sideLocation).OrderBy(row => row.Sort))
        {
            var address = $"{HomeSidebarItem.ITEM_LOAD_PATH}/prefab_side_btn_{row.Function}.prefab";
            var button = AssetLoader.LoadAsset<Template>(address)!.Instantiate(scrollVeiwRect.Content);
            button.Rect.AnchorMin = button.Rect.AnchorMax = new(.5f, 1);
            if (sideLocation == SmallLocation) button.Transform.LocalScale = new(SmallScale);
            var item = button.GetComponent<HomeSidebarItem>()!;
            item.InitSideItem(row, RefleshHideBtnRedDotShow);
            mHomeSidebarItemList.Add(item);
        }
    }

    void CalculateItemLocalPos(float duration)
    {
        foreach (var (place, item) in mHomeSidebarItemList.Where(item => item.IsShown).Index())
        {
            var (column, row) = rowMaxCount < 1 ? (0, place) : Math.DivRem(place, rowMaxCount);
            var from = item.Object.Rect.AnchoredPosition;
            var to = new Vector2(column * sideItemsInterval, -(row + .5f) * sideItemsInterval - sideItemTopPadding);
            Glide(duration, share => item.Object.Rect.AnchoredPosition = Vector2.Lerp(from, to, share));
        }
    }

    float HeightFor(int count)
    {
        var most = !mIsShow ? RowsFolded : count > MostWhole ? RowsCut : RowsWhole;
        return MathF.Min(count, most) * sideItemsInterval + sideItemTopPadding + sideItemBottomPadding;
    }

    void Glide(float duration, Action<float> step)
    {
        var glide = Tweens.Run(duration, step, owner: this);
        if (duration == 0) glide.Complete();
    }
}
