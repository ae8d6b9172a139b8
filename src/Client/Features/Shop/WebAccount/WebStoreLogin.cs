using OrvEngine;

namespace OrvGame;

/// <summary>Signs the player in to the web store, in one way at a time.</summary>
public sealed class WebStoreLogin : Singleton<WebStoreLogin>
{
    // The program that has had its automatic sign-in. It outlives a restart of the game.
    static readonly WeakReference<GameHost?> sLaunched = new(null);

    WebStoreLogin() { }

    public IWebStore Store { get; set; } = new PracticeWebStore();

    /// <summary>Gets the token.</summary>
    public Action<string>? OnSuccess { get; set; }

    public Action<WebStoreError>? OnError { get; set; }

    public bool IsAuthInProgress
    {
        get;
        private set
        {
            field = value;
            Log.Info($"Authentication process {(value ? "started" : "ended")}");
        }
    }

    /// <summary>Tries the saved token, once in a run of the program. Any later call forgets that token.</summary>
    public void AutoAuth()
    {
        if (sLaunched.TryGetTarget(out var host) && host == GameHost.Current)
        {
            Store.DeleteSavedToken();
            return;
        }
        sLaunched.SetTarget(GameHost.Current);
        IsAuthInProgress = true;
        Store.SignInWithSavedToken(Adopt, error =>
        {
            if (error != null) ProcessError(error);
            else IsAuthInProgress = false;
        });
    }

    public void RunBasicAuth(string username, string password, bool rememberMe, bool showLoading, Action<string> onSuccess,
        Action<WebStoreError> onFail)
    {
        if (!Begin(showLoading)) return;
        Store.SignIn(username, password, token => Store.ValidateToken(token, () =>
        {
            Complete(token, rememberMe);
            onSuccess(token);
        }, Fail), Fail);

        void Fail(WebStoreError? error)
        {
            onFail(Known(error));
            ProcessError(error);
        }
    }

    public void RunSocialAuth(WebIdentity network, bool showLoading)
    {
        if (!Begin(showLoading)) return;
        Store.SignIn(network, token => Store.ValidateToken(token, () => Adopt(token), ProcessError), ProcessError);
    }

    public void RunDeviceIDAuth(bool showLoading) => RunSocialAuth(WebIdentity.Device, showLoading);

    public void SignUp(string username, string password, string email, Action onSuccess, Action<WebStoreError> onFail) =>
        Store.SignUp(username, password, email, onSuccess, error =>
        {
            Log.Info($"Create error: {error.Message}");
            onFail(error);
        });

    bool Begin(bool showLoading)
    {
        if (IsAuthInProgress) return false;
        if (showLoading) Notify(ApplicationFacade.SHOW_SCREEN_LOADING);
        return IsAuthInProgress = true;
    }

    // Such a token may come with more of an address behind it.
    void Adopt(string encodedToken) => Complete(Store.Token = encodedToken.Split('&')[0], save: true);

    void Complete(string token, bool save)
    {
        if (save) Store.SaveToken();
        IsAuthInProgress = false;
        OnSuccess?.Invoke(token);
    }

    void ProcessError(WebStoreError? error)
    {
        IsAuthInProgress = false;
        if (error != null) Log.Info($"login error:{error.Message}");
        OnError?.Invoke(Known(error));
    }

    static WebStoreError Known(WebStoreError? error) => error ?? new("null error");
}
