namespace OrvEngine;

/// <summary>A control that can be switched off.</summary>
public abstract class Control : Component
{
    bool mInteractable = true;

    /// <summary>Takes the player's touches; the look tells when it does not.</summary>
    public bool Interactable
    {
        get => mInteractable;
        set
        {
            if (mInteractable == value) return;
            mInteractable = value;
            ShowState();
        }
    }

    /// <summary>The drawing that shows its state; none without one.</summary>
    public Image? Face => Object.GetComponent<Image>();

    protected virtual void ShowState() { }
}
