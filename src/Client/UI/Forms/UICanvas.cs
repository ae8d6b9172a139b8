using OrvEngine;

namespace OrvGame;

/// <summary>The root of the main screens' interface: its layers, from back to front.</summary>
public sealed class UICanvas : Component
{
    public Canvas Fixed, Persist, Normal, PopUp, Tutorial, TopMessage, ModalWindow, Confirmation;

    public GuideMask guideMask;

    /// <summary>What is seen of the mask behind a form.</summary>
    public CanvasGroup night;

    public SceneObject curtain;

    protected override void OnCreated() => Object.GetOrAddComponent<Canvas>();
}
