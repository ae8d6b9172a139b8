using OrvEngine;

namespace OrvGame;

/// <summary>A scene on its way. Nobody shares it; letting go of an additive one closes it.</summary>
public sealed class SceneAssetRequest(AssetStore store, string url, bool additive) : AssetRequest(store, url, typeof(Scene))
{
    public override bool isDone => asset != null || error != "";

    internal override void Finish()
    {
        if (!isDone)
        {
            if (Templates.Find(url) is { } template)
                asset = Scenes.Open(Path.GetFileNameWithoutExtension(url), () => template.Instantiate(), additive);
            else
                Fail();
        }
        base.Finish();
    }

    internal override void Unload()
    {
        if (additive && asset is Scene { Loaded: true } scene) Scenes.Close(scene);
        base.Unload();
    }
}
