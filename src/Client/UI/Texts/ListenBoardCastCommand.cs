using Logic;

namespace OrvGame;

/// <summary>Listens for what the server tells all players at once: so far, that there are new hot texts.</summary>
[CommandFor(Commands.SYSTEM_BOARD_CAST)]
public sealed class ListenBoardCastCommand : SimpleCommand
{
    public override void Execute(Notification notification) =>
        Request.Hear<S2C_BoardcastSysCMD>("boardcast_sys_cmd", RecieveSysCMD);

    static void RecieveSysCMD(S2C_BoardcastSysCMD push)
    {
        if (push is { Cmd: "hotString", Para: { } version }) I18N.Instance.UpdateLanguageVersion(version.I);
    }
}
