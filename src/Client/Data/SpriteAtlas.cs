using OrvEngine;

namespace OrvGame;

/// <summary>An atlas by the game's name for it. All drawings share one store, so every atlas knows them all.</summary>
public sealed record SpriteAtlas(string name)
{
    const string Folder = "Assets/Dunmarch/OTA/SpriteAtlas/", Extension = ".spriteatlasv2";

    public static string PathOf(string name) => Folder + name + Extension;

    /// <summary>Null when that is not the address of an atlas.</summary>
    public static SpriteAtlas? At(string address) =>
        address.EndsWith(Extension, StringComparison.Ordinal) ? new(Path.GetFileNameWithoutExtension(address)) : null;

    public Sprite? GetSprite(string spriteName) => Sprites.Find(spriteName);
}

/// <summary>Brings an atlas that was not preloaded, and keeps it.</summary>
public static class SpriteAtlasLoader
{
    public static SpriteAtlas? RequestAtlas(string name)
    {
        var path = SpriteAtlas.PathOf(name);
        if (GlobalAssets.Get<SpriteAtlas>(path) == null) GlobalAssets.Push(path, AssetLoader.LoadAsset<SpriteAtlas>(path));
        return GlobalAssets.Get<SpriteAtlas>(path);
    }
}
