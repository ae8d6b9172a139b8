using OrvEngine;

namespace OrvGame;

/// <summary>Short messages that wait for one another; the first one is on screen.</summary>
public sealed class TopMessages
{
    readonly List<string> mTopMsgList = [];
    UITopMessagePopup? mShown;

    /// <summary>The message on screen starts again when it is said twice; further back, a repetition is dropped.</summary>
    public void Enqueue(string msg, Transform layer)
    {
        if (mShown is not { Alive: true }) mTopMsgList.Clear();
        var repeated = mTopMsgList.Count > 0 && mTopMsgList[^1] == msg;
        if (!repeated) mTopMsgList.Add(msg);
        if (mTopMsgList.Count > 1) return;
        if (repeated) mShown!.Object.DestroyNow();
        ShowFirst(layer);
    }

    /// <summary>A message that nobody has shown yet.</summary>
    public static UITopMessagePopup? Make(string msg, Transform layer)
    {
        var toast = AssetLoader.LoadAsset<Template>(Res.PREFAB_TOP_MESSAGE_STYLE_1)?.Instantiate(layer);
        var made = toast?.GetComponent<UITopMessagePopup>();
        made?.Init(msg);
        return made;
    }

    void ShowFirst(Transform layer)
    {
        mShown = null;
        if (mTopMsgList.Count == 0) return;
        mShown = Make(mTopMsgList[0], layer);
        mShown?.Show(() =>
        {
            mTopMsgList.RemoveAt(0);
            ShowFirst(layer);
        });
    }
}
