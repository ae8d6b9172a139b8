using OrvEngine;

namespace OrvGame;

/// <summary>What the developers' trials of downloads show: a status, its reason, a bar and two buttons.</summary>
public sealed class DownloadPanel : Component
{
    public Text text, detail;
    public Slider progress;
    public Button btnDownload, btnLoad;

    int mShown = -1;
    bool mIsNew;

    /// <summary>In the first frame of each showing; a form is switched on more than once while it opens.</summary>
    public event Action? Opened;

    public void Say(string status, string reason = "")
    {
        (text.Value, detail.Value) = (status, StringHelper.Plain(reason));
        mShown = -1;
    }

    public void ShowProgress(float share)
    {
        const int Steps = 10_000;
        progress.Value = share;
        if (mShown == (int)(share * Steps)) return;
        mShown = (int)(share * Steps);
        text.Value = $"{share * 100:F2}%";
    }

    protected override void OnEnabled() => mIsNew = true;

    protected override void OnUpdate()
    {
        if (!mIsNew) return;
        mIsNew = false;
        progress.Value = 0;
        Opened?.Invoke();
    }
}
