using OrvSDK;

namespace OrvGame;

/// <summary>A stage is won: more of the field may be open now.</summary>
[CommandFor(Commands.LEVEL_UP_LISTENTER_COMMAND)]
public sealed class LevelUpCommand : SimpleCommand
{
    public override void Execute(Notification notification) => CampManager.Instance.InitUnlockStep();
}
