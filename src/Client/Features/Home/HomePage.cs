using OrvEngine;

namespace OrvGame;

/// <summary>Where the player is between battles. The world behind it comes and goes with it.</summary>
public sealed class HomePage : UIBase
{
    const string Scene = "Assets/Dunmarch/Scenes/home.unity";
    const float LevelsApart = 124;

    public LevelInfoPanel avatarPanel;
    public List<HomeLevelItem> levelList;

    /// <summary>Joins the levels that are won.</summary>
    public Image wayWalked;

    public Button fightBtn;

    SceneObject? mScene;

    /// <summary>Leads the way to the level at this place of the strip.</summary>
    public void WalkTo(int index) => wayWalked.Rect.Width = index * LevelsApart;

    // Nothing may darken the world.
    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.Fixed, UIFormLucenyType.Lucency);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (mScene == null)
        {
            mScene = AssetLoader.LoadAsset<Template>(Scene)!.Instantiate();
            Scenes.Keep(mScene);
        }
        mScene.Active = true;
    }

    protected override void OnDisabled() => mScene!.Active = false;

    protected override void OnDestroyed() => mScene?.Destroy();
}
