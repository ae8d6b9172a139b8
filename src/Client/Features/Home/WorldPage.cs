using OrvEngine;

namespace OrvGame;

/// <summary>A main page that lies over a world. The world comes and goes with it.</summary>
public abstract class WorldPage : UIBase
{
    SceneObject? mWorld;
    string mShown = "";

    /// <summary>The address of the world; asked each time that the page is shown.</summary>
    protected abstract string Scene { get; }

    protected SceneObject World => mWorld!;

    /// <summary>Shows the world of its address, in place of one that no longer is.</summary>
    public void ShowWorld()
    {
        if (mShown != Scene)
        {
            mWorld?.Destroy();
            mShown = Scene;
            mWorld = AssetLoader.LoadAsset<Template>(mShown)!.Instantiate();
            Scenes.Keep(mWorld);
        }
        World.Active = true;
    }

    // Nothing may darken the world.
    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.Fixed, UIFormLucenyType.Lucency);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShowWorld();
    }

    protected override void OnDisabled() => World.Active = false;

    protected override void OnDestroyed() => mWorld?.Destroy();
}
