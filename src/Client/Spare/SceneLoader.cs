using OrvEngine;

namespace OrvGame;

/// <summary>Lets a control of a scene lead to another scene.</summary>
public sealed class SceneLoader : Component
{
    public void LoadScene(string scene) => AssetLoader.LoadSceneAsync("Scenes/" + scene);
}
