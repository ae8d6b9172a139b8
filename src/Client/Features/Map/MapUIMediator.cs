/*
 * Opens the map either for looking or, when rewards are passed in, as a guided passage to the next
 * chapter. Open works out the chapter, makes the lands on the first visit, sets their states and
 * moves to the flag. At a chapter's end, notifications then carry control onward: the flag's
 * animation asks for the reward, closing the reward starts ShowNextChapter, and closing the
 * chapter panel calls Release. On such a passage dragging stays locked and clickMaskObj active
 * until that Release. mCurrentID is then the chapter won last, otherwise the one being played, and
 * may lie one past the last.
 */
using System.Collections;
using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>
/// Shows how far the road is won. After the last stage of a chapter it tells of that: the flag turns blue, the reward comes,
/// and the next land opens.
/// </summary>
public sealed class MapUIMediator : UIBaseMediator<MapUI, List<Item>?>
{
    const string ItemPath = "Assets/Dunmarch/OTA/Prefabs/UI/Map/prefab_map_chapter_Item_";
    const float FirstMoveSeconds = 0.2f, NextMoveSeconds = 0.5f, FlagSeconds = 0.84f;
    const float SecondsToHorns = 1.8f, SecondsToEffectEnd = 1;

    int mCurrentID;
    float mStartMoveDuration;
    SceneObject? mEffectFinish;

    // Of the chapter that has just ended; none when the player only looks.
    List<Item>? rewards;

    bool IsChapterEnd => rewards is { Count: > 0 };

    public override void OnRegister()
    {
        View.backBtn.OnClickWithSound(GoBack);
        On<int>(ApplicationFacade.MAP_UI_SHOW_CHAPTER_PANEL, id => ShowPanel(id, afterUnlock: false));
        On(ApplicationFacade.MAP_UI_SHOW_CHAPTER_REWARD, ShowChapterReward);
        On(ApplicationFacade.MAP_UI_RETURN_HOME, () => Leave(MainChromeTap.None));
        On<string?>(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, GoOnAfter);
    }

    protected override void OnOpened()
    {
        View.mapDragCtrl.Init();
        mEffectFinish?.Active = false;
        rewards = Data;
        CommonUtils.StartRoutine(Open());
    }

    public override void OnClose() => View.mapDragCtrl.UnRegisterGesture();

    void GoBack()
    {
        if (PlayerProxy.Instance.CurrentLevel.Value == TableManager.GetAreaByID(1)?.EndLevel + 1) Track(Funnel.MapLeft);
        Leave(MainChromeTap.Home);
    }

    IEnumerator Open()
    {
        var level = PlayerProxy.Instance.CurrentLevel.Value;
        // With chapter 1 ending at 10 and the player now at 11, JustWon gives 1, so its flag can
        // still turn, while At gives 2.
        mCurrentID = IsChapterEnd ? MapChapters.JustWon(level) : MapChapters.At(level);
        if (View.chapterItems.Length > 0) mStartMoveDuration = 0;
        else yield return MakeItems();
        SetAllChaptersState();
        MoveToFlag(mCurrentID, mStartMoveDuration);
        View.mapDragCtrl.SetMoveLock(IsChapterEnd);
        View.clickMaskObj.Active = IsChapterEnd;
        if (IsChapterEnd)
        {
            Track(Funnel.ChapterWon);
            ShowChapterFinishAnim();
        }
        View.PlayEnter();
    }

    // One land a frame, behind a cover.
    IEnumerator MakeItems()
    {
        MainContainer.Instance.ShowScreenLoading(true);
        var container = View.mapDragCtrl.chapterItemContainer.Transform;
        // Copied to an array before any land is made, since the lands are added to this same
        // container and would be counted among its children.
        MapChapterItemPos[] places = [.. container.Children.Select(child => child.GetComponent<MapChapterItemPos>()!)];
        MoveTo(Array.Find(places, place => place.chapterID == mCurrentID)?.flagItemPos ?? Vector3.Zero, 0);
        View.CoverBeforeEnter();
        var items = new MapChapterItem[places.Length];
        for (var i = 0; i < items.Length; i++)
        {
            var made = UIHelper.CreateUITemplateInstance($"{ItemPath}{i}.prefab")!;
            UIHelper.SetParent(container, made.Transform);
            made.Transform.LocalPosition = places[i].Transform.LocalPosition;
            items[i] = made.GetComponent<MapChapterItem>()!;
            // Has to follow the positioning: the flag keeps its world position when it changes
            // parent and no longer moves with its land.
            items[i].ChangeFlagItemParent(View.mapDragCtrl.flagItemContainer.Transform);
            yield return null;
        }
        View.chapterItems = items;
        // Lands are made in the order of their places; the other methods look for chapter n at
        // index n - 1, which is sure only once they are sorted.
        View.SortMapChapterArray();
        mStartMoveDuration = FirstMoveSeconds;
        MainContainer.Instance.HideScreenLoading();
    }

