namespace OrvGame;

/// <summary>Knows where the effects of abilities lie.</summary>
public static class FunctionHelper
{
    // Every shot asks again.
    static readonly Dictionary<(string Name, int Unit, EntityType Side), string> sPaths = [];

    /// <summary>Where an effect lies; a unit may have one of that name for itself, and another one for each side.</summary>
    public static string GetVfxPath(string name, Member? ofUnit = null, Member? ofSide = null)
    {
        var key = (name, ofUnit?.Table.Mob ?? 0, ofSide?.Type ?? 0);
        if (!sPaths.TryGetValue(key, out var path))
            sPaths[key] = path = string.Concat(ResPath.VFX_PATH_PRE, "/",
                ofUnit == null ? "" : $"vfx_soldier_{ofUnit.Table.Mob}_", name,
                ofSide == null ? "" : ofSide.Type == EntityType.Red ? "_r" : "_b") + ".prefab";
        return path;
    }
}
