using OrvEngine;

namespace OrvGame;

/// <summary>Moves when it is tapped.</summary>
public sealed class CommonClickAniButton : Component
{
    public ClipPlayer animator;
    public Image touchImage;

    /// <summary>The clip to play; without one nothing moves.</summary>
    public string stateName { get; set; } = "";

    protected override void OnCreated()
    {
        if (stateName != "") touchImage.OnClickWithSound(() => animator.Play(stateName));
    }
}
