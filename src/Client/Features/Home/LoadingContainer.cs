using OrvEngine;

namespace OrvGame;

/// <summary>The loading screen: the bar follows what is done, and the main screens open when it is full.</summary>
public sealed class LoadingContainer : Component
{
    const float Step = .02f, SecondsPerWord = .8f;

    static readonly Dictionary<string, string> sChannelSigns = new()
    {
        [GameVersion.CHANNEL_APPLE] = "I", [GameVersion.CHANNEL_GOOGLE] = "G", [GameVersion.CHANNEL_WEBSITE] = "W",
    };

    public Slider progress;
    public Text loadingTxt, txtVersion;
    public SceneObject dialogs;

    float targetProgress, currentProgress, loadingAnimdeltaTime;
    int loadingIndex;
    bool loadCompleted;

    /// <summary>Called once, when the bar is full.</summary>
    public Action? onProgressCompleted { get; set; }

    /// <summary>Lets the bar run on to this share; it never runs back.</summary>
    public void UpdateTargetProgress(float target) => targetProgress = MathF.Max(targetProgress, target);

    public void ShowServerListUI() => Templates.OfView(nameof(ServerList))!.Instantiate(dialogs.Transform);

    public static string GetVersionTxt() => sChannelSigns.GetValueOrDefault(GameVersion.CHANNEL, "x");

    protected override void OnCreated() => Object.GetOrAddComponent<Canvas>();

    protected override void OnStart()
    {
        ApplicationFacade.Instance.RunLoadingScene(this);
        txtVersion.Value = GetVersionTxt() + GameVersion.MAIN;
        // The word stands still in the middle while its dots come and go.
        ShowWord(3);
        loadingTxt.Object.Rect.Width = MathF.Ceiling(loadingTxt.PreferredWidth);
        ShowWord(1);
    }

    protected override void OnUpdate()
    {
        if (loadCompleted) return;
        MoveWord();
        if (currentProgress < targetProgress) progress.Value = currentProgress += Step;
        else if (targetProgress >= 1)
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
        ShowWord(loadingIndex + 1);
    }

    void ShowWord(int dots) => loadingTxt.Value = I18N.T("ui_common_desc_05") + new string('.', dots);
}
