/*
 * Offers the bench through console commands and through buttons that the mediator wires when it is
 * registered. Commands search the scenes for the test they need, while the buttons use the
 * references held by the popup. Moving the star ends in RunMove either way.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The developers' bench, on which animations, curves and large numbers are tried.</summary>
public sealed class BenchUI : UIPopup
{
    public Button closeBtn, moveBtn;
    public MinMaxCureTest mover;

    [DebugCommand("bench", "Opens the bench for animations, curves and large numbers", ClosesConsole = true)]
    static void Open() => UIManager.Instance.ShowUI<BenchUI>();

    [DebugCommand("move", "Moves the star on the bench along a curve drawn by chance", ClosesConsole = true)]
    static void Move() => OnBench<MinMaxCureTest>().RunMove();

    [DebugCommand("numbers", "Tells how far the numbers on the bench have grown")]
    static void PrintNumbers() => DebugConsole.Print(OnBench<NumberTest>().Values);

    /// <summary>
    /// Throws when no such test is found, so callers can use the result without a null check.
    /// </summary>
    static T OnBench<T>() where T : Component => Scenes.Find<T>() ?? throw new WrongCommandException("Open the \"bench\" first.");
}

/// <summary>Wires the buttons that belong to no test.</summary>
public sealed class BenchUIMediator : UIBaseMediator<BenchUI>
{
    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.moveBtn.OnClickWithSound(View.mover.RunMove);
    }
}
