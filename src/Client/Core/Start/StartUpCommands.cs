namespace OrvGame;

/// <summary>Registers the features' proxies.</summary>
[CommandFor(Commands.INITIALIZE_MODELS)]
public sealed class InitializeModelsCommand : SimpleCommand
{
    public override void Execute(Notification notification) => ApplicationFacade.Instance.RegisterFeatureProxies();
}

/// <summary>The first step of every start: the proxies, the sounds, then the way to the server.</summary>
[CommandFor(Commands.START_UP)]
public sealed class StartUpCommand : SimpleCommand
{
    public override void Execute(Notification notification)
    {
        var facade = ApplicationFacade.Instance;
        Notify(Commands.INITIALIZE_MODELS);
        facade.RegisterMediator(new SoundManagerMediator(SoundManager.Instance));
        if (GameVersion.openConsole) Global.Reporter ??= new();
        LoadingDataProxy.Instance.Load();
    }
}
