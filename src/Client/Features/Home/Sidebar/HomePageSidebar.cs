using OrvEngine;

namespace OrvGame;

/// <summary>Buttons of features at an edge of the home page. Folded, it keeps only those that always stay.</summary>
public sealed class HomePageSidebar : Component
{
    // Of more buttons than this the last one is cut, which shows that the column can be moved.
    const int MostWhole = 4;
    const float RowsUnfolded = 4.9f, RowsFolded = 4;

    public ScrollView scrollVeiwRect;
    public Button hideBtn;
    public Image hideBtnImg;
    public SceneObject hideBtnRedDot;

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
        var shown = mHomeSidebarItemList.FindAll(item => item.IsShown);
        for (var i = 0; i < shown.Count; i++) MoveTo(i, shown[i].Object.Rect, duration);
        var (from, to) = (Object.Rect.Height, HeightFor(shown.Count, isShow ? RowsUnfolded : RowsFolded));
        Glide(duration, share => Object.Rect.Height = float.Lerp(from, to, share));
    }

    /// <summary>While it is folded, something new behind a hidden button shows here.</summary>
    public void RefleshHideBtnRedDotShow() => hideBtnRedDot.Active =
        !mIsShow && mHomeSidebarItemList.Exists(item => item is { IsOpen: true, KeepShow: false, HasNews: true });

    void LoadItems()
    {
        foreach (var row in TableManager.GetSidebar().Values.Where(row => row.Location == sideLocation).OrderBy(row => row.Sort))
        {
            // A feature brings its button with it.
            if (!HomeSidebarItem.Functions.ContainsKey(row.Function)) continue;
            var address = $"{HomeSidebarItem.ITEM_LOAD_PATH}/prefab_side_btn_{row.Function}.prefab";
            var button = AssetLoader.LoadAsset<Template>(address)!.Instantiate(scrollVeiwRect.Content);
            var item = button.GetComponent<HomeSidebarItem>()!;
            item.InitSideItem(row, RefleshHideBtnRedDotShow);
            mHomeSidebarItemList.Add(item);
        }
    }

    void MoveTo(int place, RectTransform item, float duration)
    {
        var (from, to) = (item.AnchoredPosition.Y, -(place + .5f) * sideItemsInterval - sideItemTopPadding);
        Glide(duration, share => item.AnchoredPosition = new(0, float.Lerp(from, to, share)));
    }

    float HeightFor(int count, float most) =>
        (count > MostWhole ? most : count) * sideItemsInterval + sideItemTopPadding + sideItemBottomPadding;

    void Glide(float duration, Action<float> step)
    {
        var glide = Tweens.Run(duration, step, owner: this);
        if (duration == 0) glide.Complete();
    }
}
