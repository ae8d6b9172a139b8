using OrvEngine;

namespace OrvGame;

/// <summary>The loading screen: the bar follows what is done, and the main screens open when it is full.</summary>
public sealed class LoadingContainer : Component
{
    const float SecondsPerWord = .8f;

    static readonly Dictionary<string, string> sChannelSigns = new()
    {
        [GameVersion.CHANNEL_SECOND_STORE] = "I", [GameVersion.CHANNEL_STORE] = "G", [GameVersion.CHANNEL_WEBSITE] = "W",
    };

    public Slider progress;
    public Text loadingTxt, txtVersion;
    public SceneObject dialogs;

    /// <summary>Hundredths of the bar in a frame.</summary>
    public int speed = 2;

    float targetProgress, currentProgress, loadingAnimdeltaTime;
    int loadingIndex;
    bool loadCompleted, completeFlag, showLoadingAnim;

    /// <summary>Called once, when the bar is full.</summary>
    public Action? onProgressCompleted { get; set; }

    /// <summary>Lets the bar run on to this share, and no further than to its end; it never runs back.</summary>
    /// <param name="completed">Whether a full bar means that all is done.</param>
    public void UpdateTargetProgress(float target, bool completed = true)
    {
        completeFlag = completed;
        targetProgress = Math.Clamp(target, targetProgress, 1);
    }

    /// <summary>The bar is empty again, and the word stands still.</summary>
    public void Reset()
    {
        progress.Value = currentProgress = targetProgress = 0;
        loadCompleted = completeFlag = showLoadingAnim = false;
    }

    public void StartLoadingAnim()
    {
        // The word stands still in the middle while its dots come and go.
        ShowLoadingTxt(Word(3));
        loadingTxt.Value = Word(1);
        loadingIndex = 0;
        showLoadingAnim = true;
    }

    /// <summary>Writes something else in the place of the word.</summary>
    public void ShowLoadingTxt(string content)
    {
        showLoadingAnim = false;
        loadingTxt.Value = content;
        loadingTxt.Object.Rect.Width = MathF.Ceiling(loadingTxt.PreferredWidth);
    }

    public void ShowServerListUI() => Templates.OfView(nameof(ServerList))!.Instantiate(dialogs.Transform);

    public static string GetVersionTxt() => sChannelSigns.GetValueOrDefault(GameVersion.CHANNEL, "x");

    protected override void OnCreated() => Object.GetOrAddComponent<Canvas>();

    protected override void OnStart()
    {
        ApplicationFacade.Instance.RunLoadingScene(this);
        txtVersion.Value = GetVersionTxt() + GameVersion.MAIN;
        StartLoadingAnim();
    }

    protected override void OnUpdate()
    {
        if (loadCompleted) return;
        if (showLoadingAnim) MoveWord();
        if (currentProgress < targetProgress) progress.Value = currentProgress += speed * .01f;
        else if (targetProgress >= 1 && completeFlag)
        {
            loadCompleted = true;
            onProgressCompleted?.Invoke();
        }
    }

    void MoveWord()
    {
        loadingAnimdeltaTime += Time.Delta;
        if (loadingAnimdeltaTime < SecondsPerWord) return;
        loadingAnimdeltaTime = 0;
        loadingIndex = (loadingIndex + 1) % 3;
        loadingTxt.Value = Word(loadingIndex + 1);
    }

    static string Word(int dots) => I18N.T("ui_common_desc_05") + new string('.', dots);
}
