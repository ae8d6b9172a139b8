using System.Numerics;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>A hero alive in the land of his species. He parades when he comes, and a finger turns him.</summary>
public sealed class HeroStage : Component, IDrag
{
    const float Facing = 200, DegreesPerUnit = .5f, FadeSeconds = .15f, OpeningVolume = .6f, ClosingVolume = .3f;
    const string Show = "ui_show", Idle = "ui_idle";

    public ScenePicture heroRawImage;

    Tab_Soldiers? mUnit;
    Figure? mFigure;
    float mTurn;

    public void CreateHero(Tab_Soldiers unit)
    {
        (mUnit, mTurn) = (unit, Facing);
        heroRawImage.Scene = $"hero_stage_{unit.Species}";
        if (heroRawImage.World is { } world) Enter(world);
    }

    public void Parade()
    {
        if (mFigure is not { Alive: true, Player: { } player }) return;
        player.Play(Show, fade: FadeSeconds);
        new SoundVO(Res.SFX_HERO_STEEL_01, volume: OpeningVolume).Play();
    }

    public void RotateHero(float degrees)
    {
        mTurn += degrees;
        if (mFigure is { Alive: true })
            mFigure.Transform.LocalRotation = Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(mTurn), 0, 0);
    }

    public void OnBeginDrag(PointerEvent touch) { }

    public void OnDrag(PointerEvent touch) => RotateHero(-touch.Delta.X * DegreesPerUnit);

    public void OnEndDrag(PointerEvent touch) { }

    // The picture builds its world anew whenever the window changes its size.
    protected override void OnCreated() => heroRawImage.Built += Enter;

    void Enter(SceneObject world)
    {
        if (mUnit == null) return;
        if (mFigure is { Alive: true }) mFigure.Object.Destroy();
        var hero = new SceneObject("hero");
        hero.Transform.SetParent(world.Transform);
        hero.Transform.LocalScale = new(TableManager.GetModelsActByID(mUnit.Mob)!.UiCardScale);
        mFigure = hero.AddComponent<Figure>();
        mFigure.Model = Figures.OfUnit(mUnit.Id);
        var player = mFigure.Player!;
        player.Finished += clip =>
        {
            if (clip == Show) new SoundVO(Res.SFX_HERO_STEEL_01, volume: ClosingVolume).Play();
            player.Play(Idle, fade: FadeSeconds);
        };
        RotateHero(0);
        Parade();
    }
}
