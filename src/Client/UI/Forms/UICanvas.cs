using OrvEngine;

namespace OrvGame;

/// <summary>The root of the main screens' interface: its layers, from back to front.</summary>
public sealed class UICanvas : Component
{
    public Canvas Fixed, Persist, Normal, PopUp, TopMessage, ModalWindow, Confirmation;

    protected override void OnCreated() => Object.GetOrAddComponent<Canvas>();
}
