using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Where the land of a chapter lies on the map.</summary>
public sealed class MapChapterItemPos : Component
{
    public int chapterID { get; set; }

    /// <summary>Of the chapter's flag, which stands in the middle of its land.</summary>
    public Vector3 flagItemPos => Transform.Position;
}

/// <summary>The land of a chapter: open, or in moonlight below clouds.</summary>
public sealed class MapChapterItem : Component
{
    public const float FadeSeconds = 0.5f;

    public MapFlagItem mapFlagItem;
    public SceneObject openEffectTran;
    public RawImage unlockImg, lockImg;

    public int chapterID { get; set; }

    /// <summary>Flags stand in a layer of their own, above all lands.</summary>
    public void ChangeFlagItemParent(Transform parent) => mapFlagItem.Transform.SetParent(parent, keepWorld: true);

    public void SetChapterFinishState()
    {
        SetImgUnlockState();
        mapFlagItem.SetFinishState();
    }

    public void SetChapterCurrentState()
    {
        SetImgUnlockState();
        mapFlagItem.SetCurrentState();
    }

    public void SetChapterLockState()
    {
        SetImgLockState();
        mapFlagItem.SetLockState();
    }

    public void SetImgUnlockState() => Show(open: true, locked: false);

    public void SetImgLockState()
    {
        Show(open: false, locked: true);
        ChangeToUnlock(1);
    }

    /// <summary>Brings moonlight and clouds, or takes them away: 0 leaves the open land.</summary>
    public void ChangeToUnlock(float value)
    {
        Tweens.Kill(this);
        if (value == 0) Show(open: true, locked: true);
        foreach (var cloud in lockImg.Transform.Children)
            cloud.GetComponent<Graphic>()?.TweenFade(value, FadeSeconds, owner: this);
        var land = lockImg.TweenFade(value, FadeSeconds, owner: this);
        if (value == 0) land.Completed = () => lockImg.Object.Active = false;
    }

    public void ShowChapterItemFinishAnim() => mapFlagItem.ShowFinishAnim();

    public void ShowChapterItemOpenAnim() => mapFlagItem.ShowUnlockAnim();

    protected override void OnCreated()
    {
        unlockImg.Texture = lockImg.Texture = MapPictures.Instance.Of(chapterID);
        lockImg.Grey = true;
        mapFlagItem.Init(chapterID);
    }

    void Show(bool open, bool locked) => (unlockImg.Object.Active, lockImg.Object.Active) = (open, locked);
}
