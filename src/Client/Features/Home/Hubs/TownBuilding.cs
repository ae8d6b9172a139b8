using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A building in the town's world. Until it opens it stands in moonlight, without people, flags or fire.</summary>
public sealed class TownBuilding : Component
{
    const float BounceSeconds = .3f;

    static readonly Colour sMoonlight = Colour.Parse("666A9ED8");
    static readonly Vector3 sPressed = new(1.04f, .9f, 1.04f);

    public Figure house;
    public SceneObject life;

    public VenturesBuilding building { get; set; }

    public void Show(bool isOpen)
    {
        house.Overlay = isOpen ? Colour.Clear : sMoonlight;
        life.Active = isOpen;
    }

    /// <summary>Gives way under a tap and springs back.</summary>
    public void Bounce()
    {
        Tweens.Kill(this);
        house.Transform.LocalScale = sPressed;
        house.Transform.TweenScale(Vector3.One, BounceSeconds, Ease.OutBack, owner: this);
    }
}