    // A chapter that has just been won is still the current one until its flag has turned.
    void SetAllChaptersState()
    {
        // While the end of a chapter is being shown, the last one must not count as won yet, or
        // its flag would be blue before ShowChapterFinishAnim.
        var allWon = !IsChapterEnd && PlayerProxy.Instance.IsLevelCompleted;
        for (var id = 1; id <= MapChapters.Count; id++)
        {
            var item = View.chapterItems[id - 1];
            if (id < mCurrentID || (allWon && id == MapChapters.Count)) item.SetChapterFinishState();
            else if (id > mCurrentID) item.SetChapterLockState();
            else item.SetChapterCurrentState();
        }
    }

    void MoveToFlag(int chapter, float seconds)
    {
        // Once the player is past the last stage, At gives Count + 1, for which there is no flag;
        // the map then stays where it is.
        if (chapter <= View.chapterItems.Length)
            MoveTo(View.chapterItems[chapter - 1].mapFlagItem.Transform.Position, seconds);
    }

    // Measured in what holds the map, which may just be growing.
    void MoveTo(Vector3 place, float seconds)
    {
        var offset = View.centerContainer.Transform.ToLocal(place);
        View.mapDragCtrl.MoveToTarget(new(offset.X, offset.Y), seconds);
    }

    void ShowChapterFinishAnim()
    {
        var item = View.chapterItems[mCurrentID - 1];
        item.ShowChapterItemFinishAnim();
        if (mEffectFinish is not { Alive: true })
        {
            mEffectFinish = PoolSystem.Instance.Spawn(Res.VFX_UI_MAP_PLAYER_FAIRWORK, 5);
            if (mEffectFinish != null) UIHelper.SetParent(View.mapDragCtrl.Transform, mEffectFinish.Transform);
        }
        View.After(SecondsToHorns, () => new SoundVO(Res.SFX_UI_CHAPTER).Play());
        if (mEffectFinish == null) return;
        mEffectFinish.Active = true;
        mEffectFinish.Transform.Position = item.openEffectTran.Transform.Position;
    }

    void ShowChapterReward()
    {
        Track(Funnel.ChapterRewardShown);
        UIManager.Instance.ShowUI<CommonRewardUI>(rewards);
        View.After(SecondsToEffectEnd, () => mEffectFinish?.Active = false);
    }

    void GoOnAfter(string? closed)
    {
        // CommonRewardUI is also opened from other screens, so its closing counts here only at a
        // chapter's end.
        if (closed == typeof(MapChapterUI).FullName) Release();
        else if (closed == typeof(CommonRewardUI).FullName && IsChapterEnd) View.StartRoutine(ShowNextChapter());
    }

    IEnumerator ShowNextChapter()
    {
        Track(Funnel.ChapterRewardLeft);
        if (mCurrentID >= MapChapters.Count)
        {
            Release();
            yield break;
        }
        // mCurrentID counts from 1 and the array from 0, so after chapter 3 index 3 is chapter 4.
        var next = View.chapterItems[mCurrentID];
        MoveToFlag(mCurrentID + 1, NextMoveSeconds);
        yield return Wait.Seconds(NextMoveSeconds);
        next.ChangeToUnlock(0);
        yield return Wait.Seconds(MapChapterItem.FadeSeconds);
        next.ShowChapterItemOpenAnim();
        // The panel comes 0.5 + 0.5 + 0.84 = 1.84 seconds after the move began; this wait is fixed
        // and doesn't follow the length of the flag's clip.
        yield return Wait.Seconds(FlagSeconds);
        Track(Funnel.NextChapterShown);
        ShowPanel(mCurrentID + 1, afterUnlock: true);
    }

    void ShowPanel(int chapter, bool afterUnlock)
    {
        View.mapDragCtrl.SetMoveLock(true);
        UIManager.Instance.ShowUI<MapChapterUI>(new[] { chapter, afterUnlock ? 1 : 0 });
    }

    void Release()
    {
        View.mapDragCtrl.SetMoveLock(false);
        View.clickMaskObj.Active = false;
    }

    void Leave(MainChromeTap tap)
    {
        View.CloseUI();
        MainContainer.Instance.ShowMainContainer(tap);
    }

    static void Track(int step) => TrackingManager.Instance.TrackingGuide(step);
}
