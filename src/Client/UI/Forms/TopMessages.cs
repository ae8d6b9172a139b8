using OrvEngine;

namespace OrvGame;

/// <summary>Short messages that wait for one another; the first one is on screen.</summary>
public sealed class TopMessages
{
    readonly List<string> mTopMsgList = [];
    UITopMessagePopup? mShown;

    public IReadOnlyList<string> Waiting => mTopMsgList;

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

    void ShowFirst(Transform layer)
    {
        mShown = null;
        if (mTopMsgList.Count == 0) return;
        var toast = AssetLoader.LoadAsset<Template>(Res.PREFAB_TOP_MESSAGE_STYLE_1)?.Instantiate(layer);
        mShown = toast?.GetComponent<UITopMessagePopup>();
        mShown?.Show(mTopMsgList[0], () =>
        {
            mTopMsgList.RemoveAt(0);
            ShowFirst(layer);
        });
    }
}
