using OrvEngine;

namespace OrvGame;

/// <summary>Keeps the scenery of battles: one at a time, and ready for the next battle in the same place.</summary>
public sealed class BattleSceneManager : Singleton<BattleSceneManager>
{
    const string Folder = "Assets/Dunmarch/Scenes/Battle/";

    string mMapTheme = "";
    SceneAssetRequest? mSceneAssetRequest;

    BattleSceneManager() { }

    public BattleCamera? BattleCamera { get; private set; }

    /// <summary>Loads a scene or shows it again. The answer says whether it stands.</summary>
    public void LoadSceneAsync(string theme, Action<bool> loadCompleted, bool showNow)
    {
        if (theme == mMapTheme && mSceneAssetRequest is { asset: Scene { Loaded: true } })
        {
            Show(showNow);
            loadCompleted(true);
            return;
        }
        if (theme == mMapTheme && mSceneAssetRequest is { isDone: false })
        {
            mSceneAssetRequest.completed += done =>
            {
                // Home has asked for it first, unseen.
                if (showNow) Show(true);
                loadCompleted(done.asset != null);
            };
            return;
        }
        mMapTheme = theme;
        if (showNow) Notify(ApplicationFacade.SHOW_SCREEN_LOADING);
        GameQualitySettings.IncreaseAsyncLoadSettings();
        mSceneAssetRequest = AssetLoader.LoadSceneAsync(Folder + theme);
        mSceneAssetRequest.completed += done =>
        {
            GameQualitySettings.ResetAsyncLoadSettings();
            GameQualitySettings.SetTargetFrameRate();
            if (done.asset == null) mMapTheme = "";
            else
            {
                BattleCamera = Scenes.Find<BattleCamera>(inactive: true);
                Show(showNow);
            }
            loadCompleted(done.asset != null);
            if (showNow) Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
        };
    }

    /// <summary>Leaves the battle. Its scenery stays, unseen.</summary>
    public void UnLoadScene()
    {
        ApplicationFacade.Instance.State = GlobalState.Other;
        Battle.Instance.Exit();
        LoadBattleSceneCommand.fighting = false;
        Show(false);
        UIManager.Instance.DropCurtain();
        UIManager.Instance.RaiseCurtain();
        PoolSystem.Instance.RecycleActiveVfx();
    }

    /// <summary>The field is drawn again.</summary>
    public void EnableCamera() => SetDrawing(true);

    /// <summary>A page covers the field, so it need not be drawn.</summary>
    public void DisableCamera() => SetDrawing(false);

    void SetDrawing(bool draws)
    {
        if (BattleCamera is { Alive: true } camera) camera.Object.GetInChildren<Camera>()!.Draws = draws;
    }

    void Show(bool visible)
    {
        if (BattleCamera is { Alive: true } camera) camera.Object.Active = visible;
        EnableCamera();
    }
}
