/*
 * CreateHero picks the scene for a unit, and Enter puts his figure into the world of that scene,
 * at once if it exists or when the picture reports it built. Unit and angle are kept apart from
 * the figure, so a rebuilt world gets the same hero in the same pose. OnUpdate steps him only
 * while his figure is alive.
 */
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>A hero alive in the land of his species. He parades when he comes, and a finger turns him.</summary>
public sealed class HeroStage : Component, IDrag
{
    const float Facing = 200, DegreesPerUnit = .5f;

    public ScenePicture heroRawImage;

    Tab_Soldiers? mUnit;
    Figure? mFigure;
    float mTurn;

    /// <summary>Null while nobody stands here.</summary>
    public ShownHero? Hero { get; private set; }

    public void CreateHero(Tab_Soldiers unit)
    {
        (mUnit, mTurn) = (unit, Facing);
        heroRawImage.Scene = $"hero_stage_{unit.Species}";
        if (heroRawImage.World is { } world) Enter(world);
    }

    public void Parade() => Hero?.Parade();

    public void RotateHero(float degrees)
    {
        // The angle is kept even when there is no living figure to turn. A drag of 40 units to the
        // right adds -20 degrees, from 200 to 180.
        mTurn += degrees;
        if (mFigure is { Alive: true })
            mFigure.Transform.LocalRotation = Rotations.Yaw(mTurn);
    }

    public void OnBeginDrag(PointerEvent touch) { }

    public void OnDrag(PointerEvent touch) => RotateHero(-touch.Delta.X * DegreesPerUnit);

    public void OnEndDrag(PointerEvent touch) { }

    // The picture builds its world anew whenever the window changes its size.
    protected override void OnCreated() => heroRawImage.Built += Enter;

    protected override void OnUpdate()
    {
        if (mFigure is { Alive: true }) Hero?.Step(Time.Delta);
    }

    protected override void OnDisabled() => DestoryHero();

    void Enter(SceneObject world)
    {
        if (mUnit == null) return;
        // Enter can run more than once for the same unit, so the earlier figure goes first;
        // otherwise two would stand here.
        DestoryHero();
        var model = TableManager.GetModelsActByID(mUnit.Mob)!;
        var seen = new SceneObject("hero");
        seen.Transform.SetParent(world.Transform);
        seen.Transform.LocalScale = new(model.UiCardScale);
        mFigure = seen.AddComponent<Figure>();
        mFigure.Model = UnitFigures.Model(mUnit.Id);
        Hero = new(mUnit.Id, model, seen.AddComponent<AnimationActionHelper>());
        // Turning by zero applies the kept angle to the new figure.
        RotateHero(0);
        Parade();
    }

    void DestoryHero()
    {
        Hero?.Destroy();
        if (mFigure is { Alive: true }) mFigure.Object.Destroy();
        (Hero, mFigure) = (null, null);
    }
}
