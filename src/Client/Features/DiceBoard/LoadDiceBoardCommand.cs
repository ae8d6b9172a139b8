/*
 * Leads from the side button to the dice board. Enter makes sure that the board's data is held,
 * Load then checks that the event is running, and only after that does the command hide the main
 * pages and open the board. The first run instantiates the view and registers its mediator; later
 * runs find that mediator and go straight to OnOpened.
 */
namespace OrvGame;

/// <summary>Leaves the main pages for the board, which is made when it is first wanted.</summary>
[CommandFor(Commands.LOAD_DICE_BOARD)]
public sealed class LoadDiceBoardCommand : SimpleCommand
{
    public override void Execute(Notification notification)
    {
        var facade = ApplicationFacade.Instance;
        MainContainer.Instance.HideMainContainer();
        if (facade.RetrieveMediator<CheckerboardMainMediator>(nameof(CheckerboardMainMediator)) is not { } mediator)
        {
            var world = AssetLoader.LoadAsset<OrvEngine.Template>(Res.PREFAB_MAIN_DICE_BOARD)!
                .Instantiate(MainContainer.Instance.Transform);
            facade.RegisterMediator(mediator = new(world.GetComponent<CheckerboardMain>()!));
        }
        mediator.OnOpened();
    }

    [SideButton("dice_board")]
    static SideFunction Door() => new(Enter)
    {
        UnlockKey = "activity_dice", IsOpen = () => !Global.IsClosePurchase() && DiceBoardProxy.Instance.IsRunning,
    };

    static void Enter()
    {
        var board = DiceBoardProxy.Instance;
        if (!board.IsDataEmpty) Load();
        else board.C2S_GetDiceBoardInfo(Sending.Covered, Load);

        // Runs at once when data is held, otherwise as the callback of the request, so IsRunning
        // is judged by the data that has just come.
        void Load()
        {
            if (board.IsRunning) Notify(Commands.LOAD_DICE_BOARD);
            else Toast("ui_p2e_closed");
        }
    }
}
