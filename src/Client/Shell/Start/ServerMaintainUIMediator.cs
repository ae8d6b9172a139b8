namespace OrvGame;

/// <summary>Gives the maintenance notice its words.</summary>
public sealed class ServerMaintainUIMediator(ServerMaintainUI form) : UIBaseMediator("ServerMaintainUIMediator", form)
{
    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        if (data is ConfirmationVO vo) form.Show(vo);
    }
}
