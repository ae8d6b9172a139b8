namespace OrvGame;

/// <summary>Keeps the player from doing anything until an answer has come.</summary>
public sealed class CommonLoadingUI : UIBase
{
    protected override void OnCreated() => currentUIType.type = UIFormType.ModalWindow;
}
