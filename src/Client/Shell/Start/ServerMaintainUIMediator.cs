namespace OrvGame;

/// <summary>Gives the maintenance notice its words.</summary>
public sealed class ServerMaintainUIMediator : UIBaseMediator<ServerMaintainUI, ConfirmationVO>
{
    protected override void OnOpened() => View.Show(Data);
}
