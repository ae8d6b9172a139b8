/*
 * Takes each layer name from a member of UICanvas through nameof, so renaming a member there
 * changes the string here too.
 */
namespace OrvGame;

/// <summary>Names of the interface's layers below its root.</summary>
public static class UIDefines
{
    public const string FIXED_NODE = nameof(UICanvas.Fixed);
    public const string NORMAL_NODE = nameof(UICanvas.Normal);
    public const string POPUP_NODE = nameof(UICanvas.PopUp);
    public const string TOP_MESSAGE = nameof(UICanvas.TopMessage);
    public const string MODAL_WINDOW = nameof(UICanvas.ModalWindow);
}
