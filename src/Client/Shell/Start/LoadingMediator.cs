namespace OrvGame;

/// <summary>How far a download of new content is, in megabytes.</summary>
public sealed record DownloadProgress(float downloadedSize, float totalSize, bool completed);

/// <summary>Shows on the loading screen what start-up reports and asks, and opens the main screens in the end.</summary>
public sealed class LoadingMediator(LoadingContainer container) : Mediator
{
    // What need not be done again when only the connection has broken.
    const float DoneBeforeConnection = .4f;

    float mProgress;
    ConfirmationUI? mDialog;
    ConfirmationVO? mQuestion;

    public override void OnRegister()
    {
        container.onProgressCompleted = OnLoadCompleted;
        On<float>(ApplicationFacade.LOADING_UPDATE_PROGRESS_ADD, AddProgress);
        On(ApplicationFacade.LOADING_SET_PROGRESS_AND, () => mProgress = DoneBeforeConnection);
        On<DownloadProgress>(ApplicationFacade.LOADING_DOWNLOAD_UPDATE, ShowDownload);
        On(ApplicationFacade.LOADING_RESET_PROGRESS, container.Reset);
        On(ApplicationFacade.SHOW_SERVER_LIST, container.ShowServerListUI);
        On<ConfirmationVO>(ApplicationFacade.SHOW_CONFIRMATION, Ask);
        On<ConfirmationVO>(ApplicationFacade.SHOW_SERVER_MAINTAIN, Ask);
    }

    void AddProgress(float step)
    {
        // Five fifths must make one, whatever single precision says.
        mProgress = MathF.Round(mProgress + step, 3);
        container.UpdateTargetProgress(mProgress);
    }

    void ShowDownload(DownloadProgress download)
    {
        container.UpdateTargetProgress(download.downloadedSize / MathF.Max(download.totalSize, float.Epsilon),
            download.completed);
        container.ShowLoadingTxt(string.Create(I18N.Numbers, $"{download.downloadedSize:F2}M/{download.totalSize:F2}M"));
    }

    // A new question takes the place of the one that is shown.
    void Ask(ConfirmationVO question)
    {
        mDialog?.Object.Destroy();
        (mQuestion, mDialog) = (question, ConfirmationUI.Open(question, container.dialogs.Transform));
    }

    // After a download of new content the bar begins anew, for the way into the game.
    void OnLoadCompleted()
    {
        if (LoadingDataProxy.Instance.LoadingState == LoadingDataProxy.State.Login)
        {
            MainContainer.Instance.LoadMain();
            // What has come just now, such as a maintenance, would go with the loading screen.
            if (mDialog is { Alive: true }) Notify(ApplicationFacade.SHOW_CONFIRMATION, mQuestion);
            TrackingManager.Instance.TrackingGuide(Funnel.Loaded);
        }
        else
        {
            container.Reset();
            container.StartLoadingAnim();
            LoadingDataProxy.Instance.InitAssetBundleCompleted();
        }
        var firstTimes = UserDataManager.Instance.UserData.FirstTimeData;
        if (firstTimes.IsFirstFinishLoadingLoged) return;
        TrackingManager.TrackFirstLoadingComplete();
        firstTimes.IsFirstFinishLoadingLoged = true;
    }
}
