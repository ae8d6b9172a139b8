using OrvEngine;

namespace OrvGame;

/// <summary>Where the game begins, with a window or without.</summary>
public static class GameBoot
{
    public const string LoadingScene = "Assets/Dunmarch/Scenes/loading.scene";

    static (ContentStore Content, int Revision)? sRead;

    public static GameSettings Settings { get; set; } = null!;

    /// <summary>Reads what everything is drawn from and opens the loading scene on the running host.</summary>
    public static void Start(GameSettings settings)
    {
        Settings = settings;
        GameVersion.Env = ReStartGameCommand.ENV = settings.Environment;
        GameVersion.CHANNEL = settings.Channel;
        GameVersion.openConsole = settings.Developer;
        LocalizationText.ServeTemplates();
        Scenes.SceneLoaded += scene =>
        {
            if (scene == "loading") Templates.OfView(nameof(LoadingContainer))!.Instantiate();
        };
        Begin();
    }

    /// <summary>Opens the loading scene, at a start and after a restart. What an update has changed is read anew.</summary>
    public static void Begin()
    {
        GameQualitySettings.IncreaseAsyncLoadSettings();
        Assets.Init();
        Read(GameHost.Current.Content);
        AssetLoader.LoadSceneAsync(LoadingScene);
    }

    /// <summary>Reads on another thread what the start would have to. The host runs no frame until that is done.</summary>
    public static Task ReadAhead()
    {
        Assets.Init();
        return Task.Run(() => Read(GameHost.Current.Content));
    }

    /// <summary>The notice of this start, if there is one. It is told once, and not again after a restart.</summary>
    public static SaveNotice? TakeNotice()
    {
        var notice = Settings.Notice;
        Settings = Settings with { Notice = null };
        return notice;
    }

    /// <summary>Ends this run with all that it has built; the host goes on, and the game can begin again on it.</summary>
    public static void End()
    {
        Stop();
        foreach (var root in Scenes.Roots.ToArray()) root.DestroyNow();
        // Objects may ask for a service while they go, which makes it again.
        SingletonCreator.Dispose();
        Frames.Forget();
        GameQualitySettings.ResetTimeScale();
    }

    /// <summary>Ends the game together with its host, which still says goodbye to the game's services: they go last.</summary>
    public static void Close(GameHost host)
    {
        host.Dispose();
        Stop();
        Global.CloseReporter();
    }

    static void Read(ContentStore content)
    {
        if (sRead == (content, content.Revision)) return;
        GameTemplates.Load(content, problem => Log.Error(problem.Message));
        AbilityManager.ForgetConfigs();
        sRead = (content, content.Revision);
    }

    // Forgets everything that the game keeps for the whole process.
    static void Stop()
    {
        SingletonCreator.Dispose();
        EventManager.Clear();
        ApplicationFacade.Clear();
        RenderSwitches.Reset();
        LoadBattleSceneCommand.fighting = false;
    }
}
